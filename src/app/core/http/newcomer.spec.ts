/*
 * Feeds a `Newcomer` one prepared answer per reading of its list, first for `expect` and then for
 * `find`, and checks whether the added entry is found, absent or undecidable.
 */
import { Subject, defer, of, throwError } from 'rxjs';
import { Newcomer } from './newcomer';
import { Unanswered } from './or-stored';

const lost = new Error('no answer');
const [A, B] = [{ id: 1 }, { id: 2 }];

it.each([
  ['longer', [[A], [A, B]], 2],
  ['the same', [[A], [A]], undefined],
  ['not known from before', [lost, [A, B]], new Unanswered()],
])('a list that was to grow is %s', async (_, answers, result) => {
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  const left = [...answers];
  const newcomer = new Newcomer();
  newcomer.expect(
    defer(() => {
      const answer = left.shift()!;
      return answer instanceof Error ? throwError(() => answer) : of(answer);
    }),
  );
  expect(await newcomer.find().catch((error: unknown) => error)).toEqual(result);
});

it('trusts no list that comes only after the save', async () => {
  vi.useFakeTimers().setTimerTickMode('nextTimerAsync');
  const late = new Subject<(typeof A)[]>();
  const lists = [late, of([A, B])];
  const newcomer = new Newcomer();
  newcomer.expect(defer(() => lists.shift()!));
  await newcomer.known();
  // By now `known` has given up after 5000 ms and unsubscribed, so this list is ignored. Were it
  // kept, B would stand in both lists and `find` would resolve with undefined.
  late.next([A, B]);
  await expect(newcomer.find()).rejects.toThrow(Unanswered);
  vi.useRealTimers();
});
