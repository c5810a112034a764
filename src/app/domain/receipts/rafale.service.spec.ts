/*
 * Runs a cropped picture through RafaleService with a prepared answer from the camera service, and
 * checks the page opened, the message shown and the receipt returned. NewPhotosService and
 * UploadService are the real ones, so the rows also cover how a refusal becomes a text.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { NEVER } from 'rxjs';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { CameraService } from './camera.service';
import { RafaleService } from './rafale.service';

/**
 * Has "haciendaId" but no "idHacienda", so the receipt's 12 has to come from the fallback in
 * mapOCRToJustif.
 */
const justif = { id: 7, haciendaId: 12, ocrGroupeNature: 'HOTEL', data: { time: '08:15:00' } };

// Each row holds the current page, the store's answer, the page to be opened and the message. The
// first three succeed, and only "/home" leads to the receipts page. "crc_existant" is told without
// "photoGardee", since the store has that photo already and the phone need not keep it.
it.each([
  ['/home', { status: 'success', sData: { justif } }, '/justifs', undefined],
  ['/justifs', { status: 'success', sData: { justif } }, undefined, undefined],
  ['/expense-saisie/saisie-frais', { status: 'success', sData: { justif } }, undefined, undefined],
  ['/home', { status: 'fail', fData: 'crc_existant' }, undefined, 'errorCrcGedDocument'],
  ['/home', { status: 'fail', fData: 'erreur_ged' }, undefined, 'photoGardee|errJustifGED|mesJustifs'],
  ['/home', { status: 'fail', fData: 'err_conn_hub' }, undefined, 'photoGardee|errConnHub|mesJustifs'],
  ['/home', { status: 'fail', fData: 'image_too_large' }, undefined, 'photoGardee|errJustifGED|mesJustifs'],
  ['/home', { status: 'error' }, undefined, 'photoGardee|errJustifGED|mesJustifs'],
  ['/home', new Error('network_error'), undefined, 'photoGardee|errHappen|mesJustifs'],
])('on %s, after %j, opens %s and says %s', async (page, answer, opened, message) => {
  // The rejection is made only when the service calls, so it is never left without a handler.
  const sendPhoto = () => (answer instanceof Error ? Promise.reject(answer) : Promise.resolve(answer));
  const navigateByUrl = vi.fn();
  const error = vi.fn();
  // The translation stub joins its arguments with "|", which lets a row show the key and the texts
  // put into it. Success and error toasts share one mock, so the rows check the text and not the
  // kind of toast.
  TestBed.configureTestingModule({
    providers: [
      { provide: CameraService, useValue: { sendPhoto } },
      { provide: DialogService, useValue: { during: (work: () => unknown) => work() } },
      { provide: Router, useValue: { url: page, navigateByUrl, events: NEVER } },
      { provide: ToastService, useValue: { clearErrors: () => undefined, error, success: error } },
      { provide: TranslateService, useValue: { translate: (...parts: unknown[]) => parts.join('|') } },
    ],
  });
  const receipt = await TestBed.inject(RafaleService).justifCroppedToGed('data:image/jpeg;base64,');
  expect(navigateByUrl.mock.calls).toEqual(opened ? [[opened]] : []);
  expect(error.mock.calls.map(([text]) => text as string)).toEqual(message ? [message] : []);
  if (message) expect(receipt).toBeUndefined();
  else expect(receipt).toMatchObject({ id: 7, idHacienda: 12, qelIcon: 'zmdi zmdi-hotel', time: '08:15:00', memo: '' });
});
