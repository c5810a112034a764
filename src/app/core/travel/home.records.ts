/*
 * Declares data shapes only; a trip or prestation that is absent is null, so a reader has to test
 * for it before reading its fields.
 */
import type { EtatVoyage } from '@app/core/enums';

/** A coming trip as the home page shows it. */
export interface VoyageAccueil {
  id: number;
  statut: EtatVoyage;
  objectif?: string | null;
  dateDebutMission: string;
  typesPresta?: { typePresta: number }[] | null;
}

export interface ProchainsVoyages {
  prochainVoyage: VoyageAccueil | null;
  listeProchainsVoyages: VoyageAccueil[];
}

export interface ProchainePresta {
  prestation: { idMission: number } | null;
  niveauMax?: number;
  sos?: boolean;
}
