/** An item of the reference data: a country, a place, a service, a file code ... */
export interface CodeLibelle {
  id?: number;
  code?: string | null;
  libelle?: string | null;
  codeSoc?: string | null;
  isFavorite?: boolean;
}

export interface Devise {
  /** The back-end's own number of the currency. */
  id: number;
  code: string;
  libelle: string;
  nbDecimales: number;
  isFavorite: boolean;
}

/** An amount with its currency. */
export interface Montant {
  montant: number;
  devise: Pick<Devise, 'code'>;
}

/** An amount that comes without its currency is in the company's. */
export const MONTANT = { devise: { code: '' } } as const;

export interface Personne {
  id: number;
  nom?: string | null;
  prenom?: string | null;
  matricule?: string | null;
  code?: string | null;
  codeSoc?: string | null;
  libelle?: string | null;
}

export interface GeoPoint {
  latitude: number;
  longitude: number;
  /** Number of the system that the position is measured in. */
  SRID?: number;
}
