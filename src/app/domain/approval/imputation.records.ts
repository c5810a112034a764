import type { Devise } from '@app/core/records';

/** An open advance and what a note takes from it. */
export interface ImputationAvance {
  id: number;
  numero: string;
  libelle: string;
  dateCreation: string;
  montantAvance: number;
  /** What it held before this note. */
  montantDispo: number;
  /** What this note leaves of it. */
  montantRestant: number;
  /** The deduction in the advance's currency. */
  montantImputAv: number;
  /** The deduction in the note's currency. */
  montantImputLoc: number;
  /** Units of the advance's currency for one of the note's. */
  cours: number;
  devise: Pick<Devise, 'code' | 'libelle'>;
  codeDeviseNote: string;
}

/** How a user's advances are taken off his notes; 0 and 1 leave them alone. */
export enum ModeImputation {
  Choisie = 2,
  Automatique = 3,
  AutomatiqueModifiable = 4,
  Saisie = 5,
}

/** The advances that a note can pay back, with its amounts in its own currency. */
export interface ImputationAvancesContext {
  avances: ImputationAvance[];
  droitUtilisateurSurAvancesGlobales: ModeImputation | number;
  montantNote: number;
  /** Due before any deduction. */
  montantNet: number;
  montantAvances: number;
  montantAPayer: number;
  codeDeviseNote: string;
}
