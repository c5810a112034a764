import { Directive, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ModalController } from '@ionic/angular/modal-controller';
import { exhaustMap, filter } from 'rxjs';
import type { ModalResult } from '@app/core/overlays/modal.service';
import { FormControlBase } from '@app/ui-kit/forms/form-control-base';
import type { DateWindowComponent } from './date-window.component';

/** What the window is opened with. */
export interface DateChoice {
  presentation: ReturnType<DateWindowComponent['presentation']>;
  value?: string | null;
  min?: string;
  max?: string;
  canClear?: boolean;
}

@Directive()
export abstract class DateControlBase extends FormControlBase<string | null> {
  private readonly modals = inject(ModalController);

  constructor() {
    super();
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
    const { DateWindowComponent: component } = await import('./date-window.component');
    const componentProps = { ...this.choice() };
    const modal = await this.modals.create({ component, componentProps, cssClass: 'modal-datetime-picker' });
    const closing = modal.onWillDismiss<string>() as Promise<ModalResult<string>>;
    await modal.present();
    const { data = null, role } = await closing;
    if (role === 'select') this.onChosen(data);
  }
}
