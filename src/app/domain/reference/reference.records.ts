import type { CodeLibelle, GeoPoint, Personne } from '@app/core/records';

/** Kind of a proposed address. */
export enum TypeAdresse {
  Perso = 1,
  Pro = 2,
  Etablissement = 3,
  Societe = 4,
  Autre = 5,
  Favoris = 6,
}

/** What an expense is for: a meal, a hotel, fuel ... */
export interface Nature extends CodeLibelle {
  id: number;
  /** Classes of an icon font. */
  icone?: string | null;
}

/** How the amount of an expense follows from its count. */
export enum TypeNature {
  Indefinit = 0,
  UnitaireParNombre = 1,
  TotalParNombre = 2,
  Fixe = 3,
  Nombre = 4,
}

/** The natures to which the reading of receipts assigns the same group. */
export interface GroupeNatureOcr {
  code: string;
  libelle: string;
  icone?: string | null;
  natures: Nature[];
}

export interface Vehicule {
  id: number;
  numPlaque: string;
}

/** A trip that a note can be linked to. */
export interface VoyageNote {
  id: number;
  libelleAff: string;
  isDateMissionMatch?: boolean;
}

export interface TrajetType {
  id: number;
  libelle: string;
}

/** A value that a field of the company's own may take. */
export interface ValeurZu {
  value: string | null;
  libelleBase: string | null;
}

export interface Ville extends CodeLibelle {
  id: number;
  nom?: string | null;
  codePays?: string | null;
  codeAdmin?: string | null;
  fullName?: string | null;
  /** Code of three letters. */
  trigramme?: string | null;
}

/** A place that the search proposes; its address is asked for once it is chosen. */
export interface Lieu {
  id: string;
  libelle: string;
}

export interface Adresse {
  id?: string | null;
  /** Set in place of the address on a place that the search proposes. */
  libelle?: string;
  formattedAddress?: string;
  adresseLine?: string;
  codePostal?: string | null;
  commune?: string | null;
  pays?: string;
  geoPoint?: GeoPoint | null;
  type?: TypeAdresse;
  idVM?: string | null;
  airport?: unknown;
  trainSation?: unknown;
  idFavoris?: number | null;
  isFavoris?: boolean;
}

export interface AdressesUtilisateur {
  favorites: Adresse[] | null;
  last10From: Adresse[] | null;
  last10To: Adresse[] | null;
}

export interface AdresseFavorite {
  id: number;
  ligneAdresse?: string;
  codePostal?: string | null;
  ville?: string | null;
  pays?: string;
  idAdresseVM?: string | null;
  idPers: number;
  coordGPS?: GeoPoint | null;
  libelleGMAPS: string;
}

/** What the lists of notes to control can be narrowed to. */
export interface FiltresControle {
  typesNote: CodeLibelle[];
  services: CodeLibelle[];
  personnes: Personne[];
  dossiers: CodeLibelle[];
}

type Named<T> = T & { fullName: string };

export interface FiltresHistoriqueControle {
  typesNote: Named<CodeLibelle>[];
  services: Named<CodeLibelle>[];
  personnes: Named<Personne>[];
  dossiers: Named<CodeLibelle>[];
  etablissements: Named<CodeLibelle>[];
  societes: Named<CodeLibelle>[];
}
