/*
 * Runs real PhotoUploadsService, NewPhotosService and JustifListsService together, with mocks in
 * place of the camera service, the receipt requests, the toasts and the translations. Each test
 * sends a photo, lets sendPhoto give one kind of answer, then compares two places where the photo
 * can be: the receipts shown by the lists and the photos still unsent. The setup has to choose a
 * user and load the lists before anything is sent.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { ContextService } from '@app/core/context/context.service';
import { CameraService } from '@app/domain/receipts/camera.service';
import type { ReponseDepot } from '@app/domain/receipts/documents.records';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import { NewPhotosService } from '@app/domain/receipts/new-photos.service';
import { RafaleService } from '@app/domain/receipts/rafale.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { User } from '@app/core/session/user';
import { TranslateService } from '@app/core/texts/translate.service';
import { PhotoStoreService } from '@app/phone/photo-store.service';
import { JustifListsService } from './justif-lists.service';
import { placeholder } from './justif-reading';
import { PhotoUploadsService } from './photo-uploads.service';

/**
 * A placeholder shows gedDocId 0 in these tests, so the 7 tells the finished receipt from the one
 * that stood in for it.
 */
const receipt = { ...placeholder('2026-03-07T12:00:00', ''), ocrId: 'read', gedDocId: 7 };
const stored = { status: 'success', sData: { justif: receipt, token: '' } } as ReponseDepot;

describe('upload of a photo', () => {
  const sendPhoto = vi.fn<() => Promise<ReponseDepot>>();
  const error = vi.fn();
  const success = vi.fn();
  const getJustifsUnused = vi.fn(() => of({ justifsByDate: [] }));
  // Changing the user between steps shows whose photos are kept: only the id differs from one user
  // to the next.
  const workFor = (id: number) => TestBed.inject(ContextService).setUser({ userUsed: { id } } as User);
  let photos: NewPhotosService;
  let uploads: PhotoUploadsService;
  let lists: JustifListsService;

  beforeEach(async () => {
    // Answers and call counts would otherwise leak from one test to the next, and the count of two
    // sends further down would be wrong.
    for (const mock of [sendPhoto, error]) mock.mockReset();
    TestBed.configureTestingModule({
      providers: [
        { provide: JustifsService, useValue: { getJustifsUnused, getJustifsByDate: getJustifsUnused } },
        { provide: CameraService, useValue: { sendPhoto } },
        { provide: RafaleService, useValue: { mapOCRToJustif: <T>(justif: T) => justif } },
        { provide: ToastService, useValue: { error, success } },
        { provide: TranslateService, useValue: { translate: (...parts: unknown[]) => parts.join('|') } },
      ],
    });
    await workFor(1);
    photos = TestBed.inject(NewPhotosService);
    uploads = TestBed.inject(PhotoUploadsService);
    lists = TestBed.inject(JustifListsService);
    await lists.load();
  });

  // The document numbers in the order shown, across all dates: [0] is a lone placeholder, [7] the
  // receipt that was read, [] an empty list.
  const shown = () => lists.filtered()?.flatMap(({ justifs }) => justifs.map(({ gedDocId }) => gedDocId));

  it('survives a reload of the lists, then becomes the receipt', async () => {
    let answer!: (answer: ReponseDepot) => void;
    // The promise stays open until the test calls answer, which leaves time to reload the lists in
    // the middle of an upload.
    sendPhoto.mockReturnValue(new Promise((resolve) => (answer = resolve)));
    const sent = uploads.send('photo');
    expect(shown()).toEqual([0]);
    // The mocked request returns no receipts, so a placeholder that is still there after this
    // reload was kept on the phone's side.
    lists.empty();
    await lists.load();
    expect(shown()).toEqual([0]);
    answer(stored);
    await sent;
    expect(shown()).toEqual([7]);
  });

  it.each<[string, () => Promise<ReponseDepot>, string]>([
    ['the store fails', () => Promise.resolve({ status: 'error' }), 'errJustifGED'],
    ['the store refuses', () => Promise.resolve({ status: 'fail', fData: 'other' }), 'errHappen'],
    ['the answer is none', () => Promise.resolve({ status: 'new' } as never), 'unkown_status_in_ApiResponse'],
    // eslint-disable-next-line @typescript-eslint/prefer-promise-reject-errors
    ['the network fails', () => Promise.reject('network_error'), 'errHappen'],
  ])('is kept for another try when %s', async (_, answer, message) => {
    // A function rather than a ready promise: the second try fails in the same way, and the
    // rejection arises only once somebody waits for it.
    sendPhoto.mockImplementation(answer);
    await uploads.send('photo');
    // The mocked translate joins its arguments with a bar, so the expected text shows the message
    // key followed by what was put into it.
    expect(error).toHaveBeenCalledWith(`photoGardee|${message}|mesJustifs`);
    expect([shown(), photos.unsent().map(({ image }) => image)]).toEqual([[], ['photo']]);

    // A web view can read it only as long as the phone keeps it.
    const forget = vi.spyOn(TestBed.inject(PhotoStoreService), 'delete');
    const [photo] = photos.unsent();
    // Two taps at once count as one. The first send made one call, and of these two only one gets
    // past the check in sendAgain, which makes two in all.
    await Promise.all([uploads.sendAgain(photo!), uploads.sendAgain(photo!)]);
    expect(photos.unsent()).toEqual([photo]);
    expect(sendPhoto).toHaveBeenCalledTimes(2);
    expect(forget).not.toHaveBeenCalled();

    // The failed photo belongs to user 1, so it must vanish from the unsent ones as soon as user 2
    // is at work.
    await workFor(2);
    expect(photos.unsent(), 'photos of somebody else').toEqual([]);
  });

  it('looks for the receipt in the lists when the answer has no record of it', async () => {
    sendPhoto.mockResolvedValue({ status: 'success', sData: null });
    // The setup has already loaded the lists through this mock. Without clearing, the last
    // expectation would hold even if the upload reloaded nothing.
    getJustifsUnused.mockClear();
    await uploads.send('photo');
    expect([error.mock.calls, shown(), photos.unsent()]).toEqual([[], [], []]);
    expect(getJustifsUnused).toHaveBeenCalled();
  });

  it('takes a photo that the store already has for the first try, whose answer was lost', async () => {
    sendPhoto.mockRejectedValueOnce('network_error');
    await uploads.send('photo');
    // The status says fail, yet the photo has arrived: it has to leave the unsent ones, and the
    // user gets a success message instead of an error.
    sendPhoto.mockResolvedValueOnce({ status: 'fail', fData: 'crc_existant' });
    const [photo] = photos.unsent();
    await uploads.sendAgain(photo!);
    expect(success).toHaveBeenCalledWith('errorCrcGedDocument');
    expect(photos.unsent()).toEqual([]);
  });
});
