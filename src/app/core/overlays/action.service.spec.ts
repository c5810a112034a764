/*
 * Checks that ActionService runs one action at a time and turns failures into toasts. The doubles
 * run the work at once without a veil and gather the error texts in an array, which is emptied
 * before each test. The expected texts are the translation keys themselves.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { EMPTY, Observable, of, throwError } from 'rxjs';
import { Refusal } from '@app/core/http/refusal';
import { ActionService } from './action.service';
import { DialogService } from './dialog.service';
import { ToastService } from './toast.service';

const toasts: string[] = [];
let actions: ActionService;

beforeEach(() => {
  toasts.length = 0;
  TestBed.configureTestingModule({
    providers: [
      { provide: DialogService, useValue: { during: (work: () => Promise<unknown>) => work() } },
      { provide: ToastService, useValue: { clearErrors: () => undefined, error: (text: string) => toasts.push(text) } },
    ],
  });
  actions = TestBed.inject(ActionService);
});

it('runs one action at a time, and the next once it has ended', async () => {
  // Set as soon as run calls save, which happens before run first waits; so the test can end the
  // work when it likes.
  let end!: (result: string) => void;
  const save = vi.fn(() => new Promise<string>((resolve) => (end = resolve)));
  const first = actions.run(save);
  expect(await actions.run(save)).toBeUndefined();
  end('saved');
  expect(await first).toBe('saved');
  expect(save).toHaveBeenCalledOnce();
  expect(await actions.run(() => of('deleted'))).toBe('deleted');
  expect(toasts).toEqual([]);
});

it.each<[why: string, work: () => Promise<unknown> | Observable<unknown>, text: string]>([
  ['a call that failed', () => throwError(() => new Error('offline')), 'errHappen'],
  ['a call without an answer', () => EMPTY, 'errHappen'],
  ['a refusal with its reason', () => Promise.reject(new Refusal('The report is closed')), 'The report is closed'],
  ['a refusal without one', () => Promise.reject(new Refusal()), 'errHappen'],
])('tells of %s, and is free again', async (_, work, text) => {
  // Failures other than a Refusal are also logged, which would clutter the test output.
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  expect(await actions.run(work)).toBeUndefined();
  expect(toasts).toEqual([text]);
  // Passes only if the failed work has reset the running flag.
  expect(await actions.run(() => of(1))).toBe(1);
});

it('tells of a failure in the words of the action, unless the back-end has its own', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  // An Observable that completes without a value makes firstValueFrom reject, so an empty answer
  // counts as a failure.
  await actions.run(() => EMPTY, 'errSaveExpense');
  await actions.run(
    () => throwError(() => new HttpErrorResponse({ status: 400, error: { message: 'The report is closed' } })),
    'errSaveExpense',
  );
  expect(toasts).toEqual(['errSaveExpense', 'The report is closed']);
});
