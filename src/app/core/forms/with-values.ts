import type { FieldConfig } from './field-config';

/** The values of a form by the names of their fields. */
export type FieldValues<Form> = {
  [Name in keyof Form as NonNullable<Form[Name]> extends FieldConfig ? Name : never]?: NonNullable<
    Form[Name]
  > extends FieldConfig<infer Value>
    ? Value
    : never;
};

/** The form with other values in some of its fields. What is left out, or undefined, stays. */
export function withValues<Form extends object>(form: Form, values: FieldValues<Form>): Form {
  const changed = Object.entries(values)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => [name, { ...(form[name as keyof Form] as FieldConfig), value }]);
  return { ...form, ...(Object.fromEntries(changed) as Partial<Form>) };
}

/** What the user has changed of a form: the values that are not those it came with. */
export const changesOf = <Form extends object>(form: Form, loaded: Form): FieldValues<Form> =>
  Object.fromEntries(
    Object.entries(form)
      .map(([name, field]) => [name, valueOf(field), valueOf(loaded[name as keyof Form])] as const)
      .filter(([, value, before]) => JSON.stringify(value) !== JSON.stringify(before)),
  ) as FieldValues<Form>;

const valueOf = (field: unknown): unknown => (field as FieldConfig | null)?.value;
