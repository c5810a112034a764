import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { ContextService } from '@app/core/context/context.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { User } from '@app/core/session/user';
import { TravaillerPourService } from './travailler-pour.service';

const opened: string[] = [];
const errors: string[] = [];

beforeEach(() => {
  opened.length = errors.length = 0;
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(),
      provideHttpClientTesting(),
      { provide: DialogService, useValue: { during: (work: () => Promise<unknown>) => work() } },
      { provide: ModalService, useValue: {} },
      { provide: NavController, useValue: { navigateRoot: (path: string) => opened.push(path) } },
      { provide: ToastService, useValue: { clearErrors: () => undefined, error: (text: string) => errors.push(text) } },
    ],
  });
});

it('tells why he may not work for somebody, and leaves the page as it is', async () => {
  const switching = TestBed.inject(TravaillerPourService).switchToTravaillerpour(3);
  TestBed.inject(HttpTestingController)
    .expectOne('/api/app/switchto/3')
    .flush({ success: false, data: 'Somebody else is working on this record.' });
  expect(await switching).toBe(false);
  expect(errors).toEqual(['Somebody else is working on this record.']);
  expect(opened).toEqual([]);
});

describe('for whom the back-end works is whom the application shows', () => {
  const userOf = (idUsed: number) => ({ userLog: { id: 1 }, userUsed: { id: idUsed } }) as User;

  /** The user taps the colleague 3. Each call meets the next of the answers: a record, or nothing for one that is lost. */
  async function tap(idUsed: number, answers: [path: string, answer?: object][]): Promise<ContextService> {
    const http = TestBed.inject(HttpTestingController);
    const context = TestBed.inject(ContextService);
    context.set({ user: userOf(idUsed) });
    vi.useFakeTimers();
    const switching = TestBed.inject(TravaillerPourService).switchToTravaillerpour(3);
    for (const [path, answer] of answers) {
      await vi.runAllTimersAsync();
      const call = http.expectOne(`/api/${path}`);
      if (answer) call.flush(answer);
      else call.error(new ProgressEvent('error'));
    }
    await vi.runAllTimersAsync();
    vi.useRealTimers();
    http.verify();
    await switching;
    return context;
  }

  const accepted = { success: true };

  it.each<[string, [path: string, answer?: object][], number, string[], string[]]>([
    [
      'after a yes',
      [
        ['app/switchto/3', accepted],
        ['users/me', userOf(3)],
      ],
      3,
      ['/home'],
      [],
    ],
    ['without an answer, but switched', [['app/switchto/3'], ['users/me', userOf(3)]], 3, ['/home'], []],
    ['without an answer, and not switched', [['app/switchto/3'], ['users/me', userOf(1)]], 1, [], ['errHappen']],
    [
      'without an answer to the question either, at first',
      [['app/switchto/3'], ['users/me'], ['users/me'], ['users/me', userOf(3)]],
      3,
      ['/home'],
      [],
    ],
  ])('%s', async (_, answers, idShown, pages, told) => {
    const context = await tap(1, answers);
    expect(context.getUser()?.userUsed?.id).toBe(idShown);
    expect([opened, errors]).toEqual([pages, told]);
  });

  it.each([
    ['himself', 1, 0],
    ['a colleague', 4, 4],
  ])('and is %s again when the new user cannot be read', async (_case, idUsed, goesBackTo) => {
    const lost = Array.from({ length: 4 }, (): [string] => ['users/me']);
    const context = await tap(idUsed, [
      ['app/switchto/3', accepted],
      ...lost,
      [`app/switchto/${goesBackTo}`, accepted],
    ]);
    expect(context.getUser()?.userUsed?.id).toBe(idUsed);
    expect([opened, errors]).toEqual([[], ['errHappen']]);
  });
});
