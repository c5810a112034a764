import { modalKey } from '@app/core/overlays/modal-key';
import type { OriginMenu } from './notes.records';

/** What the menu of a note has to know. */
export interface ValeursMenuNote {
  origin: OriginMenu;
  idNote: number;
  /** The user works for somebody else. */
  delegue: boolean;
  showCalendaire: boolean;
  affichageDossierSuppletifControleur?: boolean;
  isDossierSupp?: boolean;
  typeCompteur?: number;
  typeDisplayCompteurVehicule?: number;
  hasFraisKm?: boolean;
  hasDefaultVehicleFlagged?: boolean;
}

/**
 * What can be done with a whole note, as a popover. Leaves with the role "calendaire" or "fullscreen" when the page is
 * to open that view of its note.
 */
export const menuNote = modalKey<{ values: ValeursMenuNote }>('menuNote');
