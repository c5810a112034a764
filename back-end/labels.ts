/*
 * Puts the labels and messages of an answer into French by looking them up in a JSON dictionary;
 * text without an entry stays as it is.
 */
import french from './french.json' with { type: 'json' };

const LABELS = /^(\w*[lL]ibelle\w*|libEntite|aff|label|message|errorMessages|description\w*)$/;
const translations = new Map(Object.entries(french));

function translate(text: unknown): unknown {
  const [, missing] = /^(.+) is missing\.$/.exec(String(text)) ?? [];
  if (missing) return `${String(translate(missing))} : champ obligatoire.`;
  const [, family, purpose] = /^(.+) \((.+)\)$/.exec(String(text)) ?? [];
  if (family && translations.has(family)) return `${String(translate(family))} (${String(translate(purpose))})`;
  return translations.get(String(text)) ?? text;
}

/** With labels and messages in French for who reads French; everybody else gets English. */
export function inLanguage<T>(answer: T, language: string): T {
  if (!language.startsWith('fr') || answer === undefined) return answer;
  // The reviver tests the name of the member, and items of an array are named by their index, so a
  // list is translated as a whole under its own name.
  return JSON.parse(JSON.stringify(answer), (key, value: unknown) => {
    if (!LABELS.test(key)) return value;
    return Array.isArray(value) ? value.map(translate) : translate(value);
  }) as T;
}
