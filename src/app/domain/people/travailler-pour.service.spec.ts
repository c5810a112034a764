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
  // The lists are shared by the whole module, so what one test left would show up in the next.
  opened.length = errors.length = 0;
  // The alert resolves at once, as if the user tapped to try again without delay; "during" merely
  // runs the work it is given.
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(),
      provideHttpClientTesting(),
      {
        provide: DialogService,
        useValue: { during: (work: () => Promise<unknown>) => work(), alert: () => Promise.resolve() },
      },
      { provide: ModalService, useValue: {} },
      { provide: NavController, useValue: { navigateRoot: (path: string) => opened.push(path) } },
      { provide: ToastService, useValue: { clearErrors: () => undefined, error: (text: string) => errors.push(text) } },
    ],
  });
});

it('tells why he may not work for somebody, and leaves the page as it is', async () => {
  const switching = TestBed.inject(TravaillerPourService).switchToTravaillerpour(3);
  // Lets the promise steps that come before the request run, or expectOne could look for it too
  // early.
  await new Promise((resolve) => setTimeout(resolve));
  TestBed.inject(HttpTestingController)
    .expectOne('/api/app/switchto/3')
    .flush({ success: false, data: 'Somebody else is working on this record.' });
  expect(await switching).toBe(false);
  expect(errors).toEqual(['Somebody else is working on this record.']);
  expect(opened).toEqual([]);
});

describe('for whom the back-end works is whom the application shows', () => {
  // userLog stays 1 throughout; only userUsed tells for whom he works.
  const userOf = (idUsed: number) => ({ userLog: { id: 1 }, userUsed: { id: idUsed } }) as User;
  const accepted = { success: true };
  // In the order in which the requests are expected. "lost" is a network error without a status,
  // "failed" an answer with status 500.
  type Calls = [path: string, answer: object | 'lost' | 'failed'][];

  /**
   * The user taps the colleague 3; as soon as an answer is lost, the application shows that he works for "shown". Tells for
   * whom he works then, the pages that were opened, and what he was told.
   */
  async function tap(calls: Calls, shown = 1): Promise<unknown[]> {
    const http = TestBed.inject(HttpTestingController);
    const context = TestBed.inject(ContextService);
    // Must come before the switch, which remembers this person as the former one and compares the
    // later answer with him.
    context.set({ user: userOf(1) });
    // Set before the switch starts, so that its pause of 2000 ms runs on the fake clock.
    vi.useFakeTimers();
    const switching = TestBed.inject(TravaillerPourService).switchToTravaillerpour(3);
    for (const [path, answer] of calls) {
      // Runs the pause out and lets the promises settle, so the next request has been sent when it
      // is looked up.
      await vi.runAllTimersAsync();
      const call = http.expectOne(`/api/${path}`);
      if (answer === 'lost') {
        call.error(new ProgressEvent('error'));
        // Happens while the service still waits. With "shown" at 3 the context already says 3, yet
        // the switch counts as done because 3 is compared with the 1 read at the start.
        context.set({ user: userOf(shown) });
      } else if (answer === 'failed') call.flush(null, { status: 500, statusText: 'failed' });
      else call.flush(answer);
    }
    await vi.runAllTimersAsync();
    vi.useRealTimers();
    // Fails on a request that the case did not list, such as one more question to users/me.
    http.verify();
    await switching;
    return [context.getUser()?.userUsed?.id, opened, errors];
  }

  // Where users/me still answers 1, that equals the former person: the first error is thrown
  // again, no page opens and "errHappen" is shown. In the last case the question is put three
  // times, after a lost answer and a 500, until it gives 3.
  it.each<[string, Calls, unknown[], number?]>([
    [
      'yes',
      [
        ['app/switchto/3', accepted],
        ['users/me', userOf(3)],
      ],
      [3, ['/home'], []],
    ],
    [
      'no answer, and he is switched',
      [
        ['app/switchto/3', 'lost'],
        ['users/me', userOf(3)],
      ],
      [3, ['/home'], []],
    ],
    [
      'a failure, and he is switched',
      [
        ['app/switchto/3', 'failed'],
        ['users/me', userOf(3)],
      ],
      [3, ['/home'], []],
    ],
    [
      'no answer, and his return to the application has told it',
      [
        ['app/switchto/3', 'lost'],
        ['users/me', userOf(3)],
      ],
      [3, ['/home'], []],
      3,
    ],
    [
      'no answer, and he is not',
      [
        ['app/switchto/3', 'lost'],
        ['users/me', userOf(1)],
      ],
      [1, [], ['errHappen']],
    ],
    [
      'no answer to anything, until he tries again',
      [
        ['app/switchto/3', 'lost'],
        ['users/me', 'lost'],
        ['users/me', 'failed'],
        ['users/me', userOf(3)],
      ],
      [3, ['/home'], []],
    ],
  ])('after %s', async (_, calls, outcome, shown) => {
    // Cases without a fourth element pass undefined, so "shown" takes its default of 1.
    expect(await tap(calls, shown)).toEqual(outcome);
  });
});
