/*
 * Turns a list of signatories held in memory into a picker entry, with an answer shaped like a
 * page from the server.
 */
import { of } from 'rxjs';
import { type Signataire, TypeSignataire } from '@app/domain/approval/workflow.records';
import { type PickerEntry, PickType } from './picker-entry';

const ICONS: Readonly<Record<TypeSignataire, string>> = {
  [TypeSignataire.Personne]: 'person',
  [TypeSignataire.Groupe]: 'people',
};

/** The candidates for a step of an approval, who are all there already. */
export const signataireEntry = (candidates: readonly Signataire[]): PickerEntry<Signataire> => ({
  type: PickType.Signataire,
  last: [],
  optional: false,
  filterFn: (term) => {
    // An empty term is contained in every label, so it keeps all candidates.
    const data = candidates.filter(({ libelle }) => libelle.toLowerCase().includes(term.toLowerCase()));
    // Everything found fits one page: 3 matches give 3 for both counts.
    return of({ data, pagination: { nbRecordsTotal: data.length, nombreLignes: data.length, numPage: 1 } });
  },
  formatterFn: ({ libelle }) => libelle,
  getIcon: ({ typeSignataire }) => ICONS[typeSignataire] ?? null,
});
