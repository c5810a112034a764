import { type Observable, firstValueFrom } from 'rxjs';
import { Unanswered } from './or-stored';

/**
 * What "orStored" asks after a change that shows in a list or a record: whether that differs from what it was before. To
 * be awaited before the change is sent. "Held" gives what tells the difference, and nothing that is new in every answer.
 */
export async function differs(held: Observable<unknown>): Promise<() => Promise<true | undefined>> {
  const read = async () => JSON.stringify(await firstValueFrom(held));
  const before = await read().catch(() => undefined);
  return async () => {
    const now = await read();
    if (before === undefined) throw new Unanswered();
    return now !== before || undefined;
  };
}
