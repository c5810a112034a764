/*
 * Sends PrisePhotoService through one tap per scene, with fakes for the camera, the upload, the
 * dialogs and the navigation. What the user would notice, such as a page, a toast or a prepared
 * expense, is pushed onto one list, so a case compares what happened, its order and the returned
 * boolean. The services between them, such as JustifToNoteService and NewPhotosService, are not
 * replaced and are tested along the way.
 */
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { of } from 'rxjs';
import { MixpanelService } from '@app/core/analytics/mixpanel.service';
import { emptyPage } from '@app/core/http/envelopes';
import { CameraService } from '@app/domain/receipts/camera.service';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import { RafaleService } from '@app/domain/receipts/rafale.service';
import { ExpenseSaisieNotesService } from '@app/domain/notes/expense-saisie-notes.service';
import { PreloadSaisieFraisService } from '@app/domain/expense-form/preload-saisie-frais.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { ChoixOnboardCamera, OnBoardService } from '@app/ui-kit/onboarding/on-board.service';
import { PrisePhotoService } from './prise-photo.service';

/**
 * What one case changes. A field left out means the usual course: a note is chosen, the camera is
 * permitted, a photo is taken and the upload is stored.
 */
interface Scene {
  choice?: ChoixOnboardCamera;
  permitted?: boolean;
  photo?: string | null;
  answer?: unknown;
  /** Null when they cannot be loaded. */
  notes?: number[] | null;
  /**
   * A note of 0 asks for a new note, null means that none was picked.
   */
  picked?: { note: { idNote: number } | 0 | null };
  confirmed?: boolean;
}

/**
 * The record may be empty, because the fake of mapOCRToJustif answers with receipt 7 whatever it
 * gets.
 */
const STORED = { status: 'success', sData: { justif: {} } };
/**
 * The 7 and the last 0 are the gedDocId and idHacienda of that same fake; they have to change
 * together.
 */
const NEW_NOTE = '/expense-saisie/saisie-note/0/ged/7/hacienda/0';

/** Everything that the tap led to, in order. */
async function tap(scene: Scene): Promise<{ did: string[]; readAgain: boolean }> {
  const did: string[] = [];
  // Notes its argument and resolves to nothing, which is enough for both toasts and both kinds of
  // navigation.
  const done = (what: string) => Promise.resolve(void did.push(what));
  // Defaults replace only undefined. A null for photo or answer therefore gets through and means
  // no photo or no connection.
  const { choice = ChoixOnboardCamera.note, permitted = true, photo = 'data:photo', answer = STORED } = scene;
  const provide = (token: unknown, useValue: object) => ({ provide: token, useValue });
  TestBed.configureTestingModule({
    providers: [
      provide(MixpanelService, { trackUser: () => undefined }),
      provide(OnBoardService, { checkFirstTimeCamera: () => Promise.resolve(choice) }),
      provide(JustifsService, { checkPermissions: () => Promise.resolve(permitted) }),
      provide(CameraService, {
        takePhoto: () => Promise.resolve(photo),
        // Without an answer the upload rejects, as it does when the connection is lost.
        sendPhoto: () => (answer ? Promise.resolve(answer) : Promise.reject(new Error('network_error'))),
      }),
      provide(RafaleService, { mapOCRToJustif: () => ({ gedDocId: 7, idHacienda: 0 }) }),
      provide(ExpenseSaisieNotesService, {
        // Notes that failed to load and notes that do not exist must differ: null gives
        // emptyPage() and ends in errHappen, while a field left out gives a loaded page without
        // notes and leads to the question about a new one.
        notes: () =>
          of(
            scene.notes === null
              ? emptyPage()
              : { data: scene.notes?.map((idNote) => ({ idNote })) ?? [], pagination: {} },
          ),
      }),
      provide(ModalService, { open: () => Promise.resolve({ data: scene.picked }) }),
      provide(PreloadSaisieFraisService, {
        // Keeps the receipt and the note only, so receipt 7 put into note 4 reads "expense of 7 in
        // 4".
        preloadFromGedJustif: (id: number, _hacienda: number, _receipt: unknown, note: number) =>
          done(`expense of ${id} in ${note}`),
      }),
      provide(DialogService, {
        // Runs the work at once, without an overlay.
        during: (work: () => unknown) => work(),
        confirm: () => Promise.resolve(scene.confirmed),
      }),
      provide(ToastService, { clearErrors: () => undefined, error: done, success: done }),
      provide(TranslateService, { translate: (...parts: unknown[]) => parts.join('|') }),
      provide(NavController, { navigateRoot: done, navigateForward: done }),
    ],
  });
  // The setting 0 counts only where the choice is 'dismiss'; that case ends at /justifs.
  const readAgain = await TestBed.inject(PrisePhotoService).prisePhoto(0);
  return { did, readAgain };
}

// Each row holds the name, the scene, the expected steps and whether the setting is to be read
// again. Texts appear as their key and parts joined by "|", so photoGardee|errHappen|mesJustifs is
// one toast. A refused upload still gives true, whereas a failed store and a lost connection give
// false.
it.each<[string, Scene, string[], boolean]>([
  ['the choice closed without a decision', { choice: ChoixOnboardCamera.backdrop }, [], false],
  ['no right to use the camera', { permitted: false }, [], false],
  ['no photo taken', { photo: null }, [], true],
  ['a photo for the receipts', { choice: ChoixOnboardCamera.justif }, ['/justifs'], true],
  ['nothing to choose', { choice: ChoixOnboardCamera.dismiss }, ['/justifs'], true],
  ['one note in entry', { notes: [4] }, ['expense of 7 in 4'], true],
  ['the second of two notes', { notes: [4, 5], picked: { note: { idNote: 5 } } }, ['expense of 7 in 5'], true],
  ['a new note in place of two others', { notes: [4, 5], picked: { note: 0 } }, [NEW_NOTE], true],
  ['notes that cannot be loaded', { notes: null }, ['errHappen'], true],
  ['no note picked', { notes: [4, 5], picked: { note: null } }, [], true],
  ['no note in entry, one wanted', { confirmed: true }, [NEW_NOTE], true],
  ['no note in entry, none wanted', { confirmed: false }, ['/justifs'], true],
  ['a refused upload', { answer: { status: 'fail' } }, ['photoGardee|errHappen|mesJustifs'], true],
  ['a photo sent before', { answer: { status: 'fail', fData: 'crc_existant' } }, ['errorCrcGedDocument'], true],
  ['a failed store', { answer: { status: 'error' } }, ['photoGardee|errJustifGED|mesJustifs'], false],
  ['a lost connection', { answer: null }, ['photoGardee|errHappen|mesJustifs'], false],
])('%s', async (_case, scene, did, readAgain) => {
  // Compares the whole list, so an extra step fails a case just as a missing one does.
  expect(await tap(scene)).toEqual({ did, readAgain });
});
