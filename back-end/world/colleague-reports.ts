/*
 * Builds the demo reports of colleagues as plain data, without saving them. A first batch comes
 * from the hand-written rows of WAITING, a second from thirty calls of usualReport, and both turn
 * a short text into expenses through linesOf. The note's own fields are spread last in both, so
 * they win over the general ones. WAITING is a function because its rows call day: the dates count
 * from the moment of the call, not from the loading of the module.
 */
import { day, monday } from './days.ts';
import { DateFormat, NoteType, rulesOf } from './note-types.ts';
import { NoteState, type Note } from './notes.ts';
import { dateOf, decided, handedIn, monthOf, spent, type Line, type Report } from './report-lines.ts';
import { SAMPLES, total } from './samples.ts';

/** The demo receipt of an expense that is written down without an amount. */
const PAPERS: Record<string, string | undefined> = {
  REP: 'restaurant.jpg',
  HOT: 'hotel.jpg',
  CAR: 'fuel.jpg',
  TRA: 'train.pdf',
  PAR: 'parking.jpg',
  FOU: 'stationery.jpg',
};

/** The expenses of a report, two a day: nature, amount, currency. */
const linesOf = (text: string, ago: number): Line[] =>
  text.split(', ').map((entry, i) => {
    // 'HOT 164 GBP' gives all three parts, 'HOT 139' no currency and 'TRA' only a code.
    const [code = '', amount, currency] = entry.split(' ');
    // A sample is looked up only when the amount is left out. Such an entry needs a code in PAPERS
    // whose file is among SAMPLES; otherwise Number(undefined) below makes its amount NaN.
    const sample = SAMPLES.find(({ file }) => !amount && file === PAPERS[code]);
    // Entries 0 and 1 fall on the first day, 2 and 3 one day later: with ago 14, the third expense
    // is dated 13 days back. A longer list moves towards today, so it must not outrun the six days
    // that colleagueReports puts between the first expense and the handing in.
    const on = ago - Math.floor(i / 2);
    return sample
      ? spent(code, on, total(sample), { papers: [sample.file] })
      : spent(code, on, Number(amount), { ...(currency && { currency }) });
  });

const { training, project, exhibition, trip, car, headOffice } = NoteType;

/**
 * The number ago counts from the handing in, not from the expenses. What stands in more replaces
 * fields of the finished note, and its typeId also decides how the date is written.
 */
type Row = [owner: number, ago: number, description: string, serviceId: number, lines: string, more?: Partial<Note>];

/** What colleagues have handed in so many days ago. */
const WAITING = (): Row[] => [
  [14, 1, 'Supplier visit', 22, 'TRA 118, REP 27.4, HOT 139'],
  [37, 2, 'Trade press lunch', 19, 'REP 212.6'],
  // The file that projects need for their approval is missing.
  [52, 8, 'Spare parts for the Atlas', 23, 'FOU 89.9, PAR 7.2', { typeId: project, files: [1, 101, 0] }],
  [71, 15, 'Safety course', 11, 'TRA 64, HOT 168, DIV 25', { typeId: training }],
  [12, 0, 'Installation in Toulouse', 4, 'TRA, HOT 124, REP 19.8', { typeId: trip, tripId: 40, files: [2, 0, 0] }],
  [19, 1, 'Optics workshop in Berlin', 27, 'HOT, REP 31.5, PEA 8.6', { typeId: trip, tripId: 41 }],
  [26, 2, 'Warranty case in Milan', 5, 'TRA, HOT 118, REP 24.8', { typeId: trip, tripId: 42, reached: day(-1) }],
  [33, 3, 'Frame contract', 17, 'HOT 164 GBP, TRA 38.2 GBP, REP 41.5 GBP', { files: [4, 104, 204] }],
  [41, 3, 'First aid kits', 12, 'FOU', { files: [9, 0, 0] }],
  [48, 4, 'Customers in Provence', 29, 'CAR, PEA 23.4, PEA 18.9, HOT 92', { typeId: car }],
  [
    58,
    5,
    'Joint research in Munich',
    25,
    'TRA, HOT 156, REP 44.2',
    { typeId: project, extraFile: 7, files: [7, 0, 0] },
  ],
  [61, 6, 'Customer day in Nantes', 28, 'PAR 8.4, REP 96.4'],
  [77, 7, 'Inventory of the spare parts', 24, 'TRA 74, HOT, PAR 6.5'],
  [84, 7, 'Quality audit in Warsaw', 22, 'HOT 410 PLN, REP 96 PLN, TRA 54 PLN'],
  [92, 9, 'Design fair', 8, 'TRA 68, DIV 14, REP 22.9', { typeId: exhibition, reached: day(-4) }],
  [105, 10, 'Dismantling of the stand', 19, 'CAR, PEA 41.2, HOT 108', { typeId: exhibition, files: [3, 0, 0] }],
  // Two colleagues and Alice claim the same lunch.
  [14, 12, 'Lyon site visit', 23, 'REP, PAR 4.2, PEA 9.7, PEA 9.7'],
  [12, 13, 'Maintenance round', 4, 'CAR, HOT 84, REP 18.4', { typeId: car }],
  [33, 14, 'Notary and stamps', 16, 'DIV 18.2, FOU 31', { typeId: headOffice, reached: day(-13) }],
  [61, 15, 'Regional sales meeting', 29, 'HOT, TRA 58, REP 27.3'],
  [48, 17, 'Language course', 11, 'FOU 44.9', { typeId: training }],
  [26, 18, 'Replacement of a sensor', 6, 'CAR, PEA 12.8', { files: [11, 0, 0], reached: day(-8) }],
  [118, 19, 'Job interviews', 10, 'TRA 92, REP 21.6'],
  [133, 21, 'Release party', 14, 'REP 384.5, REP 262', { files: [14, 0, 0] }],
  [140, 22, 'Zurich customers', 30, 'TRA 88 CHF, HOT 176 CHF, REP 39.5 CHF', { reached: day(-20) }],
  [156, 24, 'Photo shooting', 20, 'FOU 27.5, PAR 16, REP 35.2', { typeId: project, extraFile: 12, files: [12, 0, 0] }],
  [171, 26, 'Standards committee', 26, 'TRA, HOT 141', { typeId: trip }],
  [188, 29, 'Calibration abroad', 5, 'HOT 212 USD, TRA 64 USD, REP 28 USD', { reached: day(-6) }],
];

/** The date of a note by the rules of its type. */
function chargedOn(typeId: number | undefined, ago: number): string {
  const { date } = rulesOf(typeId ?? NoteType.standard);
  // A project note handed in 8 days ago has expenses from 14 days ago and gets the Monday of that
  // week; an exhibition keeps the day itself, and a note without a type gets its month.
  return date === DateFormat.month ? monthOf(ago) : date === DateFormat.week ? monday(dateOf(ago)) : dateOf(ago);
}

/**
 * Six purposes and five towns share no divisor, so thirty reports in a row get thirty different
 * descriptions. With five of each, they would repeat after five.
 */
const PURPOSES = ['Customer visit', 'Maintenance', 'Supplier audit', 'Sales meeting', 'Recruitment', 'Delivery'];
const TOWNS = ['Lyon', 'Lille', 'Nantes', 'Toulouse', 'Strasbourg'];

/** One of many reports that differ little. */
function usualReport(i: number, ago: number, note: Partial<Note>): Report {
  // The remainders keep the hotel within 88 to 137, the meal within 14.5 to 32.5 and the toll
  // within 8 to 20. Report 3 gets 121, 16.5 and 10. As each entry has an amount, none of these
  // reports takes a sample receipt.
  const lines = `HOT ${88 + ((i * 11) % 50)}, REP ${14.5 + ((i * 7) % 19)}, PEA ${8 + ((i * 5) % 13)}`;
  return {
    owner: 4 + ((i * 13) % 180),
    note: {
      description: `${PURPOSES[i % PURPOSES.length]}, ${TOWNS[i % TOWNS.length]}`,
      date: monthOf(ago),
      serviceId: 1 + ((i * 7) % 30),
      files: [i % 4 ? 0 : 1 + (i % 24), 0, 0],
      ...note,
    },
    lines: linesOf(lines, ago),
  };
}

/**
 * The reports take these states in turn, so that thirty of them give six of each.
 */
const DECIDED = [NoteState.approved, NoteState.paid, NoteState.refused, NoteState.booked, NoteState.inPayment];

/** What colleagues hand in, and what became of their earlier reports. */
export const colleagueReports = (): Report[] => [
  ...WAITING().map(([owner, ago, description, serviceId, lines, more]) => ({
    owner,
    note: { ...handedIn(ago, '09:50'), date: chargedOn(more?.typeId, ago + 6), description, serviceId, ...more },
    lines: linesOf(lines, ago + 6),
  })),
  ...Array.from({ length: 30 }, (_, i) => {
    const state = DECIDED[i % DECIDED.length] ?? NoteState.approved;
    // The first expenses lie nine days before the number given to decided: 40 and 31 for report 0,
    // 98 and 89 for report 29. A condition that is false spreads nothing. Report 17 meets both: it
    // is refused, and decidedBy is 14.
    return usualReport(i, 40 + 2 * i, {
      ...decided(state, 31 + 2 * i),
      ...(state === NoteState.refused && { cause: 'Please hand in the bills too.' }),
      // A colleague stood in for the approver.
      ...(i % 4 === 1 && { decidedBy: 14 }),
    });
  }),
];
