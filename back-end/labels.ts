import french from './french.json' with { type: 'json' };

const LABELS = /^(\w*[lL]ibelle\w*|libEntite|message|errorMessages|description\w*)$/;
const translations = new Map(Object.entries(french));

function translate(text: unknown): unknown {
  const [, missing] = /^(.+) is missing\.$/.exec(String(text)) ?? [];
  return missing ? `${String(translate(missing))} : champ obligatoire.` : (translations.get(String(text)) ?? text);
}

/** The answer with its labels and messages in French; the company's own lists keep the words that they were given. */
export const inFrench = <T>(answer: T): T =>
  JSON.parse(JSON.stringify(answer), (key, value: unknown) => {
    if (!LABELS.test(key)) return value;
    return Array.isArray(value) ? value.map(translate) : translate(value);
  }) as T;
