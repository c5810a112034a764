/*
 * Shows an alert on expenses whose missing receipts hold a note up, worded for one or for many.
 */
import { Injectable, inject } from '@angular/core';
import { DialogService } from '@app/core/overlays/dialog.service';
import type { TextKey } from '@app/core/texts/text-key';
import { FormatService } from '@app/domain/format/format.service';

/** Says that a note cannot go before its expenses have their receipts. */
@Injectable({ providedIn: 'root' })
export class BlockingReceiptsService {
  private readonly dialogs = inject(DialogService);
  private readonly format = inject(FormatService);

  /**
   * `messageForOne` changes the message for a single expense only; by default that is the same
   * text as for many. The promise settles with that of the dialog.
   */
  async alert(count: number, messageForOne: TextKey = 'fraisBloquantsMessage'): Promise<void> {
    await this.dialogs.alert({
      header: this.format.formatOneOrMany(count, 'fraisBloquantsSingle', 'fraisBloquants'),
      message: this.format.formatOneOrMany(count, messageForOne, 'fraisBloquantsMessage'),
    });
  }
}
