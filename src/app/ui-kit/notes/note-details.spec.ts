/*
 * Runs noteDetails on changed copies of a sample note with the real FormatService, and compares
 * the texts by label. The user's format settings have to be in the context before a text is
 * formatted, which beforeEach sees to. Dates are checked in French.
 */
import { TestBed } from '@angular/core/testing';
import { provideHttpClient } from '@angular/common/http';
import dayjs from 'dayjs';
import 'dayjs/locale/fr';
import { ContextService } from '@app/core/context/context.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TypeFormatCodeLibelle, type User } from '@app/core/session/user';
import { FormatService } from '@app/domain/format/format.service';
import type { Note } from '@app/domain/notes/notes.records';
import { SAMPLE_NOTE } from '@app/ui-kit/composants/sample-notes';
import { noteDetails } from './note-details';

const BOTH = TypeFormatCodeLibelle.CodeEtLibelle;

describe('details of a note', () => {
  // Keyed by label, so a row that was filtered out reads as undefined. Several values are joined
  // with a comma.
  const shown = (changes: Partial<Note>, forApprover = false) => {
    const details = noteDetails({ ...SAMPLE_NOTE, ...changes }, forApprover, TestBed.inject(FormatService));
    return new Map<TextKey, string>(details.map(({ label, values }) => [label, values.join(', ')]));
  };

  beforeEach(() => {
    // The dayjs locale is global: it gives the month its French name here, and is set back after
    // each test so that others do not inherit it.
    dayjs.locale('fr');
    TestBed.configureTestingModule({ providers: [provideHttpClient()] });
    const formatSettings = { serviceFormat: BOTH, dossierFormat: BOTH };
    TestBed.inject(ContextService).set({ user: { formatSettings } as User, devises: [] });
  });
  afterEach(() => dayjs.locale('en'));

  // The weeks follow ISO: 1 January 2021 is a Friday and still belongs to week 53 of 2020, while
  // 31 December 2024 already lies in week 1 of 2025. Type 0 gives an empty text, so its row is
  // dropped.
  it.each([
    { type: 1, date: '2026-03-01T00:00:00Z', text: '01/03/2026' },
    { type: 2, date: '2026-03-01T00:00:00Z', text: 'mars - 2026' },
    { type: 3, date: '2021-01-01T00:00:00Z', text: '53 - 2020' },
    { type: 3, date: '2024-12-31T00:00:00Z', text: '1 - 2025' },
    { type: 0, date: '2026-03-01T00:00:00Z', text: undefined },
  ])('shows the date $date as type $type asks', ({ type, date, text }) => {
    const dateZeph = shown({ typeAffichageDateSurNote: type, dateImputation: date }).get('dateZeph');
    // Weeks come with no-break spaces, which would not equal the plain ones in the table.
    expect(dateZeph?.replaceAll('\u00a0', ' ')).toBe(text);
  });

  it('shows shares only of a note that is split, and nothing that is not set', () => {
    expect(shown({}).get('serviceNote')).toBe('COM - Commercial (60%), MKT - Marketing (40%)');
    expect(shown({ serviceEclat: false }).get('serviceNote')).toBe('COM - Commercial');
    // An id of 0 stands for nothing chosen, just as null and an empty text do.
    const bare = shown({ serviceAnal: { id: 0 }, dossier1: { id: 0 }, labelVoyage: null, descriptif: '' });
    expect([...bare.keys()]).toEqual(['dateZeph', 'servicePersonne']);
  });

  it('shows the extra file to whom the company wants it shown', () => {
    const dossierSuppletif = { id: 7, code: 'X', libelle: 'Extra' };
    // Only the owner's flag is set, so the same note hides the file from an approver.
    const forOwner = { dossierSuppletif, affichageDossierSuppletifCollab: true };
    expect(shown(forOwner).get('dossierSuppletif')).toBe('X - Extra');
    expect(shown(forOwner, true).get('dossierSuppletif')).toBeUndefined();
    expect(shown({ dossierSuppletif, affichageDossierSuppletifControleur: true }, true).get('dossierSuppletif')).toBe(
      'X - Extra',
    );
  });
});
