/*
 * Opens a date window when the field is tapped and hands the answer to the subclass, which says
 * through choice what to open and through onChosen what to do with the result.
 */
import { Directive, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { exhaustMap, filter } from 'rxjs';
import { ModalService } from '@app/core/overlays/modal.service';
import { FormControlBase } from '@app/ui-kit/forms/form-control-base';
import { type DateChoice, chooseDate } from './choose-date';

@Directive()
export abstract class DateControlBase extends FormControlBase<string | null> {
  private readonly modals = inject(ModalService);

  constructor() {
    super();
    // Taps on a locked field are dropped, and so are those that come while a window is open, so a
    // double tap opens one window.
    this.onItemClick$
      .pipe(
        filter(() => this.config().isModifiable),
        exhaustMap(() => this.open()),
        takeUntilDestroyed(),
      )
      .subscribe();
  }

  protected abstract readonly choice: () => DateChoice;
  protected abstract onChosen(value: string | null): void;

  private async open(): Promise<void> {
    const { data = null, role } = await chooseDate(this.modals, this.choice());
    // Null with this role means "none" was chosen; under another role the value stays untouched.
    if (role === 'select') this.onChosen(data);
  }
}
