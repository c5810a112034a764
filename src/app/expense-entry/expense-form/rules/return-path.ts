/*
 * Turns the origin of an expense form into the route to open after a save or a deletion, from the
 * ids alone and without navigating.
 */
import { OrigineSaisieFrais } from '@app/domain/expense-form/saisie-frais.records';
import { OriginCalendaire, TypeAffichageNote } from '@app/domain/notes/notes.records';

const note = (idNote: number) => `/expense-saisie/note/${idNote}`;
const calendar = (idNote: number) => `/expense-common/note/calendaire/${idNote}/${OriginCalendaire.SaisieDetailNote}`;

/** Where the user finds the expense that he saved: on the screen from which he opened it. */
export function pathAfterSave(origin: OrigineSaisieFrais, idNote: number, idFrais: number): string {
  switch (origin) {
    // An approver returns to the expense itself: origin EditControle with note 5 and expense 9
    // gives /expense-saisie/note/5/frais/9/2.
    case OrigineSaisieFrais.EditControle:
      return `${note(idNote)}/frais/${idFrais}/${TypeAffichageNote.NoteAuControle}`;
    case OrigineSaisieFrais.EditControleCalendaire:
      return `${note(idNote)}/frais/${idFrais}/${TypeAffichageNote.NoteAuControleCalendaire}`;
    case OrigineSaisieFrais.EditCalendaire:
    case OrigineSaisieFrais.DupliquerCalendaire:
      return calendar(idNote);
    default:
      return note(idNote);
  }
}

/**
 * A copy made from the calendar goes to the note here, although pathAfterSave leads it to the
 * calendar.
 */
export const pathAfterDeletion = (origin: OrigineSaisieFrais, idNote: number): string =>
  origin === OrigineSaisieFrais.EditCalendaire ? calendar(idNote) : note(idNote);
