import { HttpErrorResponse } from '@angular/common/http';

/** The back-end's no. Its message is for the user; empty when the back-end gave no reason. */
export class Refusal extends Error {}

/** What the envelopes have in common: each says in its own way whether something was done, and if not, why. */
interface Answer<T> {
  success?: boolean;
  data?: T | null;
  message?: string | null;
  errorMessages?: readonly string[] | null;

  /** 0 is success too. */
  status?: string | number;
  sData?: T | null;
  fData?: unknown;
  messages?: readonly { message: string }[] | null;
}

/** The data of an answer that says yes. A no is thrown as a `Refusal`. */
export function accepted<T>(answer: Answer<T>): T | undefined {
  const isDone = answer.success ?? (answer.status === 'success' || answer.status === 0);
  if (!isDone) throw new Refusal(wordsOf(answer) || wordsOf(answer.fData));
  return answer.data ?? answer.sData ?? undefined;
}

/** True for an answer that says yes, for those that say no more. A no is thrown too. */
export function isAccepted(answer: Answer<unknown>): true {
  accepted(answer);
  return true;
}

/** What a gateway says in place of the back-end, which may still be at work. */
const GATEWAY = [502, 503, 504];

/**
 * True for a no, whatever its form, and where the back-end says itself that it failed. After any other failure nobody
 * knows whether it has done what it was asked.
 */
export const isRefused = (error: unknown): boolean =>
  error instanceof Refusal ||
  (error instanceof HttpErrorResponse && error.status >= 400 && !GATEWAY.includes(error.status));

/** True for a no that tells something of what was asked: a failure, a lost session or an account in use elsewhere do not. */
export const isAnswer = (error: unknown): boolean =>
  isRefused(error) && !(error instanceof HttpErrorResponse && [417, 422, 500].includes(error.status));

/** The back-end's own words for what went wrong, if it had any: also an answer with an error status can carry them. */
export function reasonOf(error: unknown): string {
  if (error instanceof Refusal) return error.message;
  // Without a status there was no answer, and the message would be the browser's.
  return error instanceof HttpErrorResponse && error.status ? wordsOf(error.error) : '';
}

function wordsOf(answer: unknown): string {
  const { errorMessages, message, messages } = (answer ?? {}) as Answer<unknown>;
  const several = errorMessages ?? messages?.map((each) => each.message) ?? [];
  return typeof message === 'string' && message ? message : several.join(' ');
}
