export type PathValue = string | number | boolean;

/** Builds the path of a call; every value put into it becomes one percent-encoded segment. */
export function url(parts: TemplateStringsArray, ...values: PathValue[]): string {
  return parts.reduce((path, part, index) => path + encodeURIComponent(String(values[index - 1])) + part);
}
