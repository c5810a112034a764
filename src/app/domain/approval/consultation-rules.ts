import type { Montant } from '@app/core/records';
import type { User } from '@app/core/session/user';
import type { ConsultationFrais } from '@app/domain/notes/consultation-frais.records';
import { TypeAffichageNote } from '@app/domain/notes/notes.records';

// What the view of an expense offers depends on where it was opened.

const { NoteAuControle, NoteAuControleCalendaire, NoteAuControlFullScreen, NoteEnSaisie, NoteEnSaisieCalendaire } =
  TypeAffichageNote;

/** The rights on expenses with which an approver may correct them: on their own, and in the review of a whole note. */
const CORRECTS_EXPENSES = 2;
const CORRECTS_IN_REVIEW = 3;

/** An approver may still decide on it. */
export const isUnderControl = (origin: TypeAffichageNote): boolean =>
  [NoteAuControle, NoteAuControleCalendaire, NoteAuControlFullScreen].includes(origin);

export function isEditable(
  { fraisLight, perdiem }: ConsultationFrais,
  origin: TypeAffichageNote,
  user?: User,
): boolean {
  if (origin === NoteEnSaisie || origin === NoteEnSaisieCalendaire) return true;
  const needed = origin === NoteAuControlFullScreen ? CORRECTS_IN_REVIEW : CORRECTS_EXPENSES;
  return isUnderControl(origin) && (user?.droitFrais ?? 0) >= needed && !perdiem && !fraisLight.isDepensePerso;
}

/** The amount in the other currency of the rate, where one was entered; who reviews a note reads the company's. */
export function exchanged({ frais, fraisLight }: ConsultationFrais, origin: TypeAffichageNote): Montant | null {
  const { montantRemboursableDevSaisie: entered, uniteCours } = frais;
  if (origin === NoteAuControlFullScreen) {
    const own = fraisLight.montantRemboursableDevSociete;
    return own.devise.code === entered.devise.code ? null : own;
  }
  const { coursDevise, coursValeur = 0, uniteDevise, uniteValeur = 1 } = uniteCours ?? {};
  if (!coursDevise || !coursValeur || !uniteDevise) return null;
  return { montant: (entered.montant / coursValeur) * uniteValeur, devise: uniteDevise };
}
