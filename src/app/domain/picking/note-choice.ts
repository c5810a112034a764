import type { NoteResume } from '@app/domain/notes/notes.records';

/** What the note picker answers: a note, 0 for a new one, null when the user turned back. */
export interface NoteChoice {
  note: NoteResume | 0 | null;
}
