import { modalKey } from '@app/core/overlays/modal-key';

export interface Named {
  readonly id: number;
}

/** The details of a person, in a popover. Answers with the very record given. */
export const contact = modalKey<{ personne?: Named | null; invite?: Named | null; select?: boolean }, Named>('contact');
