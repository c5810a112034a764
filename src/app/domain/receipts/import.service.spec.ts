/*
 * Checks how a list of photos is sent: one at a time, with failures collected, and with a stop, a
 * second list or a change of person arriving in the middle. The store below takes the camera
 * service's place and leaves each upload open until the test ends it, so a test can act while a
 * photo is on its way. After each step settle lets the service go on to its next upload before
 * anything is checked.
 */
import { TestBed } from '@angular/core/testing';
import { ContextService } from '@app/core/context/context.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { User } from '@app/core/session/user';
import type { GalleryPhoto } from '@app/phone/photo-library.service';
import { CameraService } from './camera.service';
import type { ReponseDepot } from './documents.records';
import { ImportService } from './import.service';
import { NewPhotosService } from './new-photos.service';

const photos = (...names: string[]): GalleryPhoto[] => names.map((webPath) => ({ webPath, format: 'jpeg' }));
const stored = { status: 'success' } as ReponseDepot;

/** Uploads that end when the test says so. */
class Store {
  readonly sent: string[] = [];
  /**
   * Ends uploads in the order in which they began. With nothing waiting, answer and fail do
   * nothing, so a test that runs ahead of the service shows it in its later checks.
   */
  private readonly waiting: { resolve: (answer: ReponseDepot) => void; reject: (error: unknown) => void }[] = [];

  readonly sendPhoto = (address: string) => {
    this.sent.push(address);
    return new Promise<ReponseDepot>((resolve, reject) => this.waiting.push({ resolve, reject }));
  };

  async answer(answer: ReponseDepot): Promise<void> {
    this.waiting.shift()?.resolve(answer);
    await settle();
  }

  async fail(error: unknown): Promise<void> {
    this.waiting.shift()?.reject(error);
    await settle();
  }
}

/**
 * A timer fires after the promise callbacks that are already queued, which gives the run time to
 * reach its next upload.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve));

describe('import of several photos', () => {
  let store: Store;
  let service: ImportService;
  const open = vi.fn();
  const error = vi.fn();

  beforeEach(() => {
    store = new Store();
    open.mockReset();
    error.mockReset();
    TestBed.configureTestingModule({
      providers: [
        { provide: CameraService, useValue: store },
        { provide: ModalService, useValue: { open } },
        { provide: ToastService, useValue: { error } },
      ],
    });
    service = TestBed.inject(ImportService);
  });

  it('sends one after the other and lists all that were not stored', async () => {
    service.setListImport(photos('a', 'b', 'c', 'd'));
    const run = service.importList();
    await settle();
    // Photo b must not leave while a is still unanswered.
    expect(store.sent).toEqual(['a']);
    await store.answer({ status: 'fail', fData: 'crc_existant' });
    await store.fail('network_error');
    await store.answer({ status: 'error' });
    // Counts the photos that are finished, stored or not: a, b and c have all failed by now.
    expect(service.count()).toBe(3);
    await store.answer(stored);

    // Three results for four photos: b was rejected, so it has no answer to list and appears only
    // among the errors below.
    expect((await run).map(({ status }) => status)).toEqual(['fail', 'error', 'success']);
    const [, { errList }] = open.mock.lastCall as [string, { errList: { photo: GalleryPhoto; error: unknown }[] }];
    // The error is the reason in the answer for a, the rejection itself for b, and undefined for
    // c, whose answer gave no reason.
    expect(errList.map(({ photo, error }) => [photo.webPath, error])).toEqual([
      ['a', 'crc_existant'],
      ['b', 'network_error'],
      ['c', undefined],
    ]);
    expect(service.listImport()).toBeNull();
  });

  it.each(['answered', 'failed'])('stops after the photo that is being sent, once it is %s', async (outcome) => {
    service.setListImport(photos('a', 'b', 'c'));
    const run = service.importList();
    await settle();
    await store.fail('server_error');
    // Set while b is under way: b may still finish, but c is never sent.
    service.stop.set(true);
    await (outcome === 'answered' ? store.answer(stored) : store.fail('network_error'));

    // Photo a was rejected and gives no answer, so the length depends on b alone: 1 when it was
    // answered, 0 when it failed too.
    expect(await run).toHaveLength(outcome === 'answered' ? 1 : 0);
    expect(store.sent).toEqual(['a', 'b']);
    expect(open).not.toHaveBeenCalled();
    expect(error).toHaveBeenCalledOnce();
    expect(service.listImport()).toBeNull();
  });

  it('neither restarts nor resumes a run that is being stopped', async () => {
    service.setListImport(photos('a', 'b'));
    const run = service.importList();
    await settle();
    service.stop.set(true);
    // A second call during the run must neither reset stop nor send a again; it ends with the very
    // same result as the first.
    const again = service.importList();
    await settle();
    expect([service.stop(), store.sent]).toEqual([true, ['a']]);
    await store.answer(stored);
    expect(await again).toBe(await run);
    expect(store.sent).toEqual(['a']);
  });

  it('sends photos chosen during a run after it, and keeps their list', async () => {
    service.setListImport(photos('a', 'b'));
    void service.importList();
    await settle();
    // The stop concerns the first run only: b is left out, yet c, chosen afterwards, is still
    // sent.
    service.stop.set(true);
    service.setListImport(photos('c'));
    const next = service.importList();
    await store.answer(stored);
    expect(store.sent).toEqual(['a', 'c']);
    // The end of the first run must not empty the list, which already belongs to the second.
    expect(service.listImport()).toHaveLength(1);
    await store.answer(stored);
    expect(await next).toHaveLength(1);
  });

  it('leaves the rest to the person for whom it was begun', async () => {
    const workFor = (id: number) => TestBed.inject(ContextService).setUser({ userUsed: { id } } as User);
    await workFor(1);
    service.setListImport(photos('a', 'b', 'c'));
    const run = service.importList();
    await settle();
    // The person changes while a is being sent. Its answer still counts, but b and c are not sent
    // in the name of person 2.
    await workFor(2);
    await store.answer(stored);

    expect(await run).toHaveLength(1);
    expect(store.sent).toEqual(['a']);
    expect(open, 'a window over the page of somebody else').not.toHaveBeenCalled();
    expect(error).toHaveBeenCalledOnce();
    const { unsent } = TestBed.inject(NewPhotosService);
    // The rest is kept per person: nothing shows for 2, and b and c are back once 1 is.
    expect(unsent()).toEqual([]);
    await workFor(1);
    expect(unsent().map(({ image }) => image)).toEqual(['b', 'c']);
  });

  it('keeps the photos that are being sent in sight', async () => {
    service.setListImport(photos('a'));
    const run = service.importList();
    // Has no effect during a run; the list goes only when the run is over.
    service.cleanListImport();
    expect(service.listImport()).toHaveLength(1);
    await settle();
    await store.answer(stored);
    await run;
    expect(service.listImport()).toBeNull();
  });

  it('does nothing without photos', async () => {
    // A value that no run would leave here, so finding 4 again proves that a call without photos
    // did not reset the count.
    service.count.set(4);
    expect(await service.importList()).toEqual([]);
    service.setListImport([]);
    expect(await service.importList()).toEqual([]);
    expect(service.count()).toBe(4);
  });
});
