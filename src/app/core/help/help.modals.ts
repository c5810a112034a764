import { modalKey } from '@app/core/overlays/modal-key';

/** Asks somebody who does not like the application what is wrong. */
export const avisNegatif = modalKey('avisNegatif');
