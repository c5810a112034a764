import type { Justificatif } from '@app/domain/receipts/documents.records';

/** Receipts under one heading; without a date there is none. */
export interface Section {
  readonly date: string | null;
  readonly justifs: readonly Justificatif[];
}

export interface Heights {
  readonly heading: number;
  readonly row: number;
}

/** What is drawn of the list, each piece in pixels from its top. */
export interface ListWindow {
  /** A heading has the height of its section: it stays in sight as long as the section does. */
  readonly headings: readonly { readonly date: string; readonly top: number; readonly height: number }[];
  readonly rows: readonly { readonly justif: Justificatif; readonly top: number; readonly index: number }[];
}

const headingOf = (section: Section, heights: Heights): number => (section.date === null ? 0 : heights.heading);

const heightOf = (section: Section, heights: Heights): number =>
  headingOf(section, heights) + section.justifs.length * heights.row;

export const totalHeight = (sections: readonly Section[], heights: Heights): number =>
  sections.reduce((sum, section) => sum + heightOf(section, heights), 0);

/** All that lies between two heights of the list. */
export function listWindow(sections: readonly Section[], heights: Heights, from: number, to: number): ListWindow {
  const headings: ListWindow['headings'][number][] = [];
  const rows: ListWindow['rows'][number][] = [];
  let top = 0;
  let before = 0;
  for (const section of sections) {
    if (top >= to) break;
    const height = heightOf(section, heights);
    if (top + height > from) {
      if (section.date !== null) headings.push({ date: section.date, top, height });
      const start = top + headingOf(section, heights);
      const first = Math.max(0, Math.floor((from - start) / heights.row));
      const last = Math.min(section.justifs.length, Math.ceil((to - start) / heights.row));
      for (let i = first; i < last; i++) {
        rows.push({ justif: section.justifs[i]!, top: start + i * heights.row, index: before + i });
      }
    }
    top += height;
    before += section.justifs.length;
  }
  return { headings, rows };
}
