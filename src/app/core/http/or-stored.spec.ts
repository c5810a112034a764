/*
 * Drives changes that succeed, are refused or lose their answer through `orStored`, `orGone`,
 * `untilAnswered` and `Once`, and checks what comes out and, for some, how often the back-end was
 * asked. Prepared answers are handed out one per question, in order. Fake timers run through the
 * pauses between questions, which would otherwise take seconds.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { type Observable, defer, firstValueFrom, of, throwError } from 'rxjs';
import { Once, Unanswered, orGone, orStored, untilAnswered } from './or-stored';
import { Refusal } from './refusal';

const lost = new HttpErrorResponse({ status: 0 });
const silence = new HttpErrorResponse({ status: 0, error: new DOMException('', 'TimeoutError') });
const gateway = new HttpErrorResponse({ status: 502 });
const refused = new HttpErrorResponse({ status: 404 });
const failed = new HttpErrorResponse({ status: 500 });
const barred = new HttpErrorResponse({ status: 403 });

// What is not known yet is told there.
beforeEach(() => void vi.spyOn(console, 'warn').mockImplementation(() => undefined));

/** What became of the change, and how often it was asked for. */
async function outcome(change: unknown, ...answers: unknown[]): Promise<[unknown, number]> {
  vi.useFakeTimers();
  const isError = (answer: unknown) => answer instanceof Error || answer instanceof HttpErrorResponse;
  let asked = 0;
  const stored = () => {
    // Past the last prepared answer this gives undefined, which `orStored` reads as a change that
    // was not made.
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

// The last column counts the questions. A lost question is put up to three times, so `lost` four
// times is one change and three questions. Where the back-end holds nothing or refuses the
// question, it is asked once more after 4000 ms, and then the first error comes out: two
// questions. A timeout ends the asking at once.
it.each([
  ['an answer', ['done'], 'done', 0],
  ['a no', [refused], refused, 0],
  ['a failure of which the back-end tells', [failed], failed, 0],
  ['a lost answer, and the change was made', [lost, 'stored'], 'stored', 1],
  ['a lost answer, and it was not made', [lost, undefined, undefined], lost, 2],
  ['a change at which the back-end is still at work', [lost, undefined, 'stored'], 'stored', 2],
  ['the answer of a gateway', [gateway, 'stored'], 'stored', 1],
  ['a question that is refused', [lost, refused, refused], lost, 2],
  ['a question whose answer is lost once', [lost, lost, 'stored'], 'stored', 2],
  ['a question at which the back-end fails', [lost, failed, 'stored'], 'stored', 2],
  ['a session that was lost meanwhile', [lost, new HttpErrorResponse({ status: 417 }), 'stored'], 'stored', 2],
  ['no answer to anything', [lost, lost, lost, lost], new Unanswered(), 3],
  ['silence', [silence, silence], new Unanswered(), 1],
  ['a question that can no longer be put', [lost, new Unanswered()], new Unanswered(), 1],
])('%s', async (_, [change, ...answers], result, asked) => {
  expect(await outcome(change, ...answers)).toEqual([result, asked]);
});

it('keeps the words of a refusal', async () => {
  expect(await outcome(new Refusal('Closed'))).toEqual([new Refusal('Closed'), 0]);
});

// A 404 for the record means that it is gone and makes even a refused deletion a success. A 403
// tells nothing: after a lost deletion it ends in `Unanswered`, but after a refused one the
// refusal itself is thrown, since `orGone` swallows the failure of its second look.
it.each([
  ['still there, without an answer', lost, of({}), lost],
  ['no longer there, without an answer', lost, throwError(() => refused), true],
  ['no longer in its list, without an answer', lost, of(undefined), true],
  ['still there, after a no', refused, of({}), refused],
  ['no longer there, after a no: an earlier try was late', refused, throwError(() => refused), true],
  ['not known, after a no', refused, throwError(() => lost), refused],
  ['not known, where nothing gets through', barred, throwError(() => barred), barred],
  ['not known, where nothing gets through any more', lost, throwError(() => barred), new Unanswered()],
])('a record that was to be deleted is %s', async (_, answer, record, result) => {
  vi.useFakeTimers();
  const deleted = orGone(
    throwError(() => answer),
    record,
  ).catch((error: unknown) => error);
  await vi.runAllTimersAsync();
  vi.useRealTimers();
  expect(await deleted).toEqual(result);
});

it('makes a harmless change again until there is an answer', async () => {
  const answers = [throwError(() => lost), of('done')];
  // Each subscription takes the next answer: the change uses up the lost one, and the first
  // question, put without a pause, gets 'done'.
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
  const first = once.make(change, () => firstValueFrom(throwError(() => lost))).catch((error: unknown) => error);
  await vi.runAllTimersAsync();
  vi.useRealTimers();
  expect(await first).toBeInstanceOf(Unanswered);
  send.mockReturnValueOnce(of('done'));
  // The first try left the change in doubt, so this one asks before it sends. 'stored' is returned
  // with no second sending; undefined leads to one, which makes two.
  expect(await once.make(change, () => Promise.resolve(found))).toBe(result);
  expect(send).toHaveBeenCalledTimes(sent);
});
