import { day } from './days.ts';
import type { StoredFile } from './files.ts';
import type { Signature } from './signatures.ts';

/** States of a note. */
export const NoteState = {
  entry: 1,
  control: 2,
  approvedAtOnce: 3,
  approved: 4,
  refused: 5,
  booked: 6,
  inPayment: 7,
  paid: 8,
} as const;

export interface Split {
  id: number;
  code: string;
  libelle: string;
  affectation: number;
}

export interface Note {
  id: number;
  owner: number;
  state: number;
  typeId: number;
  /** The day, or the first day of the month or week, to which it is charged. */
  date: string;
  description: string;
  tripId: number;
  serviceId: number;
  /** Files of the three levels, 0 for none. */
  files: [number, number, number];
  /** The further file that some types of notes have. */
  extraFile: number;
  serviceSplit: Split[];
  fileSplit: Split[];
  document?: StoredFile;
  /** Advances that are taken off what it pays back, each in its own currency and in euros. */
  advances: { id: number; amount: number; euros: number }[];
  /** Who decides, as it was settled when the note was handed in. */
  signatories?: Signature[];
  submitted?: string;
  /** When it came to the approver, if others had to sign before him. */
  reached?: string;
  decided?: string;
  /** Who decided in the approver's name. */
  decidedBy?: number;
  paid?: string;
  /** Why it was refused. */
  cause?: string;
}

/** The number that people see. */
export const noteNumber = (note: Note) => 3100 + note.id;

export function newNote(owner: number, members: Partial<Note> = {}): Note {
  return {
    id: 0,
    owner,
    state: NoteState.entry,
    typeId: 1,
    date: `${day(0).slice(0, 7)}-01`,
    description: '',
    tripId: 0,
    serviceId: 28,
    files: [0, 0, 0],
    extraFile: 0,
    serviceSplit: [],
    fileSplit: [],
    advances: [],
    ...members,
  };
}
