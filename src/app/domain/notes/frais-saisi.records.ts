import type { CodeLibelle, Devise, Montant } from '@app/core/records';
import type { UniteDistance } from '@app/core/session/user';
import type { Invite } from '@app/domain/expense-form/invites.records';
import type { Absence } from '@app/domain/format/absences';
import type { Justificatif } from '@app/domain/receipts/documents.records';
import type { Nature } from '@app/domain/reference/reference.records';

/** Everything that was entered for an expense. What was left out is empty, 0 or null. */
export interface FraisSaisi {
  dateFrais: string;
  nature: Nature | null;
  absences?: Absence[] | null;
  justificatifs: Justificatif[];
  /** The currency of the VAT and of a per diem. */
  devFrais: Devise;
  tva?: { tauxChoisis: { valeur: number; mntTVATicket: number }[] } | null;
  uniteCours?: CoursSaisi | null;
  service?: CodeLibelle | null;
  dossier1?: CodeLibelle | null;
  dossier2?: CodeLibelle | null;
  dossier3?: CodeLibelle | null;
  pays?: CodeLibelle | null;
  lieu?: CodeLibelle | null;
  nombreLitres: number;
  numPlaque?: string | null;
  destination?: string | null;
  nif?: string | null;
  nomPrestataire?: string | null;
  hotel?: string | null;
  numeroFacture?: string | null;
  villeDepart?: string | null;
  villeArrivee?: string | null;
  heureDepart?: string | null;
  heureArrivee?: string | null;
  motif?: string | null;
  /** The year 1 stands for none. */
  time?: string | null;
  city?: string | null;
  remarque?: string | null;
  listeZu?: ZoneSaisie[] | null;
  nombre: number;
  /** What the number counts: 0 pieces, 1 the people at the table, the employee included, 2 a distance. */
  typeNombre: number;
  uniteDistance: UniteDistance;
  /** 1 takes off the way to work, 2 a flat distance. */
  typeDeductionDomicileTravail: number;
  distanceDeductionTrajetDomicileTravail: number;
  montantForfait?: Montant | null;
  montantReel?: Montant | null;
  /** The usual journey. */
  trajetType?: string | null;
  distancierAdrFrom?: string | null;
  distancierAdrTo?: string | null;
  /** 1 for the home, 2 for the company. */
  typeAdresseDepart: number;
  typeAdresseArrivee: number;
  distancierAR: boolean;
  nonPaiement: boolean;
  nonComptabilise: boolean;
  fraisExceptionnel: boolean;
  listeInvites?: Invite[] | null;
}

/** So many units of one currency are worth so much of the other. */
export interface CoursSaisi {
  uniteValeur: number;
  uniteDevise: Pick<Devise, 'code'>;
  coursValeur: number;
  /** Null without an exchange. */
  coursDevise?: Pick<Devise, 'code'> | null;
}

/** A field of the company's own. */
export interface ZoneSaisie {
  /** 1 a text, 2 a date, 3 a number, 4 a box to tick. */
  type: number;
  libelleField: string;
  value: unknown;
}
