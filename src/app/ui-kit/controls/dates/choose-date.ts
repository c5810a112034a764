import type { ModalResult, ModalService } from '@app/core/overlays/modal.service';
import type { DateWindowComponent } from './date-window.component';

/** What the window is opened with. */
export interface DateChoice {
  presentation: ReturnType<DateWindowComponent['presentation']>;
  value?: string | null;
  min?: string;
  max?: string;
  canClear?: boolean;
}

/** Lets the user choose a day, a month or a time in a small window. */
export async function chooseDate(modals: ModalService, choice: DateChoice): Promise<ModalResult<string>> {
  const { DateWindowComponent } = await import('./date-window.component');
  return modals.show(DateWindowComponent, { ...choice }, { cssClass: 'modal-datetime-picker' });
}
