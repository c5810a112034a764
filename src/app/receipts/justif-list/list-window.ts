import type { Justificatif } from '@app/core/documents/documents.records';

/** Receipts under one heading; without a date there is none. */
export interface Section {
  readonly date: string | null;
  readonly justifs: readonly Justificatif[];
}

export interface Heights {
  readonly heading: number;
  readonly row: number;
}

/** What is drawn of a section, in pixels from the top of the list; its rows count from the top of the section. */
export interface VisibleSection {
  readonly date: string | null;
  readonly top: number;
  readonly height: number;
  readonly rows: readonly { readonly justif: Justificatif; readonly top: number }[];
}

const headingOf = (section: Section, heights: Heights): number => (section.date === null ? 0 : heights.heading);

const heightOf = (section: Section, heights: Heights): number =>
  headingOf(section, heights) + section.justifs.length * heights.row;

export const totalHeight = (sections: readonly Section[], heights: Heights): number =>
  sections.reduce((sum, section) => sum + heightOf(section, heights), 0);

/** The sections and rows that lie between two heights of the list. */
export function visibleSections(
  sections: readonly Section[],
  heights: Heights,
  from: number,
  to: number,
): VisibleSection[] {
  const visible: VisibleSection[] = [];
  let top = 0;
  for (const section of sections) {
    if (top >= to) break;
    const height = heightOf(section, heights);
    if (top + height > from) {
      const heading = headingOf(section, heights);
      const first = Math.max(0, Math.floor((from - top - heading) / heights.row));
      const last = Math.max(0, Math.ceil((to - top - heading) / heights.row));
      const rows = section.justifs
        .slice(first, last)
        .map((justif, index) => ({ justif, top: heading + (first + index) * heights.row }));
      visible.push({ date: section.date, top, height, rows });
    }
    top += height;
  }
  return visible;
}
