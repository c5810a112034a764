/*
 * Names the window that NetworkService lays over the current page.
 */
import { modalKey } from '@app/core/overlays/modal-key';

export const informationOffline = modalKey('informationOffline');
