import type { Justificatif } from '@app/core/documents/documents.records';
import { type Section, totalHeight, visibleSections } from './list-window';

const heights = { heading: 40, row: 100 };
const section = (date: string | null, ...ids: number[]): Section => ({
  date,
  justifs: ids.map((id) => ({ id }) as Justificatif),
});

describe('window of the list', () => {
  const sections = [section('a', 1, 2), section('b', 3), section('c', 4, 5, 6)];
  const drawn = (from: number, to: number) =>
    visibleSections(sections, heights, from, to).map(({ date, top, rows }) => ({
      date,
      top,
      rows: rows.map((row) => `${row.justif.id}@${top + row.top}`),
    }));

  it('draws what lies between two heights, at its place in the whole list', () => {
    expect(totalHeight(sections, heights)).toBe(720);
    expect(drawn(0, 150)).toEqual([{ date: 'a', top: 0, rows: ['1@40', '2@140'] }]);
    expect(drawn(200, 430)).toEqual([
      { date: 'a', top: 0, rows: ['2@140'] },
      { date: 'b', top: 240, rows: ['3@280'] },
      { date: 'c', top: 380, rows: ['4@420'] },
    ]);
    expect(drawn(630, 2000)).toEqual([{ date: 'c', top: 380, rows: ['6@620'] }]);
  });

  it('leaves no room for a heading where there is none', () => {
    const [flat] = visibleSections([section(null, 1, 2)], heights, 0, 500);
    expect(flat?.rows.map(({ top }) => top)).toEqual([0, 100]);
  });
});
