/*
 * Shows one advance request as a swipeable row: date, state, title, requested amount and, for
 * some, the amount still available. What it displays is derived from the single avance input
 * through computed signals, so a new input object refreshes the row even under OnPush. The wording
 * of the state comes from etatLine, which the groups of the list share.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { type Avance, EtatAvance } from '@app/domain/advances/advances.records';
import { SwipeRowComponent } from '@app/ui-kit/lists/swipe-row.component';
import { CurrencyFormatPipe, DayPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { etatLine } from './groupes';

/** A request in its owner's list. */
@Component({
  selector: 'app-avance-demandee-row',
  template: `
    @let shown = avance();
    <qel-swipe-row [item]="shown" (tap)="tap.emit()">
      <span class="row">
        <span class="line">
          <span class="date">{{ shown.dateDemande | qelDay }}</span>
          @if (etat(); as etat) {
            <span class="etat">
              @if (isRefused()) {
                <ion-icon name="close-circle" color="danger" aria-hidden="true" />
              }
              {{ etat | translate }}
            </span>
          }
        </span>
        <strong>{{ titre() }}</strong>
        <span class="line">
          <span class="muted">{{ 'montantDemande' | translate }}</span>
          <span class="amount">{{ shown.montantDemande | qelCurrencyFormat: shown.codeDevise }}</span>
        </span>
        @if (hasDispo()) {
          <span class="line">
            <span class="muted">{{ 'montantDisponible' | translate }}</span>
            <span class="amount">{{ shown.montantDispo | qelCurrencyFormat: shown.codeDeviseAvance }}</span>
          </span>
        }
      </span>
    </qel-swipe-row>
  `,
  styleUrl: '../../ui-kit/lists/rows.scss',
  styles: `
    .date {
      color: var(--color-primary-text);
      font-size: var(--text-s);
      font-weight: 600;
    }
    .etat {
      font-size: var(--text-s);
    }
    ion-icon {
      font-size: 18px;
      vertical-align: -3px;
    }
  `,
  imports: [CurrencyFormatPipe, DayPipe, IonIcon, SwipeRowComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AvanceDemandeeRowComponent {
  readonly avance = input.required<Avance>();
  /**
   * Carries no value, so whoever listens has to know which advance the row was given.
   */
  readonly tap = output();

  /**
   * Looks at the state alone. A refused request that is also closed keeps the icon, although
   * etatLine then says 'cloturee'.
   */
  protected readonly isRefused = computed(() => this.avance().statut === EtatAvance.Refusee);
  /**
   * Null means there is nothing to explain, and the template then leaves out the whole span, icon
   * included.
   */
  protected readonly etat = computed(() => etatLine(this.avance()));
  /**
   * Number 12 and label Lyon give "12 - Lyon". If one is missing the other stands alone, without a
   * dash.
   */
  protected readonly titre = computed(() => {
    const { libelleAvance, numeroAvance } = this.avance();
    return [numeroAvance, libelleAvance].filter(Boolean).join(' - ');
  });
  /** Of what was granted. */
  protected readonly hasDispo = computed(() => !!this.avance().cloturee || this.avance().statut === EtatAvance.Validee);
}
