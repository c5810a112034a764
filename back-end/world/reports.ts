/*
 * Builds the demo notes and their expenses. `reports` joins the hand-written notes of IN_USE, the
 * 24 generated by `past` and those of `colleagueReports`, numbers them by position and flattens
 * their lines into one list of expenses that point back to their note by `noteId`. The lines of a
 * refused note leave it: they get noteId 0 and a refusal that names the note. The lines of REFUSED
 * come last, also outside a note. Receipts and documents are registered in the `receipts` and
 * `files` passed in, so a call changes both besides returning its lists.
 */
import { HOME, OFFICE, PLANT } from './addresses.ts';
import { colleagueReports } from './colleague-reports.ts';
import { day, dayOfMonth, saturday } from './days.ts';
import type { Expense } from './expenses.ts';
import type { Files } from './files.ts';
import { colleague, EXTERNAL_GUESTS, guest, GuestKind, PROFESSIONALS } from './guests.ts';
import { newNote, NoteState, type Note } from './notes.ts';
import { NoteType } from './note-types.ts';
import { ALICE, BRUNO, CHLOE, people } from './people.ts';
import { journeysOfAllRules } from './per-diem-samples.ts';
import type { Receipts } from './receipts.ts';
import { FILES, JOURNEYS, SERVICES } from './reference.ts';
import {
  type Line,
  dateOf,
  monthOf,
  spent,
  driven,
  allowance,
  allowed,
  mark,
  share,
  handedIn,
  decided,
  type Report,
  personalCar,
  companyCar,
} from './report-lines.ts';

/** The notes of the demo company, each with its expenses. A day is a date, or so many days ago. */

const ATLAS = FILES[0];

/**
 * The place in this list decides the id of a note, because `reports` counts from 1: these twelve
 * become 1 to 12. Several refusals in this file name note 3 as a plain number, which is the "Sales
 * training" entry, so an entry put in before it would make them point to another note. That entry
 * carries tripId 4, the id of the trip with the same purpose in trip-samples/alice.ts. The dates
 * are worked out when the function is called, not when the module loads.
 */
const IN_USE = (): Report[] => [
  {
    owner: ALICE,
    note: { description: 'Visit to the Lyon plant', files: [1, 101, 0] },
    lines: [spent('CAR', 9, 71.35, { receipts: [101], values: { nombreLitres: 41.2 } }), spent('PEA', 9, 9.7)],
  },
  {
    owner: ALICE,
    note: { ...handedIn(5), date: monthOf(20), description: 'Customer days' },
    lines: [
      spent('REP', 20, 64.5, {
        guests: [...people().slice(1, 3).map(colleague), ...EXTERNAL_GUESTS.slice(3, 5), ...PROFESSIONALS.slice(4, 5)],
        mark: mark(1, BRUNO),
      }),
      spent('HOT', 19, 182, { values: { hotelRestaurant: 'Hôtel du Parc', nombre: 1 }, mark: mark(2, 14) }),
      spent('REP', 18, 48.6, { papers: ['restaurant.jpg'], mark: mark(1, 14) }),
      spent('PAR', 18, 12),
      spent('PAR', 18, 12, { mark: mark(3, BRUNO) }),
      allowance(20, 'Frankreich', 'Frankreich, Paris', 'Deutschland'),
      spent('REP', 21, 37.8, { currency: 'GBP', values: { hotelRestaurant: 'The Corner House' } }),
      spent('TRA', 21, 171.75, { papers: ['fuel.jpg', 'train.pdf', 'parking.jpg'] }),
      // The receipt says less.
      spent('PAR', 22, 18, { papers: ['parking.jpg'] }),
      // More than tips may be.
      spent('DIV', 22, 35),
      spent('VSO', 22, 0, { values: { nombre: 140, vehicule: companyCar(101, 'FX-207-QB') } }),
    ],
  },
  {
    owner: ALICE,
    note: {
      ...decided(NoteState.approved, 37),
      decidedBy: 14,
      date: dayOfMonth(2, 1),
      typeId: NoteType.training,
      description: 'Sales training',
      tripId: 4,
    },
    lines: [spent('TRA', 48, 74, { values: { villeDepart: 'Paris', villeArrivee: 'Lyon' } })],
  },
  {
    owner: ALICE,
    note: {
      ...decided(NoteState.refused, 54),
      date: dayOfMonth(3, 1),
      cause: 'Tips are not paid back without a bill.',
    },
    lines: [spent('DIV', 60, 35)],
  },
  {
    owner: CHLOE,
    note: { ...handedIn(3, '11:25'), date: monthOf(18), description: 'London office' },
    lines: [
      spent('REP', 12, 31.2),
      spent('REP', 11, 42, { currency: 'GBP' }),
      // The same bill as Alice's.
      spent('REP', 18, 48.6, { papers: ['restaurant.jpg'] }),
    ],
  },
  {
    // One of everything that a line can be.
    owner: ALICE,
    note: { date: dayOfMonth(1, 1), typeId: NoteType.trip, description: 'Roadshow: Bristol, London, Lyon', tripId: 4 },
    document: 'roadshow-programme.pdf',
    lines: [
      spent('REP', 16, 26.4, {
        currency: 'GBP',
        papers: ['tea-room.jpg'],
        values: { hotelRestaurant: 'The Copper Kettle', motif: 'Opening of the season' },
        guests: [
          ...people().slice(1, 2).map(colleague),
          ...EXTERNAL_GUESTS.slice(0, 2),
          ...PROFESSIONALS.slice(0, 1),
          guest({ id: 7999, typeInvite: GuestKind.unlisted }),
        ],
      }),
      allowance(16, 'Großbritannien'),
      spent('HOT', 13, 182, { values: { hotelRestaurant: 'Harbour View', nombre: 1, exceptionnel: true } }),
      spent('PAR', saturday(14), 14.4, { card: 'own', papers: ['parking.jpg'] }),
      spent('TRA', 15, 86, {
        card: 'company',
        papers: ['train.pdf'],
        values: { villeDepart: 'Paris', villeArrivee: 'Lyon', heureDepart: '07:00', heureArrivee: '09:04' },
      }),
      spent('FOU', 15, -17.05, { card: 'company', personal: true }),
      spent('TRA', 12, 100.4, {
        papers: ['train.pdf', 'parking.jpg'],
        values: { villeDepart: 'Lyon', villeArrivee: 'Paris' },
      }),
      spent('REP', 12, 52.6, { papers: ['restaurant.jpg'] }),
      spent('DIV', 24, 35, { zones: { 1: 'C1', 2: `${dateOf(24)}T00:00:00`, 3: 120, 4: true } }),
      spent('DIV', 25, 3200, { currency: 'JPY', units: 100, rate: 16_000 }),
      spent('IKM', 11, 18, {
        values: {
          trajetType: JOURNEYS[0],
          trajetTypeReturn: true,
          distance: 36,
          vehicule: personalCar(1, 'GH-482-LM'),
        },
      }),
      driven(10, HOME, PLANT, personalCar(1, 'GH-482-LM')),
      spent('VSO', 10, 0, { values: { nombre: 86, vehicule: companyCar(101, 'FX-207-QB') } }),
      spent('PAR', 27, 21, {
        refusal: { by: BRUNO, noteId: 3, date: day(-37, '14:03'), cause: 'On which day was this?' },
      }),
      ...journeysOfAllRules().map(allowed),
    ],
  },
  {
    // Its meals pass the warning of their month.
    owner: ALICE,
    note: {
      date: dayOfMonth(2, 1),
      typeId: NoteType.training,
      description: 'Sales conference',
      serviceSplit: share(SERVICES, [28, 60], [19, 40]),
    },
    lines: [
      spent('REP', dayOfMonth(2, 4), 168.4, { guests: EXTERNAL_GUESTS.slice(2, 5) }),
      spent('REP', dayOfMonth(2, 9), 142.9, { guests: EXTERNAL_GUESTS.slice(4, 7) }),
      spent('REP', dayOfMonth(2, 16), 151.3, { guests: people().slice(20, 23).map(colleague) }),
    ],
  },
  {
    // Its meals pass what a month may cost; its hotel goes beyond two limits at once.
    owner: ALICE,
    note: { date: dayOfMonth(3, 1), description: 'Atlas installation', files: [1, 101, 201] },
    lines: [
      spent('REP', dayOfMonth(3, 5), 188, { guests: EXTERNAL_GUESTS.slice(1, 4) }),
      spent('REP', dayOfMonth(3, 7), 198.5, { guests: EXTERNAL_GUESTS.slice(5, 8) }),
      spent('REP', dayOfMonth(3, 8), 176, { guests: EXTERNAL_GUESTS.slice(3, 6) }),
      spent('REP', dayOfMonth(3, 10), 112, { guests: people().slice(30, 32).map(colleague) }),
      spent('HOT', dayOfMonth(3, 9), 620, {
        papers: ['hotel.jpg'],
        values: { hotelRestaurant: 'Hôtel des Quais', nombre: 5, dossier: ATLAS },
      }),
      spent('PAR', dayOfMonth(3, 9), 14.4, { papers: ['parking.jpg'] }),
      spent('PAR', dayOfMonth(3, 9), 6.5),
    ],
  },
  {
    // One expense is too high to go without its receipt.
    owner: ALICE,
    note: {
      date: dayOfMonth(1, 12),
      typeId: NoteType.project,
      description: 'New laboratory',
      files: [1, 0, 0],
      extraFile: 5,
      fileSplit: share(FILES, [1, 70], [2, 30]),
    },
    lines: [
      spent('FOU', dayOfMonth(1, 12), 348),
      spent('FOU', dayOfMonth(1, 13), 27.9, { papers: ['stationery.jpg'] }),
    ],
  },
  {
    // The vehicle is not insured for business trips.
    owner: BRUNO,
    note: { date: monthOf(21), description: 'Site visits' },
    lines: [driven(21, OFFICE, PLANT, personalCar(2, 'DK-915-VS'))],
  },
  {
    // Nobody has read the odometer since.
    owner: BRUNO,
    note: { date: monthOf(12), typeId: NoteType.car, description: 'Customer round' },
    lines: [
      spent('CAR', 12, 64.8, { values: { nombreLitres: 36.4 } }),
      spent('VSO', 12, 0, { values: { nombre: 412, vehicule: companyCar(102, 'FT-630-AD') } }),
      spent('PEA', 12, 23.1),
    ],
  },
  {
    owner: CHLOE,
    note: { date: monthOf(4), description: 'Recruitment fair' },
    lines: [spent('REP', 4, 18.9), spent('TRA', 4, 12.4, { values: { villeDepart: 'Paris', villeArrivee: 'Lille' } })],
  },
];

/** What Alice did month after month, oldest last: four notes of each purpose. */
const ROUTINE: [description: string, state: number, city: string, hotel: string, type?: number][] = [
  ['Quarterly review', NoteState.paid, 'Lyon', 'Hôtel des Quais'],
  ['Customer support', NoteState.paid, 'Lille', 'Auberge du Beffroi'],
  ['Supplier audit', NoteState.booked, 'Reims', 'Le Chai'],
  ['Product launch', NoteState.paid, 'Nantes', 'Hôtel de la Loire'],
  ['Maintenance round', NoteState.approvedAtOnce, 'Toulouse', 'La Brique'],
  ['Partner day', NoteState.inPayment, 'Strasbourg', 'Hôtel des Ponts', NoteType.exhibition],
];

/**
 * Counts i upwards from the latest month and then reverses, so the oldest note comes first. Behind
 * the twelve notes of IN_USE, i = 23 therefore gets id 13 and i = 0 gets id 36.
 */
const past = (): Report[] =>
  Array.from({ length: 24 }, (_, i): Report => {
    // The remainder walks through the six rows again and again: i = 8 takes row 2, "Supplier
    // audit" in Reims. It stays within the table, so the fallback to the first row serves the type
    // checker, which sees an indexed row as possibly undefined.
    const [description, state, villeArrivee, hotelRestaurant, typeId] = ROUTINE[i % ROUTINE.length] ?? ROUTINE[0]!;
    // Starts at 4 because the notes of IN_USE already use 1 to 3 as the first argument of
    // `dayOfMonth`. All dates of one note go through this helper and so fall into the same month.
    const on = (date: number) => dayOfMonth(i + 4, date);
    // `decided` wants a number of days back, so the 27th of that month is turned into one: the
    // difference in milliseconds divided by those of a day. The current time of day leaves a
    // fraction, which rounding removes: 99.6 days become 100. The 27th lies after the expenses of
    // the 11th and 12th, so the decision follows them.
    const ago = Math.round((Date.now() - Date.parse(on(27))) / 86_400_000);
    const trip = { villeDepart: 'Paris', villeArrivee };
    // Every sixth was paid for by the company, so that nothing is left to pay back.
    const card = i % 6 === 3 ? 'company' : undefined;
    // The remainders by 7, 5 and 4 are out of step with the six rows, so that a purpose does not
    // cost the same each time it returns. For i = 8 the fare is 58 + 3 × 1 = 61, the hotel 96 +
    // 4.5 × 3 = 109.5 and the meal 17.8 + 2.4 × 0 = 17.8. For "Quarterly review" the fares at i =
    // 0, 6, 12 and 18 are 58, 76, 73 and 70. Only the last row brings a type of its own; the
    // others fall back to the standard one.
    return {
      owner: ALICE,
      note: {
        ...decided(state, ago),
        date: on(1),
        typeId: typeId ?? NoteType.standard,
        description: `${description}, ${villeArrivee}`,
      },
      lines: [
        spent('TRA', on(11), 58 + 3 * (i % 7), { card, values: trip }),
        spent('HOT', on(11), 96 + 4.5 * (i % 5), { card, values: { hotelRestaurant, nombre: 1 } }),
        spent('REP', on(12), 17.8 + 2.4 * (i % 4), { card }),
      ],
    };
  }).reverse();

/** What approvers sent back to Alice and waits to be put into a note again. */
const REFUSED = (): Line[] => [
  sentBack(spent('PAR', 46, 54), 37, 'Please add the ticket: two days of parking need one.'),
  sentBack(spent('REP', 47, 38.5, { guests: EXTERNAL_GUESTS.slice(0, 1) }), 37, 'Who was the guest?'),
  sentBack(spent('HOT', 48, 132, { papers: ['hotel.jpg'], values: { nombre: 1 } }), 37, 'Is the breakfast included?'),
  sentBack(allowance(50, 'Deutschland'), 36, 'Your trip ended at noon.'),
  sentBack(spent('FOU', 58, 27.9, { papers: ['stationery.jpg'] }), 54, 'Please charge it to your project.', {
    for: 14,
  }),
  sentBack(
    spent('TRA', 61, 86, { card: 'company', papers: ['train.pdf'] }),
    54,
    'This train was cancelled, was it not?',
  ),
  sentBack(spent('PAR', 62, 14.4, { papers: ['parking.jpg'] }), 54, 'The name of the customer is missing.', {
    losesReceipts: true,
  }),
  sentBack(spent('REP', 63, 26.4, { currency: 'GBP', papers: ['tea-room.jpg'] }), 54, 'Tea for two? Please name both.'),
  ...['Book on optics', 'Flowers', 'Newspapers', 'Postage', 'Photocopies'].map((remarque, i) =>
    sentBack(spent('DIV', 70 + i, 6.4 + i, { values: { remarque } }), 66, 'Please choose the right nature.'),
  ),
];

/**
 * Gives a copy of the line with a refusal by Bruno; the line passed in stays as it was. `ago`
 * counts days back, like the day given to `spent`, and callers keep it the smaller of the two:
 * parking of 46 days ago is sent back 37 days ago. `more.for` is the person in whose name Bruno
 * decided.
 */
function sentBack(line: Line, ago: number, cause: string, more: { for?: number; losesReceipts?: boolean } = {}): Line {
  // The refusal stands after the spread, so it replaces one that the line may already have. `day`
  // counts forward from today, hence the minus sign. Without `more`, both optional fields are
  // present but undefined.
  return {
    ...line,
    refusal: {
      by: BRUNO,
      inNameOf: more.for,
      losesReceipts: more.losesReceipts,
      noteId: 3,
      date: day(-ago, '14:02'),
      cause,
    },
  };
}

/**
 * Call it once for each pair of `receipts` and `files`: every call hands its samples and documents
 * to them again. Notes must be built in list order, since both the note ids and the expense ids
 * come from counting.
 */
export function reports(receipts: Receipts, files: Files): { notes: Note[]; expenses: Expense[] } {
  // Filled by `add` while the notes are being mapped, so it is complete only after the loop over
  // REFUSED.
  const expenses: Expense[] = [];
  // Takes `papers` out of the line, so that the expense carries receipt ids instead of file names;
  // those of the samples follow the ids the line already had. An id is the length before the push
  // plus one: the two lines of the first note get 1 and 2, the eleven of the second 3 to 13. A
  // noteId of 0 means no note, and `||` then falls through to the note that refused the line: the
  // refused hotel bill files its receipt under note 3. With `??` the 0 would be kept.
  const add = ({ papers = [], ...line }: Line, owner: number, noteId: number) =>
    expenses.push({
      ...line,
      id: expenses.length + 1,
      owner,
      noteId,
      receipts: [
        ...line.receipts,
        ...papers.map((file) => receipts.addSample(file, line.date, noteId || line.refusal?.noteId, owner).id),
      ],
    });
  // The order of the three lists fixes the ids. Lines added to IN_USE at its end leave the ids
  // before them alone but move those of `past` and of the colleagues.
  const notes = [...IN_USE(), ...past(), ...colleagueReports()].map(({ owner, note, lines, document }, i) => {
    // Built for every note but used only for refused ones. The empty strings stand in where a note
    // has no decision date or no cause, as both are optional on a note.
    const refusal = { by: BRUNO, date: note.decided ?? '', cause: note.cause ?? '', noteId: i + 1 };
    for (const line of lines) {
      // Note 4 is refused, so its line of 35 becomes an expense with noteId 0, while the refusal
      // keeps noteId 4 together with the date and cause of the note. The refusal of the note wins
      // over one on the line itself. In other states a line keeps its own refusal: the parking of
      // 21 in note 6 was sent back from note 3 and is now part of a note again.
      if (note.state === NoteState.refused) add({ ...line, refusal }, owner, 0);
      else add(line, owner, i + 1);
    }
    // Whatever its name, a document has the content of train.pdf: "roadshow-programme.pdf" opens
    // as the train ticket. Notes without a document get undefined.
    const pdf = document ? files.add(document, receipts.bytesOf('train.pdf'), 'application/pdf') : undefined;
    // The fields of the note are spread last, so they would win over the id and the document set
    // here.
    return newNote(owner, { id: i + 1, document: pdf, ...note });
  });
  // These come after the notes, so their expense ids are the highest. They have no note of their
  // own; the refusal that `sentBack` put on them tells where they came from.
  for (const line of REFUSED()) add(line, ALICE, 0);
  return { notes, expenses };
}
