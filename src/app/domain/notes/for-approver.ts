import { TypeAffichageNote } from './notes.records';

const { NoteAuControle, NoteHistorique, NoteAuControleCalendaire, NoteAuControlFullScreen } = TypeAffichageNote;
const FOR_APPROVERS = [NoteAuControle, NoteHistorique, NoteAuControleCalendaire, NoteAuControlFullScreen];

/** An approver looks at the note or the expense; elsewhere its owner does. */
export const isForApprover = (view: TypeAffichageNote): boolean => FOR_APPROVERS.includes(view);
