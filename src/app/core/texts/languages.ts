import dayjs from 'dayjs';

/** Weeks begin on Monday, and the first one of a year has its first Thursday: the library lacks that for some. */
const withWeeks = ({ default: locale }: { default: ILocale }) => Object.assign(locale, { weekStart: 1, yearStart: 4 });

/** Languages with texts of their own, and the date library's data for each. */
const LANGUAGES = {
  de: () => import('dayjs/locale/de'),
  // The library itself has English.
  en: () => Promise.resolve(),
  'en-gb': () => import('dayjs/locale/en-gb'),
  es: () => import('dayjs/locale/es').then(withWeeks),
  'es-mx': () => import('dayjs/locale/es-mx').then(withWeeks),
  fr: () => import('dayjs/locale/fr'),
  it: () => import('dayjs/locale/it').then(withWeeks),
  ja: () => import('dayjs/locale/ja'),
  nl: () => import('dayjs/locale/nl'),
  pl: () => import('dayjs/locale/pl'),
  pt: () => import('dayjs/locale/pt'),
  'pt-br': () => import('dayjs/locale/pt-br'),
  ru: () => import('dayjs/locale/ru'),
  tr: () => import('dayjs/locale/tr'),
  zh: () => import('dayjs/locale/zh'),
} as const;

type DateLocale = keyof typeof LANGUAGES;

const isKnown = (code: string): code is DateLocale => Object.hasOwn(LANGUAGES, code);

/**
 * The locale for dates and numbers: "pt-BR" has its own, "fr-FR" is French, an unknown language is English. Of all who
 * read English, only Americans write the month first.
 */
export function dateLocale(code: string): DateLocale {
  const full = code.toLowerCase().replace('_', '-');
  if (isKnown(full)) return full;
  const language = full.slice(0, 2);
  if (isKnown(language) && language !== 'en') return language;
  return full === 'en-us' ? 'en' : 'en-gb';
}

/** The language of the texts: two letters. */
export const textLanguage = (code: string): string => dateLocale(code).slice(0, 2);

/** Dates keep the present language when the file cannot be fetched: that must not stop a start or a login. */
export const loadDateLocale = (locale: DateLocale): Promise<unknown> =>
  LANGUAGES[locale]().catch((error: unknown) => console.error(`no dates in ${locale}`, error));

/** For the browser's own formats, to which "pt" is the Portuguese of Brazil. */
export const numberLocale = (): string => (dayjs.locale() === 'pt' ? 'pt-PT' : dayjs.locale());
