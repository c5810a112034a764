import { Injectable, inject } from '@angular/core';
import { ModalController } from '@ionic/angular/modal-controller';
import type { ModalOptions } from '@ionic/angular';
import { ScreenOpener } from './screen-opener';

export type { ModalResult } from './screen-opener';

/** Windows that cover the page, or rise from its foot. */
@Injectable({ providedIn: 'root' })
export class ModalService extends ScreenOpener<Omit<ModalOptions, 'component' | 'componentProps'>> {
  protected readonly controller = inject(ModalController);
}
