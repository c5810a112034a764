import { TypeAffichageNote } from '@app/domain/notes/notes.records';
import type { SafDoublon } from '@app/domain/receipts/saf.records';

/** Back to the expense whose duplicates were shown; its note stands for the review, which has closed. */
export const wayBack = (origin?: TypeAffichageNote, frais?: Pick<SafDoublon, 'idFrais' | 'idNote'>): string => {
  if (!frais) return '/expense-controle/liste-notes';
  return origin === TypeAffichageNote.NoteAuControlFullScreen
    ? `/expense-controle/note/${frais.idNote}`
    : `/expense-saisie/note/${frais.idNote}/frais/${frais.idFrais}/${origin}`;
};
