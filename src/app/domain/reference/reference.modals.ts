import { modalKey } from '@app/core/overlays/modal-key';
import type { Nature } from './reference.records';

/** Every nature of a note, by category or in one list. */
export const pickNature = modalKey<{ idNote: number; date: string }, Nature>('pickNature');
