import { modalKey } from '@app/core/overlays/modal-key';

/** One cumulative limit that is exceeded, and the expenses that count towards it. */
export const detailsLimiteCumul = modalKey<{ idLimiteVal: number }>('detailsLimiteCumul');

/** The approval steps of a note. With "isControle" it asks the approver for a decision, which its opener carries out. */
export const workflowControle = modalKey<
  { idNote: number; numPiece: string; libelle: string; isControle?: boolean },
  'approuve' | 'refus'
>('workflowControle');
