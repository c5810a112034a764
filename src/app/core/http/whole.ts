import { type OperatorFunction, map } from 'rxjs';

/**
 * What a record has where a company's back-end says null, or nothing, for "none". The one row of a list completes each
 * row of the answer; a function gives what no constant can.
 */
export type None<T> =
  | ((value: T) => T)
  | (T extends readonly (infer Row)[]
      ? readonly [] | readonly [None<Row>]
      : T extends object
        ? { readonly [Name in keyof T]?: None<T[Name]> }
        : T);

/** Services hand out whole records: no screen has to ask whether a list or a text is there. */
export const whole = <T>(none: NoInfer<None<T>>): OperatorFunction<unknown, T> =>
  map((answer) => completed(answer, none) as T);

/** For a record that may be missing: it stays so, and is completed when it is there. */
export const ifThere =
  <T>(none: NoInfer<None<NonNullable<T>>>) =>
  (value: T): T =>
    value && (completed(value, none) as T);

function completed(value: unknown, none: unknown): unknown {
  if (typeof none === 'function') return (none as (value: unknown) => unknown)(value);
  if (Array.isArray(none)) {
    const rows = (value ?? []) as unknown[];
    return none.length ? rows.map((row) => completed(row, none[0])) : rows;
  }
  if (typeof none !== 'object' || none === null) return value ?? none;
  const record = (value ?? {}) as Record<string, unknown>;
  const members = Object.entries(none).map(([name, each]) => [name, completed(record[name], each)]);
  return { ...record, ...Object.fromEntries(members) };
}
