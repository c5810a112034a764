/*
 * Tests the arithmetic of deductions with small contexts made by noteWith(). The helpers tick and
 * type call the rules on an advance picked by its position and return a new context, so a sequence
 * of user actions is written as nested calls. The expectations read deductions in the currency of
 * the advance, and totals in that of the note.
 */
import type { ImputationAvance, ImputationAvancesContext } from '@app/domain/approval/imputation.records';
import { choose, dueOf, enter, shownAmount } from './deduction-rules';

/** A note with some advances, each given as what it has left and its rate. */
function noteWith(due: number, ...advances: [left: number, rate?: number][]): ImputationAvancesContext {
  // The id equals the position in the list, which lets tick and type use one number for both.
  // Without a rate, one unit of the advance is one unit of the note.
  const avances = advances.map(([left, cours = 1], id) => ({
    id,
    cours,
    montantDispo: left,
    montantRestant: left,
    montantImputAv: 0,
    montantImputLoc: 0,
  }));
  // The cast is needed because the advances carry just the fields that the rules read. Typed
  // amounts are counted down from montantNet and ticked ones from montantAPayer, so both have to
  // start at the same sum.
  return {
    avances: avances as unknown as ImputationAvance[],
    droitUtilisateurSurAvancesGlobales: 2,
    montantNote: due,
    montantNet: due,
    montantAvances: 0,
    montantAPayer: due,
    codeDeviseNote: 'EUR',
  };
}

/**
 * Takes the advance out of the context it is given, so that a second tick works with the amounts
 * the first one left.
 */
const tick = (context: ImputationAvancesContext, id: number, isChosen = true) =>
  choose(context, context.avances[id]!, isChosen);
const type = (context: ImputationAvancesContext, id: number, amount: number, inNoteCurrency = true) =>
  enter(context, context.avances[id]!, amount, inNoteCurrency);
const deducted = ({ avances }: ImputationAvancesContext) => avances.map(({ montantImputAv }) => montantImputAv);

describe('advances that are chosen', () => {
  it('pay what is due in the order in which they are ticked, and get it back', () => {
    // Of 150 due, the first advance pays its 100 and the second the remaining 50, which leaves it
    // 50 of its own.
    const both = tick(tick(noteWith(150, [100], [100], [100]), 0), 1);
    expect([deducted(both), dueOf(both), both.avances[1]?.montantRestant]).toEqual([[100, 50, 0], 0, 50]);
    // Unticking the first gives back its 100 as due; the second stays at 50 and does not grow to
    // fill the gap.
    const second = tick(both, 0, false);
    expect([deducted(second), dueOf(second), second.montantAvances]).toEqual([[0, 50, 0], 100, 50]);
    expect(second.avances[0]?.montantRestant).toBe(100);
  });

  it('are counted in their own currency', () => {
    // 30 due at a rate of 2 are 60 in the advance's currency, and 100 - 60 leaves 40.
    const paid = tick(noteWith(30, [100, 2]), 0);
    expect(paid.avances[0]).toMatchObject({ montantImputAv: 60, montantImputLoc: 30, montantRestant: 40 });
  });

  it('leave nothing due where decimals leave a rest', () => {
    // In floating point, 24.8 - 22.4 - 2.4 is not exactly 0. The rest is far below 0.005 and is
    // dropped, so the third advance would find nothing to pay.
    const paid = tick(tick(noteWith(24.8, [22.4], [2.4], [50]), 0), 1);
    expect([dueOf(paid), paid.montantAPayer]).toEqual([0, 0]);
  });

  it('never grow by a note that its owner has to pay back', () => {
    // A negative amount counts as 0 due, so both ticking and typing take min(…, 0).
    const note = noteWith(-20, [100]);
    expect(deducted(tick(note, 0))).toEqual([0]);
    expect(deducted(type(note, 0, 50))).toEqual([0]);
  });
});

describe('an amount that is typed', () => {
  // Each row gives a name, the note, the typed amount, whether it is in the note's currency, and
  // the deduction expected in the advance's. Typing 20 at a rate of 2 takes 40; 80 would take 160
  // and stops at the 100 available; 300 stops at the 50 due times 2. NaN ends as 0 because it is
  // not greater than 0.
  it.each<[string, ImputationAvancesContext, number, boolean, number]>([
    ['in the currency of the note', noteWith(50, [100, 2]), 20, true, 40],
    ['beyond what the advance has', noteWith(50, [100, 2]), 80, true, 100],
    ['beyond what is due', noteWith(50, [500, 2]), 300, false, 100],
    ['with more decimals than the field has', noteWith(50, [100]), 10.006, false, 10.01],
    ['with half a hundredth', noteWith(50, [100]), 1.005, true, 1.01],
    ['below nothing', noteWith(50, [100]), -5, true, 0],
    ['that is none', noteWith(50, [100]), NaN, true, 0],
  ])('counts %s', (_, note, amount, inNoteCurrency, expected) => {
    expect(deducted(type(note, 0, amount, inNoteCurrency))).toEqual([expected]);
  });

  it('takes the place of the one before, beside what other advances pay', () => {
    // The first advance takes 60 of 100, so the 80 typed for the second is cut to 40.
    const note = type(type(noteWith(100, [80], [80]), 0, 60), 1, 80);
    expect(deducted(note)).toEqual([60, 40]);
    // The former 40 is given back before the 10 is taken, hence 60 + 10 = 70 paid and 30 due.
    const changed = type(note, 1, 10);
    expect([deducted(changed), changed.montantAvances, dueOf(changed)]).toEqual([[60, 10], 70, 30]);
  });

  it('shows in either currency', () => {
    // 10 in the advance's currency at a rate of 3 is 3.333… in the note's, shown as 3.33.
    const [avance] = type(noteWith(50, [100, 3]), 0, 10, false).avances;
    expect([shownAmount(avance!, false), shownAmount(avance!, true)]).toEqual([10, 3.33]);
  });
});
