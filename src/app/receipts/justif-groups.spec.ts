/*
 * Checks the pure functions that put receipts into days and sort them. Most tests chain addJustif
 * calls, each starting from the groups that the one before returned, and compare short outlines
 * such as "2026-03-07: ? 2 1". The stamp passed to addJustif links a result to its placeholder, so
 * the tests vary stamps and storage dates independently.
 */
import type { Justificatif } from '@app/domain/receipts/documents.records';
import { type GroupeJustifs, addJustif, removeWhere } from './justif-groups';
import { placeholder } from './justif-reading';
import { sortCalculation, sortCalculationByDate } from './justif-sort';

/**
 * Built on a placeholder, but the other ocrId makes isPlaceholder false, so it counts as a receipt
 * that has been read.
 */
const stored = (gedDocId: number, dateStockage: string): Justificatif => ({
  ...placeholder(dateStockage, ''),
  gedDocId,
  ocrId: 'read',
  mimeType: 'image/jpeg',
});

/** Days with the numbers of their receipts, placeholders by a question mark. */
const outline = (groups: GroupeJustifs[]) =>
  groups.map(({ date, justifs }) => `${date.slice(0, 10)}: ${justifs.map((j) => j.gedDocId || '?').join(' ')}`);

describe('receipts by day', () => {
  // In Los Angeles, where these are still the seventh of March.
  const [lastNight, later] = ['2026-03-08T07:59:30.000Z', '2026-03-08T07:59:31.000Z'] as const;
  // Shared by all tests without a reset, since addJustif returns new groups and leaves these
  // untouched.
  const days: GroupeJustifs[] = [{ date: '2026-03-07T00:00:00', justifs: [stored(1, '2026-03-07T10:00:00')] }];
  let waiting: GroupeJustifs[];

  beforeEach(() => {
    // Must come before addJustif, which turns the stamp into a local day: 07:59:30 UTC on the
    // eighth is 23:59:30 on the seventh here.
    vi.stubEnv('TZ', 'America/Los_Angeles');
    waiting = addJustif(days, placeholder(lastNight, 'photo'), lastNight);
  });
  afterEach(() => vi.unstubAllEnvs());

  it('shows a photo first in its day, and each result in the place of its own photo', () => {
    const two = addJustif(waiting, placeholder(later, 'other'), later);
    expect(outline(two)).toEqual(['2026-03-07: ? ? 1']);
    // The older photo stands second, at index 1, because the later one was put in front of it;
    // receipt 2 takes that index.
    const read = addJustif(two, stored(2, '2026-03-07T23:59:40'), lastNight);
    expect(outline(read)).toEqual(['2026-03-07: ? 2 1']);
    expect(outline(addJustif(read, stored(3, '2026-03-07T23:59:41'), later))).toEqual(['2026-03-07: 3 2 1']);
  });

  it.each([
    ['the next day', '2026-03-08T00:59:40', ['2026-03-08: 2', '2026-03-07: 1']],
    ['the day of the photo', '2026-03-07T23:59:40', ['2026-03-07: 2 1']],
  ])('leaves no placeholder behind when the back-end stores it on %s', (_, dateStockage, expected) => {
    // For the next day no group matches, so a new one goes in front and the placeholder is
    // filtered out of the seventh.
    expect(outline(addJustif(waiting, stored(2, dateStockage), lastNight))).toEqual(expected);
  });

  it('keeps a photo on top where the store has begun the next day', () => {
    // The stamp 'none' matches no placeholder, so this is a plain insertion.
    const ahead = addJustif(days, stored(2, '2026-03-08T07:50:00'), 'none');
    expect(outline(addJustif(ahead, placeholder(lastNight, 'photo'), lastNight))).toEqual([
      '2026-03-08: ? 2',
      '2026-03-07: 1',
    ]);
  });

  it('drops the day that only the placeholder held', () => {
    const alone = addJustif([], placeholder(lastNight, 'photo'), lastNight);
    expect(outline(addJustif(alone, stored(2, '2026-03-08T00:10:00'), lastNight))).toEqual(['2026-03-08: 2']);
    // Without its only receipt the day goes too, rather than staying as an empty group.
    expect(removeWhere(alone, () => true)).toEqual([]);
  });

  it('shows a receipt once that a reload has already brought', () => {
    const reloaded = addJustif(days, stored(2, '2026-03-07T23:59:40'), 'none');
    // No placeholder is left to replace; the equal gedDocId makes the new copy take the place of
    // the old one.
    expect(outline(addJustif(reloaded, stored(2, '2026-03-07T23:59:40'), lastNight))).toEqual(['2026-03-07: 2 1']);
  });
});

describe('order of the receipts', () => {
  const justifs = [
    { ...stored(1, ''), ocrMontant: 20, ocrGroupeNature: 'REPAS', mimeType: 'application/pdf' },
    { ...stored(2, ''), ocrMontant: 5, ocrGroupeNature: '', mimeType: 'image/png' },
    placeholder('2026', 'photo'),
    { ...stored(3, ''), ocrMontant: 100, ocrGroupeNature: 'HOTEL', mimeType: 'image/jpeg' },
  ];

  // The placeholder has gedDocId 0 and leads in both directions. For "asc" the amounts run 100,
  // 20, 5, the natures HOTEL, REPAS, then the empty one, and the types png, jpeg, pdf.
  it.each([
    ['montant', 'asc', [0, 3, 1, 2]],
    ['montant', 'desc', [0, 2, 1, 3]],
    ['depense', 'asc', [0, 3, 1, 2]],
    ['depense', 'desc', [0, 2, 1, 3]],
    ['type', 'asc', [0, 2, 3, 1]],
    ['type', 'desc', [0, 1, 3, 2]],
  ] as const)('by %s, %s', (active, direction, expected) => {
    expect(sortCalculation(justifs, { active, direction }).map(({ gedDocId }) => gedDocId)).toEqual(expected);
  });

  it('puts the unreadable dates last, or first when turned over', () => {
    // Dates are compared as text, so year 0001 is simply the smallest and needs no case of its
    // own.
    const groups = ['0001-01-01T00:00:00Z', '2026-02-01', '2026-03-01'].map((date) => ({ date, justifs: [] }));
    const dates = (direction: 'asc' | 'desc') =>
      sortCalculationByDate(groups, { active: 'dateDuJustificatif', direction }).map(({ date }) => date.slice(0, 7));
    expect(dates('asc')).toEqual(['2026-03', '2026-02', '0001-01']);
    expect(dates('desc')).toEqual(['0001-01', '2026-02', '2026-03']);
  });
});
