export enum TypeInvite {
  Aucun = 0,
  Interne = 1,
  Externe = 2,
  /** A health professional of the directory. */
  PS = 3,
}

/** A guest of an expense. */
export interface Invite {
  /** 0 for a guest typed by hand and for a row that is still to fill. */
  id: number;
  code?: string;
  nom: string;
  prenom: string | null;
  /** A company; for a health professional a place, which the back-end sends as markup. */
  societe?: string | null;
  fonction?: string | null;
  /** One of TypeInvite, or 4 for a health professional whom the directory does not know. */
  typeInvite: number;
  /** Above 0 for one of the user's favourites. */
  idFavoris?: number | null;
  numRPPS?: string | null;
  numConvention?: string | null;
  profession?: string;
  savoirFaire?: string;
  codeSavoirFaire?: string;
  etablissement?: string;
  cp?: string;
  ville?: string;
}

export interface ProfessionPS {
  id: number;
  libelle: string;
}

export interface SpecialitePS {
  code: string;
  libelle: string;
  idProfession: number;
}

export interface ConfigPS {
  jobs: ProfessionPS[];
  specialities: SpecialitePS[];
}

/** The refined search of health professionals, and the entry of one whom the directory does not know. */
export interface RecherchePS {
  psId?: number;
  psSurname: string;
  psFirstname: string;
  psJob: ProfessionPS | null;
  psSpeciality: SpecialitePS | null;
  psEstab: string;
  psPostCode: string;
  psCity: string;
  psNumRpps: string;
  error: { nom: boolean; prenom: boolean; profession: boolean };
}
