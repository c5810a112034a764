import type { Booking, Place } from './bookings.ts';
import type { StoredFile } from './files.ts';
import type { Person } from './people.ts';
import type { CircuitName, Step } from './signatories.ts';

export const TripState = {
  unknown: 0,
  draft: 1,
  waiting: 2,
  approved: 3,
  cancelled: 4,
  refused: 5,
  finished: 6,
  locked: 7,
  toComplete: 8,
} as const;

export const MISSION_TYPES = [
  { id: 1, libelle: 'Business trip', description: 'Booked by the travel desk and approved by your manager.' },
  { id: 2, libelle: 'Training', description: 'The training budget of your department pays for it.' },
  { id: 3, libelle: 'Trade fair', description: 'Marketing books the stand, the travel desk all the rest.' },
];

/** A warning about the place of a trip. Its two readers confirm it each for himself. */
export interface SecurityAlert {
  id: number;
  libelle: string;
  niveau: number;
  /** One blank for the whole world. */
  zone: string;
  message: string;
  isLectureExigee: boolean;
  readAt: { traveller?: string; approver?: string };
}

export interface Companion {
  person: number;
  organises?: boolean;
  bookings: Booking[];
}

export interface Trip {
  id: number;
  owner: number;
  number: string;
  state: number;
  purpose: string;
  start: string;
  end: string;
  destination: Place;
  missionType: number;
  /** The analytic file that pays. */
  project: number;
  circuit: CircuitName;
  /** Handed in without a choice of approvers. */
  isAutomatic: boolean;
  steps: Step[];
  submitted?: string;
  /** Why it was refused. */
  cause?: string;
  /** Why it is out of the travel policy. */
  breach?: { reason: string; comment: string };
  /** The booking site that it was imported from. */
  supplier?: string;
  /** What keeps it from being handed in. */
  missing?: string;
  /** Several projects and departments share its cost. */
  isShared: boolean;
  /** It can be approved until it begins. */
  hasNoDeadline: boolean;
  remark: string;
  alerts: SecurityAlert[];
  companions: Companion[];
  bookings: Booking[];
  attachments: StoredFile[];
}

/** A trip as the demo data tells it: all that goes without saying is left out. */
export type TripSeed = Pick<Trip, 'id' | 'owner' | 'state' | 'purpose' | 'start' | 'end' | 'destination'> &
  Partial<Omit<Trip, 'number'>>;

export function trip(seed: TripSeed, traveller: (id: number) => Person): Trip {
  const { bookings = [], companions = [], alerts = [] } = seed;
  let last = seed.id * 1000;
  const belonging = (to: number) => {
    const { nom, prenom } = traveller(to);
    return (booking: Booking) => ({ ...booking, id: ++last, voyageur: { nom, prenom } });
  };
  return {
    number: String(2400 + seed.id),
    missionType: 1,
    project: 0,
    circuit: 'manager',
    isAutomatic: false,
    steps: [],
    isShared: false,
    hasNoDeadline: false,
    remark: '',
    attachments: [],
    ...seed,
    alerts: alerts.map((alert, i) => ({ ...alert, id: seed.id * 100 + i + 1 })),
    bookings: bookings.map(belonging(seed.owner)),
    companions: companions.map((each) => ({ ...each, bookings: each.bookings.map(belonging(each.person)) })),
  };
}

/** The approvals that come next, of which any may be given first. */
export function pendingSteps({ steps }: Trip): Step[] {
  const next = steps.find(({ signed }) => !signed);
  if (!next?.isParallel) return next ? [next] : [];
  return steps.filter(({ signed, isParallel }) => isParallel && !signed);
}

/** Signs every step that this person may sign. The trip is approved with its last signature, refused with the first. */
export function decide(trip: Trip, person: Person, refusal?: string): void {
  const signed = { at: new Date().toISOString(), by: person.id, inNameOf: person.id, refuses: refusal !== undefined };
  for (const step of refusal === undefined ? trip.steps : pendingSteps(trip)) {
    if (!step.signed && step.signatory.members.includes(person.id)) step.signed = signed;
  }
  trip.cause = refusal;
  if (refusal !== undefined) trip.state = TripState.refused;
  else if (!pendingSteps(trip).length) trip.state = TripState.approved;
}
