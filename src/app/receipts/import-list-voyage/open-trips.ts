import { EtatVoyage } from '@app/domain/travel/travel.records';

/** Those that still take attachments. */
export const OPEN_TRIPS = [EtatVoyage.EnCreation, EtatVoyage.EnValidation, EtatVoyage.Validee];
