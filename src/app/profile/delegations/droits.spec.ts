/*
 * Checks how the boxes of the delegation form become the rights that are saved, and how a tap
 * changes a box. The helpers droit and form build the groups; rights are found by their place, so
 * the order of the lists matters.
 */
import type { CaseDroit, GroupeDroits } from '@app/domain/people/delegation.records';
import { droitsDonnes, hasDroit, withDroit } from './droits';

/**
 * Giving enfant at all, even as false, makes a box with an option; leaving it out makes one
 * without.
 */
const droit = (parent: boolean, enfant?: boolean): CaseDroit => ({
  libelleField: '',
  value: { parent, enfant: !!enfant },
  hasEnfant: enfant !== undefined,
  enfantVisible: enfant !== undefined && parent,
});

const form = (...groupes: CaseDroit[][]): GroupeDroits[] => groupes.map((checkBoxes) => ({ libelle: '', checkBoxes }));

const none = [droit(false), droit(false), droit(false)];

it('saves the rights by their place, and the option of the last one alone', () => {
  const groupes = form(
    [droit(true, true), droit(false), droit(true)],
    [droit(false), droit(true)],
    [droit(true), droit(false), droit(true)],
    [droit(true, true)],
  );
  // The first box has its option ticked and the third group its third box, yet neither shows up
  // here.
  expect(droitsDonnes(groupes)).toEqual([
    [{ parent: true }, { parent: false }, { parent: true }],
    [{ parent: false }, { parent: true }],
    [{ parent: true }, { parent: false }, { parent: false }],
    [{ parent: true, enfant: true }],
  ]);
});

it('does not count a right that cannot be saved', () => {
  const lastOfThird = [droit(false), droit(false), droit(true)];
  expect(hasDroit(droitsDonnes(form(none, none, lastOfThird, none)))).toBe(false);
  expect(hasDroit(droitsDonnes(form(none, none, none, [droit(true, false)])))).toBe(true);
});

it('shows the option of a right that is given, and takes it away with the right', () => {
  let groupes = form([droit(false, false)]);
  // The box is read anew from groupes on each tap: withDroit finds it by identity and puts a new
  // object in its place.
  const tap = (change: Partial<CaseDroit['value']>) => {
    groupes = withDroit(groupes, groupes[0]!.checkBoxes[0]!, change);
    const { value, enfantVisible } = groupes[0]!.checkBoxes[0]!;
    return [value.parent, value.enfant, enfantVisible];
  };
  expect(tap({ parent: true })).toEqual([true, false, true]);
  expect(tap({ enfant: true })).toEqual([true, true, true]);
  expect(tap({ parent: false })).toEqual([false, false, false]);
  // The option comes back unticked, because taking the right away has cleared it.
  expect(tap({ parent: true })).toEqual([true, false, true]);
});
