/*
 * Passes what the opened part of a card needs to its template: the kind, the element itself and
 * the details loaded for it.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { Prestation, PrestationDetails } from '@app/domain/travel/prestation.records';
import { CurrencyFormatPipe, DossierFormatPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { CellComponent } from '../cell.component';
import type { CardKind } from './card-kind';

/** The rest of a card, once its traveller has asked for it. */
@Component({
  selector: 'app-card-details',
  templateUrl: './card-details.component.html',
  styleUrl: './body.scss',
  imports: [CellComponent, CurrencyFormatPipe, DossierFormatPipe, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CardDetailsComponent {
  readonly kind = input.required<CardKind>();
  readonly presta = input.required<Prestation>();
  /**
   * May still be undefined while the card is already open, so the template cannot count on it as
   * it can on the two required inputs.
   */
  readonly details = input<PrestationDetails>();
}
