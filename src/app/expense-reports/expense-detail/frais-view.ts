/*
 * Two pure functions that answer for the place an expense was opened from: which path leads back
 * there, and whether the expense may be duplicated. Both take the origin as a TypeAffichageNote
 * and keep no state.
 */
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

/**
 * For example, note 12 and expense 7 with NoteSoumise give /expense-saisie/note-readonly/12. The
 * calendar paths also carry the origin and the expense, ending in /12/, the origin, then /7. An
 * origin without a case of its own leads to /home.
 */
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

/** Only what its owner entered himself can be entered once more. */
export function isDuplicableInDetail(
  { etatNote, fraisLight, perdiem }: ConsultationFrais,
  origin: TypeAffichageNote,
): boolean {
  const { isDepensePerso, isFraisCarte, isFraisCartePerso, isFraisCarteSociete, isFromFraisRefuse } = fraisLight;
  const isOrdinary =
    !perdiem && !(isDepensePerso || isFraisCarte || isFraisCartePerso || isFraisCarteSociete || isFromFraisRefuse);
  // The state alone is not enough: a note still in entry but opened through NoteAuControle gives
  // false as well.
  return isOrdinary && origin !== NoteAuControle && etatNote === EtatNote.EnSaisie;
}
