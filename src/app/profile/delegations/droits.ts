import type { CaseDroit, GroupeDroits, SauvegardeDelegation } from '@app/domain/people/delegation.records';

type DroitsDonnes = SauvegardeDelegation['droitsDonnes'];

/** The groups after a tap on one of their rights, or on its option. An option goes with its right. */
export const withDroit = (
  groupes: GroupeDroits[],
  droit: CaseDroit,
  change: Partial<CaseDroit['value']>,
): GroupeDroits[] => {
  const value = { ...droit.value, ...change };
  const changed = droit.hasEnfant
    ? { ...droit, value: { ...value, enfant: value.parent && value.enfant }, enfantVisible: value.parent }
    : { ...droit, value };
  return groupes.map((groupe) => ({
    ...groupe,
    checkBoxes: groupe.checkBoxes.map((each) => (each === droit ? changed : each)),
  }));
};

/** The rights as they are saved, by their place. The back-end takes no third right of the third group. */
export function droitsDonnes(groupes: GroupeDroits[]): DroitsDonnes {
  const droit = (groupe: number, place: number) => groupes[groupe]?.checkBoxes[place]?.value;
  const given = (groupe: number, places: number[]) =>
    places.map((place) => ({ parent: droit(groupe, place)?.parent ?? false }));
  const profil = droit(3, 0);
  return [
    given(0, [0, 1, 2]),
    given(1, [0, 1]),
    [...given(2, [0, 1]), { parent: false }],
    [{ parent: profil?.parent ?? false, enfant: profil?.enfant ?? false }],
  ];
}

export const hasDroit = (droits: DroitsDonnes): boolean => droits.flat().some(({ parent }) => parent);
