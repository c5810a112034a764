/*
 * Checks which headings and rows listWindow returns for a range of pixels, and where it places
 * them.
 */
import type { Justificatif } from '@app/domain/receipts/documents.records';
import { type Section, listWindow, totalHeight } from './list-window';

/**
 * With these, the sections below are 240, 140 and 340 high: 40 for the heading and 100 for each
 * row.
 */
const heights = { heading: 40, row: 100 };
const section = (date: string | null, ...ids: number[]): Section => ({
  date,
  justifs: ids.map((id) => ({ id }) as Justificatif),
});

describe('window of the list', () => {
  const sections = [section('a', 1, 2), section('b', 3), section('c', 4, 5, 6)];
  const drawn = (from: number, to: number) => {
    const { headings, rows } = listWindow(sections, heights, from, to);
    return [
      ...headings.map(({ date, top, height }) => `${date}@${top}-${top + height}`),
      ...rows.map(({ justif, top }) => `${justif.id}@${top}`),
    ];
  };

  it('draws what lies between two heights, at its place in the whole list', () => {
    expect(totalHeight(sections, heights)).toBe(720);
    expect(drawn(0, 150)).toEqual(['a@0-240', '1@40', '2@140']);
    // Row 1 ends at 140, above 200, so it is left out. Row 4 starts at 420, just before 430, so it
    // is drawn although only 10 pixels of it lie inside.
    expect(drawn(200, 430)).toEqual(['a@0-240', 'b@240-380', 'c@380-720', '2@140', '3@280', '4@420']);
    expect(drawn(630, 2000)).toEqual(['c@380-720', '6@620']);
  });

  it('numbers the rows through the whole list', () => {
    // Sections a and b end above 430, yet their three receipts still count towards the index.
    expect(listWindow(sections, heights, 430, 800).rows.map(({ index }) => index)).toEqual([3, 4, 5]);
  });

  it('leaves no room for a heading where there is none', () => {
    // A null date takes no height, so the first row starts at 0 instead of 40.
    const { headings, rows } = listWindow([section(null, 1, 2)], heights, 0, 500);
    expect([headings.length, ...rows.map(({ top }) => top)]).toEqual([0, 0, 100]);
  });
});
