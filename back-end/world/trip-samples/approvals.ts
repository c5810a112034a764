/*
 * Builds approval steps signed by Bruno or still open, and pairs them with the time of submission.
 */
import { day } from '../days.ts';
import { BRUNO, type Step } from '../signatories.ts';

export const manager = (signed?: Step['signed']): Step => {
  return { label: 'Manager', signatory: BRUNO, isParallel: false, signed };
};
export const byBruno = (at: string, refuses = false) => ({ at, by: 2, inNameOf: 2, refuses });
/**
 * Handed in one day before the signature: approvedOn(-3) is submitted on day -4.
 */
export const approvedOn = (offset: number) => ({
  submitted: day(offset - 1, '09:10'),
  steps: [manager(byBruno(day(offset, '15:30')))],
});
export const waitingSince = (offset: number) => ({ submitted: day(offset, '17:05'), steps: [manager()] });
