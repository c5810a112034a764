/*
 * Supplies two trip seeds without an owner, which the caller has to add before trip() can complete
 * them.
 */
import { PLACES, BookingState } from '../bookings.ts';
import { day } from '../days.ts';
import { TripState, type TripSeed } from '../trips.ts';
import { demonstration } from './alerts.ts';
import { waitingSince } from './approvals.ts';
import { train } from './transport.ts';

const { paris, lyon, toulouse } = PLACES;
const { draft, waiting } = TripState;

/**
 * The spread of waitingSince(-1) adds an unsigned step, by which pendingSteps() finds the waiting
 * trip. The draft names no steps and gets the empty list from trip().
 */
export const chloes = (): Omit<TripSeed, 'owner'>[] => [
  {
    id: 5,
    state: waiting,
    purpose: 'Recruitment day',
    start: day(12, '08:00'),
    end: day(12, '19:30'),
    destination: lyon,
    ...waitingSince(-1),
    alerts: [demonstration('Lyon')],
    bookings: [train([paris, lyon], 12, '08:00', '10:02', 92)],
  },
  {
    id: 31,
    state: draft,
    purpose: 'Visit of the schools',
    start: day(38, '08:30'),
    end: day(39, '18:00'),
    destination: toulouse,
    bookings: [train([paris, toulouse], 38, '08:38', '12:58', 84, BookingState.requested)],
  },
];
