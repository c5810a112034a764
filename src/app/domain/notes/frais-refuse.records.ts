import type { Devise, Montant, Personne } from '@app/core/records';
import type { Absence } from '@app/domain/format/absences';
import type { Nature } from '@app/domain/reference/reference.records';
import type { FraisSaisi } from './frais-saisi.records';

type Signataire = Pick<Personne, 'id' | 'nom' | 'prenom'>;

/** What decides whether the receipts go with the expense when it is deleted. */
export interface JustifsFraisRefuse {
  justificatifs: unknown[];
  canDeleteJustificatifs: boolean;
  fromFraisCarteSociete: boolean;
}

/** An expense that an approver sent back, as the list gives it. */
export interface FraisRefuse extends JustifsFraisRefuse {
  id: number;
  /** Some answers write 0 and 1. */
  isPerDiem: boolean | number;
  nature: Nature | null;
  dateFrais: string;
  montantRemboursableDevSaisie: Montant;
  montantRemboursableDevSociete?: Montant | null;
  absences?: Absence[] | null;
  dateRenvoi: string;
  signataire: Pick<Personne, 'nom' | 'prenom'>;
  groupeSignataire: string;
  /** Who sent it back, and for whom he did. */
  signataireLogged: Signataire;
  signataireUsed: Signataire;
  causeRefus: string;
}

/** The same in full. */
export interface ResumeFraisRefuse extends FraisSaisi, Omit<JustifsFraisRefuse, 'justificatifs'> {
  montantSaisi: { value: number; devise: Devise };
  infosRefus: {
    /** Who sent it back ... */
    idPersLogRef: number;
    persLogRefPrenom: string;
    persLogRefNom: string;
    /** ... and for whom he did. */
    idPersRef: number;
    persRefPrenom: string;
    persRefNom: string;
    messageRefus: string;
  };
}

/** What became of one rejected expense that was put into a note. */
export interface InsertionFraisRefuse {
  typeErreur: number;
  depensePerso: boolean;
  idNewFrais: number;
}
