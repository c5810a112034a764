/*
 * Renders the real row component with small variations of one note and reads the text it draws.
 * The drawn() helper builds a fresh test module and returns the parts of the row that the tests
 * compare. A test that draws twice has to reset the module in between.
 */
import { provideHttpClient } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@app/core/texts/translate.service';
import { EtatNote, type NoteResume } from '@app/domain/notes/notes.records';
import { NoteRowComponent } from './note-row.component';

/**
 * The three dates differ, so a test can tell which of them was drawn. There is an objectif but
 * idMission is 0, and a depasLimites but no alert: neither may show up.
 */
const NOTE: NoteResume = {
  idNote: 1,
  etat: EtatNote.EnSaisie,
  numeroPiece: 42,
  aff: 'Standard',
  mtNote: 10,
  hasAlert: false,
  depasLimites: 2,
  dateImputation: '2026-03-01T00:00:00Z',
  typeAffichageDateSurNote: 1,
  affichageDossierSuppletifCollab: false,
  idMission: 0,
  objectif: 'Fair',
  dateCtrl: '2026-04-02T00:00:00Z',
  datePaiementTraite: '2026-05-03T00:00:00Z',
  mtAPayer: 10,
};

describe('row of a note', () => {
  // The changes are laid over NOTE, so a test names just what matters to it.
  const drawn = async (changes: Partial<NoteResume>) => {
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        { provide: TranslateService, useValue: { translate: (...texts: string[]) => texts.join(' ') } },
      ],
    });
    const fixture = TestBed.createComponent(NoteRowComponent);
    fixture.componentRef.setInput('note', { ...NOTE, ...changes });
    await fixture.whenStable();
    const row = fixture.nativeElement as HTMLElement;
    // Gives undefined when the element is absent and an empty string when it is there but empty.
    // Non-breaking spaces become plain ones, so that the expected texts can be typed normally.
    const text = (selector: string) => row.querySelector(selector)?.textContent?.replaceAll('\u00a0', ' ').trim();
    return { row, title: text('.title'), dates: text('.muted'), chips: text('.chips') };
  };

  it('names the note, with a single dash when it has no label', async () => {
    expect((await drawn({})).title).toBe('42 - Standard');
    // TestBed refuses to be configured again once a component has been created, which drawn() does
    // each time.
    TestBed.resetTestingModule();
    expect((await drawn({ aff: '-' })).title).toBe('42 -');
  });

  // Under control no decision date appears, although the note carries one. A paid note with 0 to
  // pay shows the control date, April 2, and with 10 to pay the payment date, May 3.
  it.each([
    { etat: EtatNote.AuControle, mtAPayer: 10, shown: undefined },
    { etat: EtatNote.RefuseControle, mtAPayer: 10, shown: '04/02/2026' },
    { etat: EtatNote.Payee, mtAPayer: 0, shown: '04/02/2026' },
    { etat: EtatNote.Payee, mtAPayer: 10, shown: '05/03/2026' },
  ])('tells in state $etat with $mtAPayer to pay when it was decided: $shown', async ({ shown, ...changes }) => {
    const { dates } = await drawn(changes);
    // Without a decision the comparison is exact, so an extra date beside the imputation date
    // would fail.
    if (shown) expect(dates).toContain(shown);
    else expect(dates).toBe('03/01/2026');
  });

  it('marks only what is alarming, and shows the trip only when there is one', async () => {
    const { chips, row } = await drawn({});
    // Undefined means that the block of chips is not drawn at all, not merely empty.
    expect([chips, row.querySelector('.amount ion-icon')]).toEqual([undefined, null]);
    TestBed.resetTestingModule();
    const alarming = await drawn({ hasAlert: true, idMission: 5 });
    expect(alarming.chips).toBe('Fair');
    expect(alarming.row.querySelector('.amount ion-icon')).toMatchObject({ color: 'danger' });
  });
});
