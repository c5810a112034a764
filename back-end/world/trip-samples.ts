/*
 * Puts together the trips of the demo data. `trips` expands the short rows of `colleagues` into
 * full seeds, adds the owner to the seeds of Alice and Chloe, and passes them all through `trip`,
 * which gets the same `people` lookup. Days are offsets from today, so the data moves along with
 * the calendar. `recordHolders` stands apart and is keyed by traveller, not by trip.
 */
import { PLACES, address, BookingState, type Place } from './bookings.ts';
import { day } from './days.ts';
import type { Files } from './files.ts';
import { ALICE, CHLOE, type Person } from './people.ts';
import { trip, TripState, type Trip, type TripSeed } from './trips.ts';
import { heat, measles } from './trip-samples/alerts.ts';
import { alices } from './trip-samples/alice.ts';
import { waitingSince } from './trip-samples/approvals.ts';
import { chloes } from './trip-samples/chloe.ts';
import { dismantling } from './trip-samples/dismantling.ts';
import { train, hotel } from './trip-samples/transport.ts';

const { paris, lyon, lille, nantes, toulouse, marseille, vienna, berlin, munich, warsaw, milan, london } = PLACES;
const { waiting } = TripState;

/** What other colleagues wait for, so many days before they leave. */
type Row = [
  traveller: number,
  purpose: string,
  destination: Place,
  days: number,
  nights: number,
  more?: Partial<TripSeed>,
];

/**
 * The columns are turned into a seed in `trips`, where `more` is spread last and can replace any
 * field derived from the others. The last row passes its 7 twice, once as the start and once to
 * `dismantling`; the two must stay equal.
 */
const colleagues = (people: (id: number) => Person, files: Files): Row[] => [
  [12, 'Installation at the customer', toulouse, 3, 2, { project: 2 }],
  [19, 'Delivery of the optics', berlin, 6, 1],
  [26, 'Warranty case', milan, 8, 2, { breach: { reason: 'Late booking', comment: 'The line stands still.' } }],
  [33, 'Negotiation of the frame contract', london, 11, 1, { isShared: true, project: 4 }],
  [41, 'First aid course', lille, 14, 0, { missionType: 2, hasNoDeadline: true }],
  [48, 'Service visit', marseille, 15, 1, { alerts: [heat('Marseille')] }],
  [58, 'Joint research', munich, 18, 4, { companions: [{ person: 61, bookings: [] }] }],
  [61, 'Customer day', nantes, 21, 1],
  [77, 'Inventory of the spare parts', lyon, 25, 2],
  [84, 'Quality audit', warsaw, 29, 3, { project: 6, alerts: [measles()] }],
  [92, 'Design review', berlin, 33, 1],
  [105, 'Trade fair, dismantling', vienna, 7, 3, dismantling(7, people(105), files)],
];

/** All trips; the calls of the demo accounts come across every state that a screen can show. */
export function trips(people: (id: number) => Person, files: Files): Trip[] {
  // Ids run from 40 to 51, clear of the 1 to 25 in Alice's list. The third row (i = 2, start 8, 2
  // nights) becomes trip 42, from day 8 to day 10, with a fare of 88 + 14 = 102 and
  // `waitingSince(-3)`. With 0 nights the trip ends on the day it starts and has no hotel.
  const others = colleagues(people, files).map(([owner, purpose, destination, start, nights, more], i): TripSeed => ({
    id: 40 + i,
    owner,
    state: waiting,
    purpose,
    destination,
    start: day(start, '07:30'),
    end: day(start + nights, '19:00'),
    ...waitingSince(-1 - (i % 5)),
    bookings: [
      train([paris, destination], start, '07:36', '13:10', 88 + 7 * i, BookingState.toBook),
      ...(nights
        ? [hotel(destination, 'Hotel Central', address('1 Station Square', '', destination.nom, ''), start, nights)]
        : []),
    ],
    ...more,
  }));
  // Takes the owner first, so that the inner function can be handed straight to `map`. The type
  // keeps an owner out of the seed, which would otherwise win, being spread last.
  const of = (owner: number) => (seed: Omit<TripSeed, 'owner'>) => ({ owner, ...seed });
  return [...alices(files, people(ALICE)).map(of(ALICE)), ...chloes().map(of(CHLOE)), ...others].map((seed) =>
    trip(seed, people),
  );
}

export interface RecordHolder {
  kind: number;
  /**
   * The id of a person, left out where there is none to name, as for traveller 92. For 19 it is
   * the traveller himself.
   */
  by?: number;
}

/** By traveller, who holds his record: an approver can decide about his trips only once he holds it himself. */
export const recordHolders = (): Record<number, RecordHolder | undefined> => ({
  19: { kind: 1, by: 19 },
  26: { kind: 4, by: 88 },
  92: { kind: 2 },
});
