import type { EtatVoyage } from './travel.records';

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

interface Ville {
  libelle?: string | null;
  nom?: string | null;
}

interface AdresseAffichee {
  formattedAddress?: string | null;
}

/** The next booking; each kind fills the members that matter for it. */
export interface PrestationAccueil {
  idMission: number;
  typePresta: { idTypePrestation: number };
  /** Glyph class. */
  iconeTypePresta?: string | null;
  model?: { categorieTypePresta: number } | null;
  prestaLibelle?: string | null;
  dateDebut?: string | null;
  dateHeureDepart?: string | null;
  dateHeureArrivee?: string | null;
  villeDebut?: Ville | null;
  villeFin?: Ville | null;
  ville?: Ville | null;
  trainNumber?: string | null;
  classeLibelle?: string | null;
  voiture?: string | null;
  siegeNumber?: string | null;
  pnr?: string | null;
  nomHotel?: string | null;
  adresse?: AdresseAffichee | null;
  nbNuits?: number | null;
  compagnieLibelle?: string | null;
  nbPassages?: number | null;
  nbKm?: number | null;
  /** A text for a taxi, a record for a journey by vehicle. */
  adresseDepart?: string | AdresseAffichee | null;
  adresseArrivee?: string | null;
  vehiculeLibelle?: string | null;
}

export interface ProchainePresta {
  prestation: PrestationAccueil | null;
  /** Of the booking's security alerts; null without any. */
  niveauMax?: number | null;
  sos?: boolean;
}
