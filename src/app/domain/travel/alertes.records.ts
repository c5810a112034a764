/** Level of a security alert. */
export enum NiveauAlerte {
  information = 0,
  niveau1 = 1,
  niveau2 = 2,
  niveau3 = 3,
}

/** From whose side the shared pages of a trip are opened. */
export enum OrigineUserTravel {
  Voyageur = 0,
  Valideur = 1,
}

/** A warning about a place of the trip. */
export interface AlerteSecurite {
  id: number;
  libelle: string;
  niveau: NiveauAlerte;
  /** One blank stands for the whole world. */
  zone: string;
  /** Markup from outside. */
  message: string;
  dateApplication?: string | null;
  dateCloture?: string | null;
  isLectureExigee: boolean;
  isLue: boolean;
  dateLecture?: string | null;
}
