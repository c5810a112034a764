/*
 * Checks which answer Loaded shows when calls overlap, are dropped or fail.
 */
import { Subject, of, throwError } from 'rxjs';
import { Loaded } from './loaded';

it('shows the answer to the latest call, whichever comes last', () => {
  const loaded = new Loaded<string>();
  const [older, newer] = [new Subject<string>(), new Subject<string>()];
  void loaded.load(older);
  void loaded.load(newer);
  newer.next('new');
  // The older call answers last, and must not replace what the newer one brought.
  older.next('old');
  expect(loaded.value()).toBe('new');
});

it('keeps the last answer until the next one comes, and after a failure', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  const loaded = new Loaded<string>();
  expect(await loaded.load(of('first'))).toBe('first');
  const late = new Subject<string>();
  void loaded.load(late);
  // The call under way is given up: its answer is ignored, and this does not count as a failure.
  loaded.drop();
  late.next('late');
  expect([loaded.value(), loaded.hasFailed()]).toEqual(['first', false]);
  // A failed call resolves with undefined instead of rejecting, and the next success clears the
  // mark.
  expect(await loaded.load(throwError(() => new Error('down')))).toBeUndefined();
  expect(loaded.hasFailed()).toBe(true);
  await loaded.load(of('second'));
  expect([loaded.value(), loaded.hasFailed()]).toEqual(['second', false]);
});
