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
  /** Who says which service pays: the user, his place in the company, or the trip. */
  service: 'chosen' | 'own' | 'ofTrip';
  /** A further file beside the three levels; `hidden` keeps it from approvers. */
  extraFile?: 'shown' | 'hidden';
  document: 'optional' | 'needed' | 'none';
  /** Description and files of all three levels cannot be left out. */
  detailed: boolean;
  /** Saving without a trip asks whether that is meant. */
  tripExpected: boolean;
  perDiem: boolean;
  /** What every journey of the mileage assistant needs. */
  journey: 'nothing' | 'times' | 'reason';
  /** How odometers are read: 0 vehicle by vehicle, above 1 from their list, 3 for drivers with a vehicle of their own. */
  odometer: number;
  /** 1 offers the readings, 2 also asks for them before the note is handed in. */
  readings: number;
}

const USUAL: NoteRules = {
  date: DateFormat.month,
  services: Sharing.none,
  files: Sharing.none,
  service: 'chosen',
  document: 'optional',
  detailed: false,
  tripExpected: false,
  perDiem: true,
  journey: 'nothing',
  odometer: 0,
  readings: 1,
};

const TYPES: [code: string, libelle: string, rules: Partial<NoteRules>][] = [
  ['STD', 'Standard', {}],
  ['FOR', 'Training', { services: Sharing.editable }],
  ['PRJ', 'Project', { date: DateFormat.week, files: Sharing.editable, extraFile: 'shown', journey: 'reason' }],
  ['SAL', 'Exhibition', { date: DateFormat.day, document: 'needed', detailed: true, perDiem: false }],
  ['DEP', 'Business trip', { tripExpected: true, journey: 'times' }],
  ['VEH', 'Company car', { service: 'ofTrip', document: 'none', odometer: 3, readings: 2, perDiem: false }],
  ['DIR', 'Head office', { service: 'own', services: Sharing.shown, extraFile: 'hidden' }],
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
