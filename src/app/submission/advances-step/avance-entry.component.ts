import { ChangeDetectionStrategy, Component, computed, inject, input, output, signal } from '@angular/core';
import dayjs from 'dayjs';
import type { Devise } from '@app/core/records';
import type { ImputationAvance } from '@app/domain/approval/imputation.records';
import { FormatService } from '@app/domain/format/format.service';
import { readDecimal, writeDecimal } from '@app/ui-kit/forms/decimal';
import { FigureDirective } from '@app/ui-kit/forms/figure.directive';
import { ControlErrorComponent } from '@app/ui-kit/forms/control-error.component';
import { SelectComponent } from '@app/ui-kit/forms/select.component';
import { CurrencyFormatPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { shownAmount } from './deduction-rules';

export interface TypedAmount {
  amount: number;
  inNoteCurrency: boolean;
}

/** Lets the user say how much an advance pays, in its own currency or in the note's. */
@Component({
  selector: 'app-avance-entry',
  templateUrl: './avance-entry.component.html',
  styleUrl: './avance-entry.component.scss',
  imports: [ControlErrorComponent, CurrencyFormatPipe, FigureDirective, SelectComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AvanceEntryComponent {
  readonly avance = input.required<ImputationAvance>();
  readonly disabled = input(false);
  readonly entered = output<TypedAmount>();

  private readonly format = inject(FormatService);

  /** What was typed is no number. */
  protected readonly isRefused = signal(false);
  protected readonly inNoteCurrency = signal(true);
  protected readonly isForeign = computed(() => this.avance().devise.code !== this.avance().codeDeviseNote);
  protected readonly devises = computed(() =>
    [this.avance().devise, { code: this.avance().codeDeviseNote }].map((devise) => ({
      value: devise.code,
      text: this.formatDevise(devise),
    })),
  );
  /** What the field shows when nobody is typing. */
  protected readonly text = computed(() => {
    const amount = shownAmount(this.avance(), this.inNoteCurrency());
    return amount ? writeDecimal(amount) : '';
  });

  protected onChangeMontant(field: HTMLInputElement): void {
    const amount = field.value.trim() ? readDecimal(field.value) : 0;
    this.isRefused.set(Number.isNaN(amount));
    if (this.isRefused()) return;
    this.entered.emit({ amount: amount > 0 ? amount : 0, inNoteCurrency: this.inNoteCurrency() });
    field.value = this.text();
  }

  /** The same deduction in the other currency, where it may round to another amount. */
  protected onChangeDevise(code: string): void {
    this.inNoteCurrency.set(code === this.avance().codeDeviseNote);
    const amount = shownAmount(this.avance(), this.inNoteCurrency());
    this.entered.emit({ amount, inNoteCurrency: this.inNoteCurrency() });
  }

  protected formatDevise(devise: Pick<Devise, 'code'>): string {
    return this.format.formatDevise(devise, dayjs.locale());
  }
}
