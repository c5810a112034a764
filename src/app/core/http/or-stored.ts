import { HttpErrorResponse } from '@angular/common/http';
import { type Observable, firstValueFrom, map } from 'rxjs';
import { isAnswer, isRefused } from './refusal';

/** Neither a change nor the question whether it was made had an answer: the user has to look for himself. */
export class Unanswered extends Error {}

/** In milliseconds: a tunnel is short. */
const PAUSES = [0, 1500, 4000];

/** The back-end may still be at work on a change whose connection broke. */
export const AT_WORK = 4000;

/**
 * The answer to a change or, where that was lost, what the back-end holds: "stored" asks for it, and resolves with what
 * the answer would have said, or with nothing when the change was not made. After a second no the change fails as any
 * other, and may be made again. A refusal of the question is an answer too: where the change would cause it, "stored"
 * says so. Either may find that there will be no answer, and fails with `Unanswered`.
 */
export async function orStored<T>(change: Observable<T>, stored: () => Promise<T | undefined>): Promise<T> {
  try {
    return await firstValueFrom(change);
  } catch (error) {
    if (isRefused(error) || error instanceof Unanswered) throw error;
    let found = await ask(stored);
    if (found === undefined) found = await pause(AT_WORK).then(() => ask(stored));
    if (found === undefined) throw error;
    return found;
  }
}

/** For a change that may be made twice without harm, such as one that sets a value: it is sent again. */
export const untilAnswered = <T>(change: Observable<T>): Promise<T> => orStored(change, () => firstValueFrom(change));

/**
 * For a change that the user can only try again, since his screen does not tell whether it was made: after a try without
 * an answer, the next one asks that first.
 */
export class Once<T> {
  /** The record whose change had no answer at the last try. */
  private doubtful?: number;

  /** Without an identifier there is but one record to change. */
  isDoubtful(id = 0): boolean {
    return id === this.doubtful;
  }

  async make(change: Observable<T>, stored: () => Promise<T | undefined>, id = 0): Promise<T> {
    const made = this.isDoubtful(id) ? await ask(stored) : undefined;
    this.doubtful = undefined;
    if (made !== undefined) return made;
    return orStored(change, stored).catch((error: unknown) => {
      if (!isAnswer(error)) this.doubtful = id;
      throw error;
    });
  }
}

/** What "orStored" asks after a deletion: the record, which must not be there any more. */
export const isGone = (record: Observable<unknown>) => (): Promise<true | undefined> =>
  firstValueFrom(record).then(
    (found) => (found ? undefined : true),
    (error: unknown) => {
      // Where nothing is let through, that says nothing of the record.
      if (error instanceof HttpErrorResponse && [401, 403, 429].includes(error.status)) throw new Unanswered();
      if (isAnswer(error)) return true;
      throw error;
    },
  );

/** Deletes a record. A no is a yes where there is none any more: an earlier try may have been told as failed too soon. */
export async function orGone(deletion: Observable<unknown>, record: Observable<unknown>): Promise<true> {
  const isDone = isGone(record);
  try {
    return await orStored(deletion.pipe(map(() => true as const)), isDone);
  } catch (error) {
    if (isAnswer(error) && (await isDone().catch(() => undefined))) return true;
    throw error;
  }
}

/** Neither an answer nor a broken connection, for as long as a call may take. */
const isSilence = (error: unknown): boolean =>
  error instanceof HttpErrorResponse && (error.error as Error | null)?.name === 'TimeoutError';

const pause = (time: number) => new Promise((resolve) => setTimeout(resolve, time));

async function ask<T>(stored: () => Promise<T | undefined>): Promise<T | undefined> {
  for (const time of PAUSES) {
    if (time) await pause(time);
    try {
      return await stored();
    } catch (error) {
      if (error instanceof Unanswered) throw error;
      if (isAnswer(error)) return undefined;
      console.warn('nobody knows yet whether the change was made', error);
      // He has waited long enough.
      if (isSilence(error)) break;
    }
  }
  throw new Unanswered();
}
