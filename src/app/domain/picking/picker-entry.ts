import type { Observable } from 'rxjs';
import type { PagedResult } from '@app/core/http/envelopes';

/** Kind of item that a picker offers. */
export enum PickType {
  Devise = 0,
  Pays = 1,
  Lieu = 2,
  Service = 3,
  Dossier = 4,
  Dossier2 = 5,
  Dossier3 = 6,
  TypeNote = 7,
  Nature = 8,
  correspondanceCarteJustif = 9,
  correspondanceJustifCarte = 10,
  selectJustif = 11,
  Adresse = 12,
  Vehicule = 13,
  Signataire = 14,
  Zu = 15,
  Voyage = 16,
  TrajetsType = 17,
  DestinationPerdiem = 18,
  Langue = 19,
  TypeCarburant = 20,
  DelegationRemplacant = 21,
  Personne = 22,
  Adresse1 = 23,
  Ville = 24,
  PersoneVehicule = 25,
  VoyageAvance = 26,
  ModeReglement = 27,
  Libelle = 28,
  Voyageur = 29,
  TypeVoyage = 30,
  GroupeDeSignataires = 31,
  Etablissement = 32,
  Societe = 33,
  DossierSupp = 34,
  SignataireTravel = 35,
}

/** One list to choose from, as its opener describes it. */
export interface PickerEntry<T = unknown> {
  type: PickType;
  value?: unknown;
  last?: unknown[] | null;
  /** Offers to choose nothing, under this title. */
  optional?: boolean;
  optionalTitle?: string;
  allElementsTitle?: string;
  filterFn?: (term: string, page: number) => Observable<PagedResult<T>>;
  formatterFn?: (item: T) => string;
  /** A name of the toolkit's icons, or the classes of an icon font. */
  getIcon?: (item: T) => string | null;
  favorisFn?: () => Observable<{ data: T[] }>;
  idsToHide?: number[];
  idNote?: number;
  params?: { typeDossier: string; idDossier?: number };
}
