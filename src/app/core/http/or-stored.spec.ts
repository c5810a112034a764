import { HttpErrorResponse } from '@angular/common/http';
import { type Observable, defer, firstValueFrom, of, throwError } from 'rxjs';
import { Once, Unanswered, isGone, orStored, untilAnswered } from './or-stored';
import { Refusal } from './refusal';

const lost = new HttpErrorResponse({ status: 0 });
const gateway = new HttpErrorResponse({ status: 502 });
const refused = new HttpErrorResponse({ status: 404 });

/** What became of the change, and how often it was asked for. */
async function outcome(change: unknown, ...answers: unknown[]): Promise<[unknown, number]> {
  vi.useFakeTimers();
  const isError = (answer: unknown) => answer instanceof Error || answer instanceof HttpErrorResponse;
  let asked = 0;
  const stored = () => {
    const answer = answers[asked++];
    // eslint-disable-next-line @typescript-eslint/prefer-promise-reject-errors
    return isError(answer) ? Promise.reject(answer) : Promise.resolve(answer);
  };
  const result = orStored(isError(change) ? throwError(() => change) : of(change), stored).catch(
    (error: unknown) => error,
  );
  await vi.runAllTimersAsync();
  vi.useRealTimers();
  return [await result, asked];
}

it.each([
  ['an answer', ['done'], 'done', 0],
  ['a no', [refused], refused, 0],
  ['a lost answer, and the change was made', [lost, 'stored'], 'stored', 1],
  ['a lost answer, and it was not made', [lost, undefined], lost, 1],
  ['the answer of a gateway', [gateway, 'stored'], 'stored', 1],
  ['a question that is refused', [lost, refused], lost, 1],
  ['a question whose answer is lost once', [lost, lost, 'stored'], 'stored', 2],
  ['a session that was lost meanwhile', [lost, new HttpErrorResponse({ status: 417 }), 'stored'], 'stored', 2],
  ['no answer to anything', [lost, lost, lost, lost], new Unanswered(), 3],
  ['a question that can no longer be put', [lost, new Unanswered()], new Unanswered(), 1],
])('%s', async (_, [change, ...answers], result, asked) => {
  expect(await outcome(change, ...answers)).toEqual([result, asked]);
});

it('keeps the words of a refusal', async () => {
  expect(await outcome(new Refusal('Closed'))).toEqual([new Refusal('Closed'), 0]);
});

it.each([
  ['still there', of({}), lost],
  ['no longer there', throwError(() => refused), true],
  ['no longer in its list', of(undefined), true],
])('a record that was to be deleted is %s', async (_, record, result) => {
  expect(
    await orStored<unknown>(
      throwError(() => lost),
      isGone(record),
    ).catch((error: unknown) => error),
  ).toBe(result);
});

it('makes a harmless change again until there is an answer', async () => {
  const answers = [throwError(() => lost), of('done')];
  expect(await untilAnswered(defer(() => answers.shift()!))).toBe('done');
});

it.each([
  ['was made', 'stored', 'stored', 1],
  ['was not made', undefined, 'done', 2],
])('a change is tried again that %s without an answer to anything', async (_, found, result, sent) => {
  vi.useFakeTimers();
  const once = new Once<string>();
  const send = vi.fn().mockReturnValueOnce(throwError(() => lost));
  const change = defer(send as () => Observable<string>);
  const first = once.make(7, change, () => firstValueFrom(throwError(() => lost))).catch((error: unknown) => error);
  await vi.runAllTimersAsync();
  vi.useRealTimers();
  expect(await first).toBeInstanceOf(Unanswered);
  send.mockReturnValueOnce(of('done'));
  expect(await once.make(7, change, () => Promise.resolve(found))).toBe(result);
  expect(send).toHaveBeenCalledTimes(sent);
});
