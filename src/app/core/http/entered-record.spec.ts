/*
 * Plays the back-end with a plain object and saves one record twice through EnteredRecord, the
 * first time with a failure. Whatever became of the first try, the record must be held once, with
 * the corrected text.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { type Observable, defer, of, throwError } from 'rxjs';
import { EnteredRecord } from './entered-record';

const BROKEN = 0;
const FAILED = 500;

/** The first try arrives or not, and fails; before the second, the user corrects what he entered. */
it.each([
  ['a new record that was stored', 0, true, BROKEN, { 1: 'old', 2: 'corrected' }],
  ['a new record that was not stored', 0, false, BROKEN, { 1: 'old', 2: 'corrected' }],
  ['a new record at which the back-end failed after it was stored', 0, true, FAILED, { 1: 'old', 2: 'corrected' }],
  ['a known record', 1, true, BROKEN, { 1: 'corrected' }],
])('keeps %s once, as it was entered last', async (_, id, arrives, status, expected) => {
  // Timers move on by themselves, so waiting between tries takes no real time.
  vi.useFakeTimers().setTimerTickMode('nextTimerAsync');
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  const held: Record<number, string> = { 1: 'old' };
  let isBroken = false;
  // Looks at isBroken on each subscription, so the list opened earlier fails and recovers along
  // with the saves.
  const answer = <T>(value: () => T): Observable<T> =>
    defer(() => (isBroken ? throwError(() => new HttpErrorResponse({ status })) : of(value())));
  const save = (text: string) => (idHeld: number) =>
    defer(() => {
      // A new record comes with 0 and gets 1 + 1 = 2. Inserted twice, it would also appear under 3
      // and fail the comparison.
      const idSaved = idHeld || Object.keys(held).length + 1;
      // Stored before the answer fails: the caller sees an error though the record is held.
      if (!isBroken || arrives) held[idSaved] = text;
      return answer(() => idSaved);
    });

  const record = new EnteredRecord();
  record.open(
    id,
    answer(() => Object.keys(held).map((each) => ({ id: Number(each) }))),
  );
  isBroken = true;
  await expect(record.save(save('entered'))).rejects.toBeTruthy();
  isBroken = false;
  expect(await record.save(save('corrected'))).toBe(id || 2);
  expect(held).toEqual(expected);
  vi.useRealTimers();
});
