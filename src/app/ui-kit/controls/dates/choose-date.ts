import type { ModalResult, ModalService } from '@app/core/overlays/modal.service';
import type { TextKey } from '@app/core/texts/text-key';
import type { DateWindowComponent } from './date-window.component';

/** What the window is opened with. Dates and times are those of the place, as text; a zone behind them is not read. */
export interface DateChoice {
  presentation: ReturnType<DateWindowComponent['presentation']>;
  /** Where the window opens; without one, at the present moment. */
  value?: string | null;
  min?: string;
  max?: string;
  /** Offers to choose nothing: the answer is then null. */
  canClear?: boolean;
  /** The text of the button that takes the choice. */
  doneText?: TextKey;
}

/** Lets the user choose a day, a month, a time or a day with its time in a small window. */
export async function chooseDate(modals: ModalService, choice: DateChoice): Promise<ModalResult<string>> {
  const { DateWindowComponent } = await import('./date-window.component');
  return modals.show(DateWindowComponent, { ...choice }, { cssClass: 'modal-datetime-picker' });
}
