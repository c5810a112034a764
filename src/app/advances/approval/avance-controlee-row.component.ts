import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import type { Avance } from '@app/domain/advances/advances.records';
import { FormatService } from '@app/domain/format/format.service';
import { BadgeColor } from '@app/domain/format/state-texts';
import { BadgeComponent } from '@app/ui-kit/badges/badge.component';
import { SwipeRowComponent } from '@app/ui-kit/lists/swipe-row.component';
import { CurrencyFormatPipe, DayPipe, EtatAvanceFormatPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** An advance that the approver has decided on. */
@Component({
  selector: 'app-avance-controlee-row',
  template: `
    @let shown = avance();
    @let amount = shown.montantDemande | qelCurrencyFormat: shown.devise?.code;
    <qel-swipe-row [item]="shown" (tap)="tap.emit()">
      <span class="row">
        <strong [class.granted]="color() === BadgeColor.Green" [class.refused]="color() === BadgeColor.Red">
          {{ shown.personne?.nom }} {{ shown.personne?.prenom }}{{ amount && ' - ' + amount }}
        </strong>
        <span class="line">
          <span class="muted">{{ 'montantDemande' | translate }}</span>
          <span class="amount">{{ amount }}</span>
        </span>
        <span class="line muted">
          <span class="date">{{ shown.dateDemande | qelDay }}</span>
          <span class="etat">
            <qel-badge small [text]="shown.statut! | qelEtatAvanceFormat" [type]="color()" />
            @if (shown.dateDernierControle) {
              <i>{{ 'valideRefuseLeDate' | translate: (shown.dateDernierControle | qelDay) }}</i>
            }
          </span>
        </span>
      </span>
    </qel-swipe-row>
  `,
  styleUrl: '../../ui-kit/lists/rows.scss',
  styles: `
    .granted {
      color: var(--ion-color-success);
    }
    .refused {
      color: var(--color-danger-text);
    }
    .etat {
      text-align: end;
    }
    i {
      margin-inline-start: var(--space-1);
    }
    i,
    .date {
      white-space: nowrap;
    }
  `,
  imports: [BadgeComponent, CurrencyFormatPipe, DayPipe, EtatAvanceFormatPipe, SwipeRowComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AvanceControleeRowComponent {
  private readonly format = inject(FormatService);

  readonly avance = input.required<Avance>();
  readonly tap = output();

  protected readonly BadgeColor = BadgeColor;
  protected readonly color = computed(() => this.format.formatEtatAvanceToBadgeColor(this.avance().statut!));
}
