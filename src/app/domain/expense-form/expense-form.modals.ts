import { modalKey } from '@app/core/overlays/modal-key';
import type { InvitesConfig } from './champs.records';
import type { Invite } from './invites.records';

/** Corrects a health professional who is in no directory. */
export const editPsNonRef = modalKey<{ invite: Invite }, Invite>('editPsNonRef');

/** Chooses a guest of an expense. */
export const pickInvite = modalKey<{ config: Partial<InvitesConfig>; editControle?: boolean }, Invite>('pickInvite');

/** Date and nature, by its id, of a mileage allowance. */
export const saisieFraisIndemKilo = modalKey<{ idNote: number }, { date: string; nature: number }>(
  'saisieFraisIndemKilo',
);
