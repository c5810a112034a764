/** Whether items are shown and searched by code, by label or by both. */
export enum TypeFormatCodeLibelle {
  Code = 0,
  Libelle = 1,
  CodeEtLibelle = 2,
}

/** Whether lists are sorted by code or by label. */
export enum TypeTri {
  Code = 0,
  Libelle = 1,
}

/** How a person's name is written. */
export enum FormatPersonne {
  PrenomNom = 0,
  NomPrenom = 1,
  NomPrenomMatricule = 2,
  PremiereLettrePrenomNom = 3,
}

export enum UniteDistance {
  vide = 0,
  km = 1,
  miles = 2,
}

/** The connected user as the back-end describes him. Fetched anew at each login, restore and switch; never edited here. */
export interface User {
  language: string;
  culture: string;
  codeDeviseSociete: string;
  formatSettings: FormatSettings;
  trisSettings: TrisSettings;
  /** Who signed in. */
  userLog?: UserLog;
  /** Whose expenses and trips the screens show: himself, or the person he works for. */
  userUsed?: UserUsed;
  utilisateur?: { accesHomologacion?: boolean; expense?: boolean; avance?: boolean; profil?: boolean };
  signataire?: { expense?: boolean; travel?: boolean; groupeSignataire?: boolean };
  droitAvancesGlobales?: boolean;
  droitFrais?: number;
  isProfilVoyageurActive?: boolean;
  isChSaisieOrDeleg?: boolean;
  isAccesSaisieCompteurs?: boolean;
  isFraisNegatifsForbidden?: boolean;
  initHeureReleveCompteur?: boolean;
  activeCodeSecu?: boolean;
  appSettings?: { activatePdf?: boolean; pushInfoUri?: string };
  configGED?: ConfigGed;
  mixPanelConfig?: { isActive: boolean; token: string };
}

export type FormatSettings = Record<
  'deviseFormat' | 'natureFormat' | 'paysFormat' | 'lieuFormat' | 'serviceFormat' | 'dossierFormat' | 'typeNoteFormat',
  TypeFormatCodeLibelle
>;

export type TrisSettings = Record<
  'deviseTris' | 'paysTris' | 'lieuTris' | 'serviceTris' | 'dossierTris' | 'natureTris',
  TypeTri
>;

export interface UserLog {
  id: number;
  code: string;
  codeSociete: string;
  absences?: { absenceDate: string }[];
}

export interface UserUsed {
  id: number;
  firstName: string;
  lastName: string;
  libelleSociete: string;
  initiales: string;
  hasMultiNote?: boolean;
  hasDefaultVehicleFlagged?: boolean;
  uniteDistance?: UniteDistance;
}

/** Limits of the document store for pictures. */
export interface ConfigGed {
  poidsImageKo?: number;
  sizeImgW?: number;
  sizeImgH?: number;
}
