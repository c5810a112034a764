/*
 * Runs the rules for a signatory who holds several steps over small circuits and compares the
 * numbers of the steps that each rule picks. Each row of marks goes through four rules, so the
 * places where they disagree stand side by side. The last table covers choosing a signatory among
 * candidates.
 */
import { type EtapeASigner, type Signataire, TypeSignataire } from './workflow.records';
import { evident, isDropped, isDroppedFromAdvance, isDroppedOnOnePage, isRepeated, preferred } from './circuit-rules';

const candidate = (id: number, principal = false): Signataire => ({
  id,
  libelle: id ? `Person ${id}` : '',
  typeSignataire: TypeSignataire.Personne,
  principal,
});

/** One signatory for three steps, of which those marked "yes" may be dropped. */
const circuit = (marks: string, signatories = [7, 7, 7]): EtapeASigner[] =>
  marks.split(' ').map((mark, i) => ({
    numero: i + 1,
    signataire: candidate(signatories[i]!),
    isModifiable: true,
    supDblSign: mark === 'yes',
  }));

describe('one signatory for several steps', () => {
  const stepsWhere = (rule: typeof isDropped, etapes: EtapeASigner[]) =>
    etapes.filter((etape) => rule(etape, etapes)).map(({ numero }) => numero);

  // Step 1 of "yes yes no" shows the difference: isDropped looks only at the first other step, 2,
  // which is droppable too and comes later, so step 1 stays. isDroppedFromAdvance looks on, finds
  // that step 3 stays, and drops step 1.
  it.each([
    { marks: 'yes yes yes', dropped: [2, 3], fromAdvance: [2, 3], repeated: [], onOnePage: [2, 3] },
    { marks: 'no yes yes', dropped: [2, 3], fromAdvance: [2, 3], repeated: [], onOnePage: [2, 3] },
    { marks: 'yes yes no', dropped: [2], fromAdvance: [1, 2], repeated: [], onOnePage: [2] },
    { marks: 'no no yes', dropped: [3], fromAdvance: [3], repeated: [1, 2], onOnePage: [3] },
  ])('$marks', ({ marks, dropped, fromAdvance, repeated, onOnePage }) => {
    const etapes = circuit(marks);
    expect(stepsWhere(isDropped, etapes)).toEqual(dropped);
    expect(stepsWhere(isDroppedFromAdvance, etapes)).toEqual(fromAdvance);
    expect(stepsWhere(isRepeated, etapes)).toEqual(repeated);
    expect(stepsWhere(isDroppedOnOnePage, etapes)).toEqual(onOnePage);
  });

  it('is none where nobody signs yet', () => {
    // Id 0 is falsy and gets an empty label, so three equal ids do not count as one signatory.
    const etapes = circuit('no yes no', [0, 0, 0]);
    expect([...stepsWhere(isDropped, etapes), ...stepsWhere(isRepeated, etapes)]).toEqual([]);
  });
});

// Two principals are as good as none, since preferred needs exactly one.
it.each([
  { of: [candidate(1), candidate(2, true), candidate(3)], main: 2, only: 2 },
  { of: [candidate(1, true), candidate(2, true), candidate(3)], main: undefined, only: undefined },
  { of: [candidate(1)], main: undefined, only: 1 },
  { of: [], main: undefined, only: undefined },
])('names a signatory only where the choice is evident', ({ of, main, only }) => {
  expect([preferred(of)?.id, evident(of)?.id]).toEqual([main, only]);
});
