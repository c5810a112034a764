/*
 * Checks how several photos are chosen from the phone's library: which permission leads to which
 * source, and what happens above the limit. The real CameraService runs against stubs whose
 * answers come from a table, one row for each way through the permissions. A second test leaves
 * the permissions aside and looks at the limit alone.
 */
import { TestBed } from '@angular/core/testing';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { StorageService } from '@app/core/storage/storage.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { type PermissionAnswer, PhonePermissionsService } from '@app/phone/permissions.service';
import { PhotoLibraryService } from '@app/phone/photo-library.service';
import { CameraService } from './camera.service';
import { PermissionsService } from '@app/core/documents/permissions.service';
import { pickLimitedLibraryPhoto } from './receipts.modals';
import { UploadService } from './upload.service';

const photo = { webPath: 'library', format: 'jpeg' };
/**
 * The two lists differ in webPath, so the result tells whether the photos came from the library or
 * from the limited choice.
 */
const library = [photo];
const limited = [{ webPath: 'limited', format: 'jpeg' }];

// Where no question is due, the answer mostly contradicts the state, so a needless question would
// change the result: a state of 'granted' with the answer 'denied' must still give the library.
it.each<[string, boolean, PermissionAnswer, PermissionAnswer, unknown, unknown, number]>([
  // case, asks nothing, state, answer, what the limited library closes with; photos, alerts
  ['Android 13', true, 'denied', 'denied', null, library, 0],
  ['a permission given', false, 'granted', 'denied', null, library, 0],
  ['one given when asked', false, 'prompt', 'granted', null, library, 0],
  ['one refused when asked', false, 'prompt', 'denied', null, null, 1],
  ['one refused before', false, 'denied', 'granted', null, null, 1],
  ['some photos', false, 'limited', 'granted', { photos: limited }, limited, 0],
  ['some photos, none chosen', false, 'limited', 'granted', { photos: [] }, null, 0],
  ['some photos, turned back', false, 'limited', 'granted', null, null, 0],
])('chooses photos with %s', async (_, asksNothing, state, answer, closing, photos, alerts) => {
  const set = vi.fn(() => Promise.resolve());
  const alert = vi.fn(() => Promise.resolve());
  const ask = vi.fn(() => Promise.resolve(answer));
  const open = vi.fn(() => Promise.resolve({ data: closing }));
  TestBed.configureTestingModule({
    providers: [
      { provide: StorageService, useValue: { set } },
      { provide: DialogService, useValue: { during: (work: () => unknown) => work() } },
      { provide: ModalService, useValue: { open } },
      { provide: PermissionsService, useValue: { asksNothing: () => Promise.resolve(asksNothing), alert } },
      { provide: PhonePermissionsService, useValue: { state: () => Promise.resolve(state), ask } },
      { provide: PhotoLibraryService, useValue: { pickMany: () => Promise.resolve(library) } },
      { provide: UploadService, useValue: {} },
    ],
  });
  // The limit of 5 lies above the one photo of either list, so nothing is cut here.
  expect(await TestBed.inject(CameraService).getCameraMultiplePhotoGallery(5)).toEqual(photos);
  expect(alert).toHaveBeenCalledTimes(alerts);
  // A state that is already settled must not bring up the phone's question again.
  expect(ask).toHaveBeenCalledTimes(state === 'prompt' ? 1 : 0);
  // Expected in every row, since the choice leaves the lock before it looks at any permission.
  expect(set).toHaveBeenCalledWith('last-background', expect.any(String));
  // Skipped when the modal closes with null, as for the user who turned back.
  if (closing) expect(open).toHaveBeenCalledWith(pickLimitedLibraryPhoto, { multipleSelection: true, limit: 5 });
});

// The stub hands over three photos whatever limit it is given, like a library that does not keep
// to it. With 3 all of them pass in silence; with 2 the third is dropped and the alert appears.
it('takes as many photos as may be chosen, and says how many these are', async () => {
  const alert = vi.fn(() => Promise.resolve());
  TestBed.configureTestingModule({
    providers: [
      { provide: DialogService, useValue: { alert } },
      { provide: PermissionsService, useValue: { asksNothing: () => Promise.resolve(true) } },
      { provide: PhotoLibraryService, useValue: { pickMany: () => Promise.resolve([photo, photo, photo]) } },
      { provide: TranslateService, useValue: { translate: (...parts: unknown[]) => parts.join('|') } },
      { provide: UploadService, useValue: {} },
    ],
  });
  const camera = TestBed.inject(CameraService);
  expect(await camera.getCameraMultiplePhotoGallery(3)).toHaveLength(3);
  expect(alert).not.toHaveBeenCalled();
  expect(await camera.getCameraMultiplePhotoGallery(2)).toHaveLength(2);
  expect(alert).toHaveBeenCalledWith({ message: 'pickLimitedPhotoLimitNumber|2' });
});
