import { EtatAvance } from '@app/domain/advances/advances.records';
import { EtatNote } from '@app/domain/notes/notes.records';
import { EtatPrestation } from '@app/domain/travel/prestation.records';
import { EtatVoyage } from '@app/domain/travel/travel.records';
import { MotifAbsence, TypeAbsence } from './absences';
import { TypeCarburant } from '@app/domain/vehicles/vehicles.records';
import { TypeCarburantOCR } from '@app/domain/receipts/documents.records';
import { TypeIndemniteLogement } from '@app/domain/per-diem/per-diem.records';
import { TypePeriodeLimite } from '@app/domain/approval/limits.records';
import type { TextKey } from '@app/core/texts/text-key';

/** Colour of a status badge. */
export enum BadgeColor {
  None = 0,
  Green = 1,
  Red = 2,
  Gray = 3,
  Blue = 4,
}

/** Text keys and badge colours of the back-end's states; a value that is missing here has no text and no colour. */
type Table<K extends number, V> = Readonly<Partial<Record<K, V>>>;

export const NOTE_TEXTS: Table<EtatNote, TextKey> = {
  [EtatNote.EnSaisie]: 'menEnSaisie',
  [EtatNote.AuControle]: 'menAuControle',
  [EtatNote.ValideDirect]: 'menValidee',
  [EtatNote.ValideControle]: 'menValidee',
  [EtatNote.Comptabilisee]: 'menValidee',
  [EtatNote.AuPaiement]: 'menValidee',
  [EtatNote.Payee]: 'menPayee',
  [EtatNote.RefuseControle]: 'menRefusee',
};

export const NOTE_COLORS: Table<EtatNote, BadgeColor> = {
  [EtatNote.EnSaisie]: BadgeColor.Blue,
  [EtatNote.AuControle]: BadgeColor.Gray,
  [EtatNote.ValideDirect]: BadgeColor.Green,
  [EtatNote.ValideControle]: BadgeColor.Green,
  [EtatNote.Comptabilisee]: BadgeColor.Green,
  [EtatNote.AuPaiement]: BadgeColor.Green,
  [EtatNote.Payee]: BadgeColor.Green,
  [EtatNote.RefuseControle]: BadgeColor.Red,
};

/** Finer than the states of the lists, for where a limit or a duplicate depends on how far a note has come. */
export const NOTE_STEPS: Readonly<Record<EtatNote, { text: TextKey; color: BadgeColor }>> = {
  [EtatNote.Indefinit]: { text: 'menIndef', color: BadgeColor.Gray },
  [EtatNote.EnSaisie]: { text: 'menEnSaisie', color: BadgeColor.Blue },
  [EtatNote.AuControle]: { text: 'menEnValidation', color: BadgeColor.Gray },
  [EtatNote.ValideDirect]: { text: 'menValidee', color: BadgeColor.Green },
  [EtatNote.ValideControle]: { text: 'menValidee', color: BadgeColor.Green },
  [EtatNote.RefuseControle]: { text: 'menRefusee', color: BadgeColor.Red },
  [EtatNote.Comptabilisee]: { text: 'comptabilisee', color: BadgeColor.Gray },
  [EtatNote.AuPaiement]: { text: 'menAuPaiement', color: BadgeColor.Gray },
  [EtatNote.Payee]: { text: 'menPayee', color: BadgeColor.Green },
  [EtatNote.SupprimeeEnSaisie]: { text: 'menSup', color: BadgeColor.Gray },
};

export const AVANCE_TEXTS: Table<EtatAvance, TextKey> = {
  [EtatAvance.Attente]: 'menAuControle',
  [EtatAvance.AttenteGestAvance]: 'menAuControle',
  [EtatAvance.Validee]: 'avanceValidee',
  [EtatAvance.Refusee]: 'refusee',
};

export const AVANCE_COLORS: Table<EtatAvance, BadgeColor> = {
  [EtatAvance.Attente]: BadgeColor.Gray,
  [EtatAvance.AttenteGestAvance]: BadgeColor.Gray,
  [EtatAvance.Validee]: BadgeColor.Green,
  [EtatAvance.Refusee]: BadgeColor.Red,
  [EtatAvance.Indefini]: BadgeColor.Gray,
};

export const VOYAGE_TEXTS: Table<EtatVoyage, TextKey> = {
  [EtatVoyage.Indefini]: 'indefini',
  [EtatVoyage.EnCreation]: 'brouillon',
  [EtatVoyage.EnValidation]: 'menEnValidation',
  [EtatVoyage.Validee]: 'valide',
  [EtatVoyage.Annulee]: 'annule',
  [EtatVoyage.Refusee]: 'refuse',
  [EtatVoyage.Terminee]: 'termine',
  [EtatVoyage.Verouillee]: 'verouille',
  [EtatVoyage.ACompleter]: 'aCompleter',
};

/** As lists name them; the traveller's timeline has words of its own. */
export const PRESTATION_TEXTS: Table<EtatPrestation, TextKey> = {
  [EtatPrestation.Demande]: 'typeEtatPrestationDemande',
  [EtatPrestation.AReserver]: 'typeEtatPrestationAReserver',
  [EtatPrestation.Reservee]: 'typeEtatPrestationReservee',
  [EtatPrestation.AConfirmer]: 'typeEtatPrestationAConfirmer',
  [EtatPrestation.Confirmee]: 'typeEtatPrestationConfirmee',
  [EtatPrestation.Emise]: 'typeEtatPrestationEmise',
  [EtatPrestation.AAnnuler]: 'typeEtatPrestationAAnnuler',
  [EtatPrestation.Annulee]: 'typeEtatPrestationAnnulee',
  [EtatPrestation.Voyagee]: 'typeEtatPrestationVoyagee',
};

export const VOYAGE_COLORS: Table<EtatVoyage, BadgeColor> = {
  [EtatVoyage.Indefini]: BadgeColor.Gray,
  [EtatVoyage.EnCreation]: BadgeColor.Gray,
  [EtatVoyage.EnValidation]: BadgeColor.Gray,
  [EtatVoyage.ACompleter]: BadgeColor.Gray,
  [EtatVoyage.Annulee]: BadgeColor.Red,
  [EtatVoyage.Refusee]: BadgeColor.Red,
  [EtatVoyage.Verouillee]: BadgeColor.Red,
  [EtatVoyage.Validee]: BadgeColor.Green,
  [EtatVoyage.Terminee]: BadgeColor.Green,
};

export const PERIODE_TEXTS: Table<TypePeriodeLimite, TextKey> = {
  [TypePeriodeLimite.Jour]: 'jour',
  [TypePeriodeLimite.Semaine]: 'semaine',
  [TypePeriodeLimite.Mois]: 'mois',
  [TypePeriodeLimite.Annee]: 'annee',
};

export const LOGEMENT_TEXTS: Table<TypeIndemniteLogement, TextKey> = {
  [TypeIndemniteLogement.WithReceipt]: '7279',
  [TypeIndemniteLogement.WithoutReceipt]: '7280',
  [TypeIndemniteLogement.NoLodging]: '7281',
};

export const CARBURANT_OCR_TEXTS: Table<TypeCarburantOCR, TextKey> = {
  [TypeCarburantOCR.Essence]: 'essence',
  [TypeCarburantOCR.Diesel]: 'diesel',
  [TypeCarburantOCR.Autre]: 'autre',
};

export const CARBURANT_TEXTS: Table<TypeCarburant, TextKey> = {
  [TypeCarburant.SuperSP]: '1873',
  [TypeCarburant.Diesel]: '1874',
  [TypeCarburant.GPL]: '1875',
  [TypeCarburant.Electrique]: '1876',
  [TypeCarburant.Super]: '1954',
  [TypeCarburant.GazNatturel]: '2264',
  [TypeCarburant.GPLMixte]: '2265',
  [TypeCarburant.SuperEthanolE85]: '2485',
  [TypeCarburant.EssenceGazNaturel]: '3154',
  [TypeCarburant.AutresGazComprime]: '3155',
  [TypeCarburant.GazogeneGazole]: '3156',
  [TypeCarburant.GazogeneEssence]: '3157',
  [TypeCarburant.PetroleLampant]: '3158',
  [TypeCarburant.ElectriciteEssence]: '3159',
  [TypeCarburant.ElectriciteGazole]: '3160',
  [TypeCarburant.AirComprime]: '3161',
  [TypeCarburant.Hydrogene]: '3162',
  [TypeCarburant.ElectriciteGPL]: '3163',
  [TypeCarburant.ElectriciteGazNaturel]: '3164',
  [TypeCarburant.Gazogene]: '3165',
  [TypeCarburant.BicarboEthaGPL]: '3699',
  [TypeCarburant.BicarboEthaGaz]: '3700',
  [TypeCarburant.ElecEtha]: '3701',
  [TypeCarburant.BicarbEGPLElect]: '6564',
  [TypeCarburant.BicarbEssenceGazNaturelElectricit]: '6565',
  [TypeCarburant.EssenceElectricit]: '6566',
  [TypeCarburant.BicarburEssenceGPLElectricite]: '6567',
  [TypeCarburant.BicarburEssenceGazNaturelElectricit]: '6568',
  [TypeCarburant.GazoleElectricit]: '6569',
  [TypeCarburant.MelangeGazoleGazNaturel]: '6570',
  [TypeCarburant.MelangeGazoleGazNaturelElectriciteRechargeable]: '6571',
  [TypeCarburant.MelangeGazoleGazNaturelElectricitNonRechargeable]: '6572',
  [TypeCarburant.MonocarburationGPLElectriciteHybrideRechargeable]: '6573',
  [TypeCarburant.GazNaturelElectriciteHybrideNonRechargeable]: '6574',
  [TypeCarburant.Ethanol]: '6575',
};

export const ABSENCE_TEXTS: Table<MotifAbsence, Table<TypeAbsence, TextKey>> = {
  [MotifAbsence.Absence]: { [TypeAbsence.AMPM]: '4517', [TypeAbsence.AM]: 'absenceAM', [TypeAbsence.PM]: 'absencePM' },
  [MotifAbsence.DayOff]: {
    [TypeAbsence.AMPM]: 'nonTravaille',
    [TypeAbsence.AM]: 'nonTravailleAM',
    [TypeAbsence.PM]: 'nonTravaillePM',
  },
  [MotifAbsence.PublicHoliday]: {
    [TypeAbsence.AMPM]: 'ferie',
    [TypeAbsence.AM]: 'ferieAM',
    [TypeAbsence.PM]: 'feriePM',
  },
  [MotifAbsence.Others]: { [TypeAbsence.AMPM]: '2239', [TypeAbsence.AM]: 'autreAM', [TypeAbsence.PM]: 'autrePM' },
  [MotifAbsence.Weekend]: { [TypeAbsence.AMPM]: 'weekend' },
};
