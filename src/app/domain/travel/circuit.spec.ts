/*
 * Checks who is named on a step of an approval circuit and how many days that step has waited. The
 * builder `step` fills in a plain awaited step, so that each case spells out only what matters to
 * it. Names run through a table that also holds `hasActeur` to the result of `acteurs`. Waiting
 * days are checked twice, because travellers and approvers count from different steps.
 */
import { acteurs, hasActeur, joursEnAttente } from './circuit';
import { EtatEtapeVoyage, type EtapeVisu } from './workflow.records';

const step = (etape: Partial<EtapeVisu>): EtapeVisu => ({
  etat: EtatEtapeVoyage.EnCoursDeTraitement,
  numEtape: 1,
  isMultiProcess: false,
  typeForcage: 0,
  ...etape,
});
const ann = { id: 1, nom: 'Ash', prenom: 'Ann' };
const bob = { id: 2, nom: 'Bay', prenom: 'Bob' };
const nobody = { id: 0, nom: null, prenom: null };
/**
 * The null label inside `groupeSignataire` marks a person, and only then can "Head" follow the
 * name. `group` has a label there, so its own label is not repeated as a function.
 */
const person = { isGroupeSignataire: false, libelle: 'Head', groupeSignataire: { libelle: null }, signataire: ann };
const group = { isGroupeSignataire: true, libelle: 'Managers', groupeSignataire: { libelle: 'Managers' } };
const etat = EtatEtapeVoyage.Validee;

it.each<[string, Partial<EtapeVisu>, string[]]>([
  ['the request', { etat, numEtape: 0, signataire: null, userAction: ann, userLog: ann }, ['Ash Ann']],
  ['a person who is awaited', { signataire: person, userAction: null }, ['Ash Ann', 'Head']],
  ['one of several who are awaited', { signataire: person, isMultiProcess: true }, ['Ash Ann']],
  ['a person who decided', { etat, signataire: person, userAction: ann, userLog: ann }, ['Ash Ann']],
  ['his delegate', { etat, signataire: person, userAction: ann, userLog: bob }, ['Bay Bob', 'pour Ash Ann']],
  ['a group that is awaited', { signataire: group, userAction: null, userLog: null }, ['Managers']],
  ['the same with empty persons', { signataire: group, userAction: nobody, userLog: nobody }, ['Managers']],
  ['a member who decided', { etat, signataire: group, userAction: ann, userLog: ann }, ['Managers', 'par Ash Ann']],
  [
    'the delegate of a member',
    { etat, signataire: group, userAction: ann, userLog: bob },
    ['Managers', 'par Bay Bob', 'pour Ash Ann'],
  ],
  ['nobody', { signataire: null, userAction: nobody }, []],
])('names %s', (_, etape, lines) => {
  const named = acteurs(step(etape));
  expect(named.map(({ prefix, text }) => (prefix ? `${prefix} ${text}` : text))).toEqual(lines);
  // `hasActeur` works without building the lines, so this keeps the two in agreement, down to the
  // last case, where both find nobody.
  expect(hasActeur(step(etape))).toBe(lines.length > 0);
});

it('counts the days since the last decision of the main line', () => {
  const ago = (hours: number) => new Date(Date.now() - hours * 3_600_000).toISOString();
  const etapes = [
    step({ numEtape: 0, dateAction: ago(24 * 9) }),
    step({ dateAction: ago(47) }),
    step({ isMultiProcess: true, dateAction: ago(1) }),
    step({ isMultiProcess: true }),
  ];
  // The first step has none before it. The third counts 47 hours, cut to 1 whole day. The fourth
  // skips the parallel step of an hour ago and counts from the same 47 hours.
  expect(etapes.map((_, i) => joursEnAttente(etapes, i))).toEqual([undefined, 9, 1, 1]);
  expect(joursEnAttente([step({}), step({})], 1)).toBeUndefined();
});

it('counts them for an approver since the decision right before alone, by the clock of the back-end', () => {
  // Without an offset, as the back-end sends it.
  const ago = (hours: number) => new Date(Date.now() - hours * 3_600_000).toISOString().slice(0, 19);
  const etapes = [
    step({ numEtape: 0, dateAction: ago(73) }),
    step({}),
    step({}),
    step({ isMultiProcess: true, dateAction: ago(49) }),
    step({}),
  ];
  // Only the second step gets a number: 73 hours make 3 whole days. The next two follow undated
  // steps, and the last follows a parallel one, whose 49 hours are ignored.
  expect(etapes.map((_, i) => joursEnAttente(etapes, i, true))).toEqual([
    undefined,
    3,
    undefined,
    undefined,
    undefined,
  ]);
});

it('tells an approver what the others are', () => {
  const signataire = { ...person, signataire: { ...ann, libelle: '(Quality)' } };
  // The step is decided, so "Head" drops out and only the label on the inner person can show.
  const etape = step({ etat, signataire, userAction: ann, userLog: ann });
  expect(acteurs(etape, true)).toEqual([{ text: 'Ash Ann (Quality)' }]);
  expect(acteurs(etape)).toEqual([{ text: 'Ash Ann' }]);
});
