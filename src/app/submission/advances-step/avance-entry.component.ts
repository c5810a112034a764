import {
  ChangeDetectionStrategy,
  Component,
  type ElementRef,
  computed,
  inject,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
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

  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');

  /** What was typed and is no number; null once it is mended. */
  private readonly refused = signal<string | null>(null);
  /** The deduction is not what the user entered. */
  readonly isRefused = computed(() => this.refused() !== null);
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
    return this.refused() ?? (amount ? writeDecimal(amount) : '');
  });

  /** Leads the user to the field, with its error in sight below it. */
  focus(): void {
    const field = this.field().nativeElement;
    field.focus();
    field.scrollIntoView({ block: 'center' });
  }

  protected onChangeMontant(field: HTMLInputElement): void {
    const amount = field.value.trim() ? readDecimal(field.value) : 0;
    this.refused.set(Number.isNaN(amount) ? field.value : null);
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
