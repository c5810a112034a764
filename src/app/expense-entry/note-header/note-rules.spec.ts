/*
 * Checks the rules behind a note's header: how services or files share a note, which entries
 * outlive an answer of the back-end, and what is sent when the note is saved. Small builders make
 * notes out of plain items, and read turns a split into a short text, so that "2|2:70 1:30" means
 * item 2 in front, then the lines with their shares. The functions under test are called directly,
 * with no page, store or request. Each group starts from its own values, so the order of the tests
 * does not matter.
 */
import type { SaisieNote } from '@app/domain/notes/saisie-note.records';
import { keepEntries, withLevels } from './note-entries';
import { sauvegardeOf } from './sauvegarde-note';
import {
  addLine,
  asOnlyLine,
  changeLine,
  lineOf,
  linesOf,
  readShare,
  removeLine,
  settle,
  withoutLines,
} from './splits';

const item = (id: number) => ({ id, code: `C${id}`, libelle: `Item ${id}` });
const A = item(1);
const B = item(2);

/**
 * What a test may set on a field; header fills in the rest.
 */
interface Field {
  value?: unknown;
  isObligatoire?: boolean;
  isVisible?: boolean;
  eclatementType?: number;
  typeDisplay?: number;
}

const NAMES = ['typeNote', 'date', 'mission', 'service', 'dossier1', 'dossier2', 'dossier3', 'dossierSuppletif'];
/**
 * Builds a note whose fields are empty, visible and modifiable unless a test says otherwise. There
 * is no eclatementType by default, so a test that wants a shared note has to set one. The cast
 * hides missing fields from the compiler: a field that the tested code starts to read must be
 * added to the names here.
 */
const header = (fields: Partial<Record<keyof SaisieNote, Field>> = {}): SaisieNote =>
  Object.fromEntries(
    [...NAMES, 'descriptif', 'documentJoint'].map((name) => [
      `${name}Field`,
      {
        libelleField: name,
        value: null,
        isVisible: true,
        isModifiable: true,
        ...fields[`${name}Field` as keyof SaisieNote],
      },
    ]),
  ) as unknown as SaisieNote;

/** The shares as "id:percent", the field's own item in front. */
const read = (split: ReturnType<typeof addLine> | null) =>
  `${split?.id}|${linesOf(split)
    .map(({ id, affectation }) => `${id}:${affectation}`)
    .join(' ')}`;
/**
 * Builds a split from pairs of id and share. The id 0 makes a line without an item, and the first
 * line also supplies the field's own id, so at least one pair is needed.
 */
const shares = (...lines: [id: number, share: number][]) => {
  const eclatements = lines.map(([id, share]) => lineOf(id ? item(id) : { id: 0 }, share));
  return { ...eclatements[0]!, eclatements };
};

describe('shares of a note', () => {
  it('start with what the single field holds, all of it', () => {
    expect(read(addLine(withoutLines(A)))).toBe('1|1:100 0:0');
    expect(read(addLine(asOnlyLine(A)))).toBe('1|1:100 0:0');
    expect(read(addLine({ ...lineOf(A), eclatements: null }))).toBe('1|1:100 0:0');
    expect(read(addLine(null))).toBe('0|0:0 0:0');
  });

  it('name the first line wherever one stands for all', () => {
    // A change that brings no share keeps the old one: item 2 takes over the 60 of item 1. As the
    // first line changed, the field's own id follows it to 2; changing the second line leaves it
    // at 1.
    expect(read(changeLine(shares([1, 60], [0, 0]), 0, B))).toBe('2|2:60 0:0');
    expect(read(changeLine(shares([1, 60], [0, 0]), 1, B))).toBe('1|1:60 2:0');
    // With one line left, a file goes back to a plain field without lines, while a service keeps a
    // single line raised to 100. With two left, the shares stay as they were, here 70 and 10, and
    // are not made up to 100.
    expect(read(removeLine('dossier1Field', shares([2, 70], [1, 30]), 1))).toBe('2|');
    expect(read(removeLine('serviceField', shares([2, 70], [1, 30]), 1))).toBe('2|2:100');
    expect(read(removeLine('serviceField', shares([2, 70], [1, 20], [3, 10]), 1))).toBe('2|2:70 3:10');
  });

  it('are whole', () => expect([37.9, -5, 150].map(readShare)).toEqual([37, 0, 150]));

  // The total is checked where several lines remain: 59 and 40 make 99 and are refused, yet a lone
  // line with 50 passes. A mandatory field also refuses a line with the share 0, even if the total
  // is 100, and keeps that line so that the gap can be shown.
  it.each([
    ['drops what is empty', false, shares([1, 60], [0, 0], [2, 40]), '1|1:60 2:40', undefined],
    ['leaves a single one alone', false, shares([1, 50], [0, 50]), '1|1:50', undefined],
    ['puts the largest first', true, shares([1, 30], [2, 70]), '2|2:70 1:30', undefined],
    ['keeps the order of equals', true, shares([1, 30], [2, 40], [3, 30]), '2|2:40 1:30 3:30', undefined],
    ['refuses 99', true, shares([1, 59], [2, 40]), '1|1:59 2:40', 'erreurTotalAffectation'],
    ['refuses a gap', true, shares([1, 100], [2, 0]), '1|1:100 2:0', 'fieldMandatory'],
    ['refuses nothing at all', true, withoutLines({ id: 0 }), '0|', 'fieldMandatory'],
    ['takes a file without shares', true, withoutLines(A), '1|', undefined],
  ] as const)('in order for the save: %s', (_, isObligatoire, value, expected, problem) => {
    const settled = settle({ ...header().serviceField, isObligatoire, value });
    expect([read(settled.value), settled.problem]).toEqual([expected, problem]);
  });
});

describe('entries that wait for the save', () => {
  // The note as it was before the answer; an entry is recognised by its difference from this one.
  const before = header({
    typeNoteField: { value: A },
    descriptifField: { value: 'old' },
    documentJointField: { value: { fileName: 'a.pdf' } },
    dossier1Field: { value: withoutLines(A) },
  });
  // Replaces the values alone, as typing would, and keeps the flags of the fields.
  const enter = (values: Partial<Record<keyof SaisieNote, unknown>>) => ({
    ...before,
    ...Object.fromEntries(
      Object.entries(values).map(([name, value]) => [name, { ...before[name as keyof SaisieNote], value }]),
    ),
  });
  // Fields that the answer does not name come back as clones: equal in content, but not the same
  // objects. Comparing by reference would take them for news and lose the entries.
  const after = (entries: object, answer: Partial<Record<keyof SaisieNote, Field>>) =>
    keepEntries(before, enter(entries), {
      ...structuredClone(before),
      ...Object.fromEntries(
        Object.entries(answer).map(([name, field]) => [name, { ...before[name as keyof SaisieNote], ...field }]),
      ),
    });

  it('outlive an answer that has nothing new for them', () => {
    const note = after(
      { descriptifField: 'new', documentJointField: null, serviceField: asOnlyLine(B) },
      { descriptifField: { isObligatoire: true } },
    );
    expect(note.descriptifField).toMatchObject({ value: 'new', isObligatoire: true });
    // Null is an entry too: a document that was taken away must not come back with the answer.
    expect([note.documentJointField.value, note.serviceField.value?.id]).toEqual([null, 2]);
  });

  it('give way to another value', () => {
    // The answer says "other" where "old" stood before, so it has news for this field and wins
    // over "new".
    expect(after({ descriptifField: 'new' }, { descriptifField: { value: 'other' } }).descriptifField.value).toBe(
      'other',
    );
  });

  it('keep files together with the one above them', () => {
    // The second file was chosen below file 1. Once the answer puts file 2 above it, that choice
    // no longer fits and is dropped.
    const note = after({ dossier2Field: B }, { dossier1Field: { value: withoutLines(B) } });
    expect([note.dossier1Field.value?.id, note.dossier2Field.value]).toEqual([2, null]);
  });

  it('are none where the back-end was told at once, save that no type was chosen', () => {
    expect(after({ typeNoteField: B, dateField: '2024-03-05' }, {})).toMatchObject({
      typeNoteField: { value: A },
      dateField: { value: null },
    });
    // Clearing the type is the exception: null stays, although the answer still holds the old
    // type.
    expect(after({ typeNoteField: null }, {}).typeNoteField.value).toBeNull();
  });
});

describe('what is saved', () => {
  it('names each day as it is written, wherever the phone is', () => {
    // The last value is already 6 March in UTC, at 07:30, but the day as written counts.
    for (const value of ['2024-03-05', '2024-03-05T00:00:00Z', '2024-03-05T23:30:00-08:00']) {
      expect(sauvegardeOf(header({ dateField: { value } })).date).toBe('2024-03-05T00:00:00Z');
    }
    expect(sauvegardeOf(header()).date).toBeNull();
  });

  it('holds the lower files only below an upper one', () => {
    const files = (dossier1: unknown, dossier2: unknown) => {
      const sent = sauvegardeOf(
        header({ dossier1Field: { value: dossier1 }, dossier2Field: { value: dossier2 }, dossier3Field: { value: B } }),
      );
      return [sent.idDossier1, sent.idDossier2, sent.idDossier3];
    };
    // The third file is set in all three calls, so the zeros come from a gap above it.
    expect(files(withoutLines(A), A)).toEqual([1, 1, 2]);
    expect(files(withoutLines(A), null)).toEqual([1, 0, 0]);
    expect(files(null, A)).toEqual([0, 0, 0]);
  });

  it('shares the note only where its type does', () => {
    const value = shares([2, 70], [1, 30]);
    const whole = sauvegardeOf(header({ serviceField: { value }, dossier1Field: { value } }));
    // The value holds two lines, but without an eclatementType they are not sent.
    expect([whole.service.eclatements, whole.dossiersEclat]).toEqual([null, []]);

    const byService = sauvegardeOf(header({ serviceField: { value, eclatementType: 2 } }));
    expect(byService.service).toMatchObject({ id: 2, eclatements: value.eclatements });
    const alone = sauvegardeOf(
      header({ serviceField: { value: { ...lineOf(A), eclatements: [] }, eclatementType: 2 } }),
    );
    // An empty list of lines becomes one line with the whole share.
    expect(alone.service.eclatements).toEqual([lineOf(A, 100)]);
    const byFile = sauvegardeOf(header({ dossier1Field: { value, eclatementType: 2 } }));
    expect([byFile.idDossier1, byFile.dossiersEclat]).toEqual([2, value.eclatements]);
  });

  it('offers lower files unless they are kept away', () => {
    // Both fields arrive hidden; the one with typeDisplay 3 stays so.
    const note = withLevels(
      header({ dossier2Field: { isVisible: false }, dossier3Field: { isVisible: false, typeDisplay: 3 } }),
    );
    expect([note.dossier2Field.isVisible, note.dossier3Field.isVisible]).toEqual([true, false]);
  });
});
