import { ChangeDetectionStrategy, Component, booleanAttribute, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { Frais } from '@app/domain/notes/frais.records';
import { CurrencyFormatPipe, DayPipe, NatureFormatPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** The expenses that need a receipt before their note can go. They do not open. */
@Component({
  selector: 'app-missing-receipts',
  templateUrl: './missing-receipts.component.html',
  styleUrl: './missing-receipts.component.scss',
  imports: [CurrencyFormatPipe, DayPipe, IonIcon, NatureFormatPipe, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MissingReceiptsComponent {
  readonly frais = input.required<readonly Frais[]>();
  /** Marks who paid, instead of whose card was used. */
  readonly marksPayer = input(false, { transform: booleanAttribute });
}
