import { TestBed } from '@angular/core/testing';
import dayjs from 'dayjs';
import { TranslateService } from '@app/core/texts/translate.service';
import { EtatEtapeWorkflow, type EtapeWorkflow, TypeSignataire } from '@app/domain/approval/workflow.records';
import { ApprovalHistoryComponent } from './approval-history.component';

const person = (id: number, nom: string) => ({ id, nom, prenom: 'A.', matricule: `${id}`, nomPrenomMatricule: nom });
/**
 * Here AUTOMATIC is a person with the id 2, the number that the component recognises as nobody;
 * the empty name shows that it is not used.
 */
const [HANNA, BRUNO, AUTOMATIC] = [person(14, 'Fontaine'), person(27, 'Leroy'), person(2, '')];
const { Groupe, Personne } = TypeSignataire;

const step = (members: Partial<EtapeWorkflow> = {}): EtapeWorkflow => ({
  numEtape: 1,
  etat: EtatEtapeWorkflow.PasCommence,
  signataire: { libelle: 'Expected', typeSignataire: Personne },
  ...members,
});
/**
 * Without a second argument the person acts in his own name. As undefined also triggers the
 * default, acted(undefined, undefined, Groupe) is a step that nobody has taken.
 */
const acted = (log: EtapeWorkflow['signataireLog'], action = log, typeSignataire = Personne) =>
  step({ signataire: { libelle: 'Expected', typeSignataire }, signataireLog: log, signataireAction: action });

/** The texts of each step, line by line. */
function shown(...etapes: EtapeWorkflow[]): string[][] {
  // Has to come before the component is created. The test module cannot be configured again after
  // that, so a test that calls this twice must reset it in between.
  TestBed.configureTestingModule({
    providers: [
      {
        provide: TranslateService,
        useValue: { translate: (key: string, ...args: unknown[]) => [key, ...args].join(' ') },
      },
    ],
  });
  const fixture = TestBed.createComponent(ApprovalHistoryComponent);
  // The input is required: reading it during the first detectChanges would throw if it were not
  // set by then.
  fixture.componentRef.setInput('etapes', etapes);
  fixture.detectChanges();
  const host = fixture.nativeElement as HTMLElement;
  return [...host.querySelectorAll('qel-circuit-row')].map((row) =>
    [...row.querySelectorAll('.texts > *')].map((line) => line.textContent.trim()).filter(Boolean),
  );
}

describe('the history of an approval', () => {
  it.each<[string, EtapeWorkflow, string[]]>([
    ['waits for its signatory', step(), ['Expected']],
    ['was taken by its signatory', acted(HANNA), ['Expected']],
    ['was taken for its signatory', acted(HANNA, BRUNO), ['Fontaine A.', 'pour Expected']],
    ['was taken by nobody', acted(AUTOMATIC), ['autoValidation', 'pour Expected']],
    ['waits for a group', acted(undefined, undefined, Groupe), ['Expected']],
    ['was taken by a member of its group', acted(HANNA, HANNA, Groupe), ['Expected', 'par Fontaine A.']],
    [
      'was taken for a member of its group',
      acted(HANNA, BRUNO, Groupe),
      ['Expected', 'par Fontaine A.', 'pour Leroy A.'],
    ],
    ['was taken by nobody in a group', acted(AUTOMATIC, AUTOMATIC, Groupe), ['autoValidation', 'pour Expected']],
  ])('names who is behind a step that %s', (_, etape, expected) => {
    // The first line is the heading of a step that is not the submission; the names follow in the
    // order of actorsOf.
    expect(shown(etape)).toEqual([['traiteePar', ...expected]]);
  });

  it.each([
    [HANNA, HANNA, ['par Fontaine A. (14)']],
    [HANNA, BRUNO, ['par Fontaine A. (14)', 'pour Leroy A.']],
    [AUTOMATIC, AUTOMATIC, ['par autoValidation']],
  ])('names who submitted, and for whom', (log, action, expected) => {
    // Number 0 makes it the submission, with another heading. The number 14 stands behind the one
    // who handed in, not behind the one it was done for, and "autoValidation" gets none.
    const submission = step({ numEtape: 0, signataireLog: log, signataireAction: action });
    expect(shown(submission)).toEqual([['remiseAuCtrlMinuscules', ...expected]]);
  });

  it.each([
    [47, 'etapeEnAttenteWkfJour 1'],
    [49, 'etapeEnAttenteWkfXJours 2'],
  ])('counts the waiting from the step before: %d hours', (hours, expected) => {
    // Both values lie an hour away from 48, so the time the test takes cannot tip the count: 47
    // hours are still one full day, 49 are two.
    const before = step({ dateAction: dayjs().subtract(hours, 'hour').toISOString() });
    const current = step({ etat: EtatEtapeWorkflow.EnCours });
    expect(shown(before, current).at(-1)?.at(-1)).toBe(expected);
    TestBed.resetTestingModule();
    // Neither step shows a waiting time although both are in progress: the first has no step
    // before it, and the one before the second has no date.
    expect(shown(current, current).flat().join()).not.toContain('Attente');
  });

  it('dates in UTC', () => {
    // Half an hour before midnight, so a conversion to a time zone east of UTC would show March 6.
    expect(shown(step({ dateAction: '2026-03-05T23:30:00Z' })).flat()).toContain('March 5, 2026 11:30 PM');
  });
});
