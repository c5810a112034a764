import { TypeFormatCodeLibelle, TypeTri } from '@app/core/session/user';
import type { PagedResult } from '@app/core/http/envelopes';
import type { CodeLibelle } from '@app/core/records';

type Text = string | null | undefined;
/** How texts are compared: as they stand, or without their accents. */
type Reading = (text: string) => string;

const asIs: Reading = (text) => text;

/** Keeps the items of which one of the texts contains the term, whatever the case. */
export function containing<T>(items: readonly T[], term: string, texts: (item: T) => Text[], read = asIs): T[] {
  const lower = (text: Text) => read(text ?? '').toLocaleLowerCase();
  const wanted = lower(term);
  return items.filter((item) => texts(item).some((text) => lower(text).includes(wanted)));
}

/** Searches in what the user sees of the items: their code, their label or both. */
export function matching<T extends CodeLibelle>(
  items: readonly T[],
  term: string,
  format?: TypeFormatCodeLibelle,
  read = asIs,
): T[] {
  return containing(items, term, (item) => shownTexts(item, format), read);
}

export function sorted<T extends CodeLibelle>(items: readonly T[], tri?: TypeTri, read = asIs): T[] {
  const keyed = items.map((item) => ({ item, key: read((tri === TypeTri.Code ? item.code : item.libelle) ?? '') }));
  return keyed.sort((a, b) => (a.key < b.key ? -1 : a.key > b.key ? 1 : 0)).map(({ item }) => item);
}

/** All the rows of a local list as its only page. */
export const onePage = <T>(data: T[], nombreLignes = data.length, nbRecordsTotal = data.length): PagedResult<T> => ({
  data,
  pagination: { numPage: 1, nombreLignes, nbRecordsTotal },
});

function shownTexts({ code, libelle }: CodeLibelle, format?: TypeFormatCodeLibelle): Text[] {
  if (format === TypeFormatCodeLibelle.Code) return [code];
  return format === TypeFormatCodeLibelle.Libelle ? [libelle] : [libelle, code];
}
