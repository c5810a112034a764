import { Injectable, inject } from '@angular/core';
import { ModalService, type ModalResult } from '@app/core/overlays/modal.service';
import type { PickerEntry } from './picker-entry';

/** Lets the user choose one item out of a list, from any screen. */
@Injectable({ providedIn: 'root' })
export class PickerService {
  private readonly modals = inject(ModalService);

  openPicker<T>(entry: PickerEntry<T>): Promise<ModalResult<T>> {
    return this.modals.open<T>('searchPicker', { entry });
  }
}
