import { Pipe, PipeTransform, inject } from '@angular/core';
import { FormatService } from '@app/domain/format/format.service';

/** An amount read on a receipt or sent by a bank, whose currency may be unknown: then the number stands alone. */
@Pipe({ name: 'appReadAmount' })
export class ReadAmountPipe implements PipeTransform {
  private readonly format = inject(FormatService);

  transform(amount: number, currency: string | null | undefined): string {
    return currency ? this.format.formatCurrency(amount, currency.toUpperCase()) : this.format.formatDecimal(amount);
  }
}
