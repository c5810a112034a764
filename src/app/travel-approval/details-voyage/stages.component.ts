/*
 * Draws a trip's stages as rows of a list, in the order in which the parent hands them over. Each
 * row takes its icon and headings from `ordre`: the first carries the departure heading, the last
 * the arrival heading, the rest neither. The departure town needs only its visibility flag to be
 * shown, the arrival town a label as well.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { EtapeTrajet } from '@app/domain/travel/controle.records';
import { CircuitRowComponent } from '@app/ui-kit/approval/circuit-row.component';
import { DateUtcPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** The way of a trip, stage by stage. A single stage is both the first and the last. */
@Component({
  selector: 'app-stages',
  template: `
    @for (stage of segments(); track $index) {
      @let isFirst = stage.ordre === 1;
      @let isLast = stage.ordre === segments().length;
      <qel-circuit-row [icon]="isFirst ? 'navigate-circle-outline' : isLast ? 'flag-outline' : 'location-outline'">
        @if (isFirst) {
          <strong>{{ 'departLe' | translate }}</strong>
        }
        @if (isLast) {
          <strong>
            @if (isFirst) {
              <ion-icon name="flag-outline" aria-hidden="true" />
            }
            {{ 'arriveeLe' | translate }}
          </strong>
        }
        <span class="muted">{{ stage.date | qelDateUtc: 'L LT' }}</span>
        @if (stage.villeDepartIsVisible) {
          <span>{{ stage.libelleVilleDepart }}</span>
        }
        @if (stage.villeArriveeIsVisible && stage.libelleVilleArrivee) {
          <ion-icon name="arrow-down" aria-hidden="true" />
          <span>{{ stage.libelleVilleArrivee }}</span>
        }
      </qel-circuit-row>
    }
  `,
  styles: `
    ion-icon {
      color: var(--color-text-muted);
      font-size: 18px;
      vertical-align: -3px;
    }
  `,
  imports: [CircuitRowComponent, DateUtcPipe, IonIcon, TranslatePipe],
  host: { role: 'list' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StagesComponent {
  /**
   * `ordre` must run from 1 to the length of this list, because the template compares it with both
   * ends. Of three stages, 1 is the departure, 3 the arrival and 2 gets the plain location icon;
   * counted from 0, no stage would be the arrival.
   */
  readonly segments = input.required<readonly EtapeTrajet[]>();
}
