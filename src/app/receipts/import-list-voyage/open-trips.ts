import { EtatVoyage } from '@app/core/enums';

/** Those that still take attachments. */
export const OPEN_TRIPS = [EtatVoyage.EnCreation, EtatVoyage.EnValidation, EtatVoyage.Validee];
