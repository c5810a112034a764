import { codeLabels } from './reference.ts';

/** How the date of a note is chosen and shown. */
export const DateFormat = { day: 1, month: 2, week: 3 } as const;

/** Whether a note is shared between several services or files. */
export const Sharing = { none: 0, shown: 1, editable: 2 } as const;

/** What the notes of a type ask for beyond the usual. */
interface NoteRules {
  date: number;
  services: number;
  files: number;
  /** The service is the employee's own and stays so. */
  ownService: boolean;
  /** A further file beside the three levels; `hidden` keeps it from approvers. */
  extraFile?: 'shown' | 'hidden';
  documentNeeded: boolean;
  /** Saving without a trip asks whether that is meant. */
  tripExpected: boolean;
  perDiem: boolean;
  /** How odometers are read: 0 vehicle by vehicle, above 1 from their list, 3 for drivers with a vehicle of their own. */
  odometer: number;
  /** 1 offers the readings, 2 also asks for them before the note is handed in. */
  readings: number;
}

const USUAL: NoteRules = {
  date: DateFormat.month,
  services: Sharing.none,
  files: Sharing.none,
  ownService: false,
  documentNeeded: false,
  tripExpected: false,
  perDiem: true,
  odometer: 0,
  readings: 1,
};

const TYPES: [code: string, libelle: string, rules: Partial<NoteRules>][] = [
  ['STD', 'Standard', {}],
  ['FOR', 'Training', { services: Sharing.editable }],
  ['PRJ', 'Project', { date: DateFormat.week, files: Sharing.editable, extraFile: 'shown' }],
  ['SAL', 'Exhibition', { date: DateFormat.day, documentNeeded: true, perDiem: false }],
  ['DEP', 'Business trip', { tripExpected: true }],
  ['VEH', 'Company car', { odometer: 3, readings: 2, perDiem: false }],
  ['DIR', 'Head office', { ownService: true, services: Sharing.shown, extraFile: 'hidden' }],
];

export const NOTE_TYPES = codeLabels(...TYPES.map(([code, libelle]): [string, string] => [code, libelle]));

export const rulesOf = (typeId: number): NoteRules => ({ ...USUAL, ...TYPES[typeId - 1]?.[2] });
export const NoteType = {
  standard: 1,
  training: 2,
  project: 3,
  exhibition: 4,
  trip: 5,
  car: 6,
  headOffice: 7,
} as const;
