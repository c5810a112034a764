import type { User } from '@app/core/session/user';
import type { Montant } from '@app/core/records';
import type { ConsultationFrais } from '@app/domain/notes/consultation-frais.records';
import { EtatNote, TypeAffichageNote } from '@app/domain/notes/notes.records';

// What the view of an expense offers depends on where it was opened.

const {
  NoteAuControle,
  NoteAuControleCalendaire,
  NoteEnSaisie,
  NoteEnSaisieCalendaire,
  NoteHistorique,
  NoteReadOnlyCalendaire,
  NoteSoumise,
} = TypeAffichageNote;

/** An approver may still decide on it. */
export const isUnderControl = (origin: TypeAffichageNote): boolean =>
  origin === NoteAuControle || origin === NoteAuControleCalendaire;

export function backPath(origin: TypeAffichageNote, idNote: number, idFrais: number): string {
  switch (origin) {
    case NoteEnSaisie:
      return `/expense-saisie/note/${idNote}`;
    case NoteSoumise:
      return `/expense-saisie/note-readonly/${idNote}`;
    case NoteAuControle:
      return `/expense-controle/note/${idNote}`;
    case NoteHistorique:
      return `/expense-controle/historique/note/${idNote}`;
    case NoteEnSaisieCalendaire:
    case NoteAuControleCalendaire:
    case NoteReadOnlyCalendaire:
      return `/expense-common/note/calendaire/${idNote}/${origin}/${idFrais}`;
    default:
      return '/home';
  }
}

const CORRECTS_EXPENSES = 2;

export function isEditable(
  { fraisLight, perdiem }: ConsultationFrais,
  origin: TypeAffichageNote,
  user?: User,
): boolean {
  if (origin === NoteEnSaisie || origin === NoteEnSaisieCalendaire) return true;
  const mayCorrect = (user?.droitFrais ?? 0) >= CORRECTS_EXPENSES;
  return isUnderControl(origin) && mayCorrect && !perdiem && !fraisLight.isDepensePerso;
}

/** Only what its owner entered himself can be entered once more. */
export function isDuplicable({ etatNote, fraisLight, perdiem }: ConsultationFrais, origin: TypeAffichageNote): boolean {
  const { isDepensePerso, isFraisCarte, isFraisCartePerso, isFraisCarteSociete, isFromFraisRefuse } = fraisLight;
  const isOrdinary =
    !perdiem && !(isDepensePerso || isFraisCarte || isFraisCartePerso || isFraisCarteSociete || isFromFraisRefuse);
  return isOrdinary && origin !== NoteAuControle && etatNote === EtatNote.EnSaisie;
}

/** The amount in the other currency of the rate, where one was entered. */
export function exchanged({ frais }: ConsultationFrais): Montant | null {
  const { coursDevise, coursValeur = 0, uniteDevise, uniteValeur = 1 } = frais.uniteCours ?? {};
  if (!coursDevise || !coursValeur || !uniteDevise) return null;
  return { montant: (frais.montantRemboursableDevSaisie.montant / coursValeur) * uniteValeur, devise: uniteDevise };
}
