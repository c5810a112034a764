import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import type { Avance } from '@app/domain/advances/advances.records';
import { APPROVE_OPTION, REFUSE_OPTION, SwipeRowComponent } from '@app/ui-kit/lists/swipe-row.component';
import { CurrencyFormatPipe, DayPipe } from '@app/ui-kit/pipes/format.pipes';

/** A request that waits for the approver. */
@Component({
  selector: 'app-avance-a-controler-row',
  template: `
    @let shown = avance();
    <qel-swipe-row
      [item]="shown"
      [start]="REFUSE"
      [end]="APPROVE"
      (tap)="tap.emit()"
      (onStart)="refuse.emit()"
      (onEnd)="approve.emit()"
    >
      <span class="row">
        <span class="line">
          <strong>{{ shown.personne?.nom }} {{ shown.personne?.prenom }}</strong>
          <span class="amount">{{ shown.montantDemande | qelCurrencyFormat: shown.devise?.code }}</span>
        </span>
        <span>{{ shown.societe?.libelle }}</span>
        <span class="muted">{{ shown.dateDemande | qelDay }}</span>
      </span>
    </qel-swipe-row>
  `,
  styleUrl: '../../ui-kit/lists/rows.scss',
  imports: [CurrencyFormatPipe, DayPipe, SwipeRowComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AvanceAControlerRowComponent {
  readonly avance = input.required<Avance>();
  readonly tap = output();
  readonly refuse = output();
  readonly approve = output();

  protected readonly APPROVE = APPROVE_OPTION;
  protected readonly REFUSE = REFUSE_OPTION;
}
