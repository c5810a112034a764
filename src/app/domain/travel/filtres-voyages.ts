import type { Tri } from '@app/core/http/envelopes';
import type { CodeLibelle, Personne } from '@app/core/records';
import type { SortState } from '@app/core/sort-state';
import type { FiltreVoyagesControle } from './tcvs.service';

/** What an approver narrows his trips to, as the phone keeps it. */
export interface FiltresVoyagesControle {
  numeroVoyage: string;
  voyageur: Personne | null;
  typeVoyage: CodeLibelle | null;
  groupeSignataire: CodeLibelle | null;
  dossier: CodeLibelle | null;
}

export const NO_FILTER: FiltresVoyagesControle = {
  numeroVoyage: '',
  voyageur: null,
  typeVoyage: null,
  groupeSignataire: null,
  dossier: null,
};

export const countOf = (filtres: FiltresVoyagesControle | null): number =>
  Object.values(filtres ?? {}).filter((value) => !!value).length;

/** The sort buttons call "asc" what puts the largest first: the other way round than the back-end. */
const turned = (direction: string) => (direction === 'asc' ? 'desc' : 'asc');

export const triOf = ({ active, direction }: SortState): Tri => ({ champ: active, sens: turned(direction) });
export const sortOf = ({ champ, sens }: Tri): SortState => ({ active: String(champ), direction: turned(String(sens)) });

/** Filters that were never set are left out. */
export function requestOf(sort: SortState, filtres: FiltresVoyagesControle | null): FiltreVoyagesControle {
  const ids = (item: { id?: number } | null) => (item?.id === undefined ? [] : [item.id]);
  return {
    tri: triOf(sort),
    ...(filtres && {
      numeroVoyage: filtres.numeroVoyage,
      personnes: ids(filtres.voyageur),
      missionTypes: ids(filtres.typeVoyage),
      groupSign: ids(filtres.groupeSignataire),
      dossiers: ids(filtres.dossier),
    }),
  };
}
