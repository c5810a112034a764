/*
 * Ties the 'pushInfo' modal key to its input and result types.
 */
import { modalKey } from '@app/core/overlays/modal-key';
import type { PushInfo, PushInfoLue } from './push-info.records';

export const pushInfo = modalKey<{ value: { infosDetaillee: PushInfo } }, PushInfoLue>('pushInfo');
