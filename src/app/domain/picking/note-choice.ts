import type { CodeLibelle } from '@app/core/records';

/** A note as the lists of notes give it; what the picker reads of it. */
export interface NoteResume {
  idNote: number;
  numeroPiece: string;
  aff: string;
  mtNote: number;
  /** The company's currency when absent. */
  codeDevise?: string | null;
  dateImputation: string;
  /** 2 shows the month, 3 the week. */
  typeAffichageDateSurNote: number;
  dossier1?: CodeLibelle | null;
  serviceAnal?: CodeLibelle | null;
  /** The trip that the note belongs to, 0 for none. */
  idMission?: number;
  objectif?: string | null;
}

/** What the note picker answers: a note, 0 for a new one, null when the user turned back. */
export interface NoteChoice {
  note: NoteResume | 0 | null;
}
