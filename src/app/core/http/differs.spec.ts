/*
 * Checks what differs tells when a list is read once before a change and once after it.
 */
import { defer, of, throwError } from 'rxjs';
import { differs } from './differs';
import { Unanswered } from './or-stored';

const lost = new Error('no answer');

it.each([
  ['longer', [[1], [1, 2]], true],
  ['the same', [[1], [1]], undefined],
  ['not known from before', [lost, [1, 2]], new Unanswered()],
])('a list that was to change is %s', async (_, answers, result) => {
  const left = [...answers];
  const list = defer(() => {
    // Runs at each subscription, so the first read takes the first answer and the second read the
    // next.
    const answer = left.shift()!;
    return answer === lost ? throwError(() => lost) : of(answer);
  });
  const isOther = await differs(list);
  expect(await isOther().catch((error: unknown) => error)).toEqual(result);
});
