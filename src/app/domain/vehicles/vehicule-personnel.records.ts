import type { FieldConfig } from '@app/core/forms/field-config';
import type { CodeLibelle, Personne } from '@app/core/records';
import type { TypeCarburant } from './vehicles.records';

export enum GenreVehicule {
  Indefinit = 0,
  Voiture = 1,
  Moto = 2,
  Autres = 3,
}

/** Where the type of a vehicle was approved. */
export enum TypeReception {
  Aucune = 0,
  Nationale = 1,
  Communautaire = 2,
}

/** A registration document in the document store. */
export interface CertificatImmatriculation {
  idDocGed: number;
  token: string;
  fileName: string;
}

export interface ListeVehiculesPersonnels {
  vehicules: VehiculePersonnelResume[];
  /** The largest number that the user may have. */
  max: number;
}

/** A private vehicle as the list gives it. */
export interface VehiculePersonnelResume {
  id: number;
  numPlaque: string;
  marque: string;
  typeVehicule: string;
  typeCarburantLibelle: string;
  puissanceFiscale: string | number;
  dateCirculation?: string | null;
  dateSortie: string | null;
  autresPersonnes: Pick<Personne, 'nom' | 'prenom'>[];
  certificatImmatriculation: CertificatImmatriculation | null;
  certificatImmatriculationField?: { isSupprimable: boolean } | null;
}

/** An item of a choice, whose number is that of an enumeration. */
export type Choix<T extends number = number> = CodeLibelle & { id: T };

/** The hint stands in a control that is empty. */
type Champ<T> = FieldConfig<T> & { legendeField?: string | null };

/** The form of a private vehicle. */
export interface SaisieVehiculePersonnel {
  numPlaqueField: Champ<string>;
  dateCirculationField: Champ<string | null>;
  marqueField: Champ<string>;
  typeField: Champ<string>;
  genreField: Champ<Choix<GenreVehicule> | null>;
  cylindreeField: Champ<number | string | null>;
  typeCarburantField: Champ<Choix<TypeCarburant> | null>;
  puissanceFiscaleField: Champ<Choix | null>;
  puissanceFiscaleMotoField: Champ<Choix | null>;
  /** A text once the user has typed it. */
  tauxCo2Field?: Champ<number | string | null>;
  typeReceptionField: Champ<Choix<TypeReception> | null>;
  /** Who else drives it. */
  affPersonnesField: Champ<Personne[]>;
  pasTauxCO2RenseigneField: Champ<boolean>;
  bInmOuUtilFranceField: Champ<boolean>;
  assureVoyageField: Champ<boolean>;
  dateSortieField: Champ<string | null>;
  certificatImmatriculationField: Champ<CertificatImmatriculation | null>;
}

/** A private vehicle as it is saved. */
export interface VehiculePersonnel {
  /** 0 for a new one. */
  id: number;
  bInmOuUtilFrance: boolean;
  cylindree: number | string;
  dateCirculation: string | null;
  dateSortie: string | null;
  genre: GenreVehicule;
  marque: string;
  numPlaque: string;
  pasTauxCO2Renseigne: boolean;
  /** 0 for none, as that of a motorbike. */
  puissanceFiscale: number;
  puissanceFiscaleMoto: number;
  /** -1 for none. */
  tauxCo2: number;
  type: string;
  typeCarburant: TypeCarburant;
  typeReception: TypeReception;
  assureVoyage: boolean;
  affPersonnes: Personne[];
  fichierCertificatImmatriculation: { fileName: string | null; data: null; deleted: false };
}
