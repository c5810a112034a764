import { day } from './days.ts';
import type { StoredFile } from './files.ts';

/** States of a note. */
export const NoteState = { entry: 1, control: 2, approved: 4, refused: 5 } as const;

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
  /** The month to which it is charged, as its first day. */
  date: string;
  description: string;
  tripId: number;
  serviceId: number;
  /** Files of the three levels, 0 for none. */
  files: [number, number, number];
  serviceSplit: Split[];
  fileSplit: Split[];
  document?: StoredFile;
  /** Advances that are taken off what it pays back. */
  advances: { id: number; amount: number }[];
  submitted?: string;
  decided?: string;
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
    serviceSplit: [],
    fileSplit: [],
    advances: [],
    ...members,
  };
}

const month = (ago: number) => `${day(-ago).slice(0, 7)}-01`;

export const notes = (): Note[] => [
  newNote(1, { id: 1, date: month(9), description: 'Visit to the Lyon plant', files: [1, 101, 0] }),
  newNote(1, {
    id: 2,
    state: NoteState.control,
    date: month(20),
    description: 'Customer days',
    submitted: day(-5, '16:40'),
  }),
  newNote(1, {
    id: 3,
    state: NoteState.approved,
    date: month(48),
    description: 'Sales training',
    tripId: 4,
    submitted: day(-39, '09:10'),
    decided: day(-37, '14:05'),
  }),
  newNote(1, {
    id: 4,
    state: NoteState.refused,
    date: month(60),
    submitted: day(-55, '18:00'),
    decided: day(-54, '08:30'),
    cause: 'Tips are not paid back without a bill.',
  }),
  newNote(3, {
    id: 5,
    state: NoteState.control,
    date: month(12),
    description: 'London office',
    submitted: day(-3, '11:25'),
  }),
];
