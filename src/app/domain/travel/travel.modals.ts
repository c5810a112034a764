import { modalKey } from '@app/core/overlays/modal-key';

/** The attachments of a trip. An approver ("isControle") can only read them. */
export const piecesJointes = modalKey<{ idVoyage: number | string; isControle: boolean; canAdd?: boolean }>(
  'piecesJointes',
);

/** The services and documents that a trip's timeline does not show; an approver passes 1 for "controle". */
export const documentsVoyage = modalKey<{ idVoyage: number | string; controle: false | 1 }>('documentsVoyage');
