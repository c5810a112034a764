/*
 * Draws one button for each carbon estimate of a booking, and all of them open the same
 * explanatory page. With two or more estimates each button also carries the icon of its means of
 * transport, which tells the figures apart; a single one goes without.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { ImpactCarbone } from '@app/domain/travel/prestation.records';
import { EmpreinteCarbonePipe } from '@app/ui-kit/pipes/small.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** The carbon estimates of a booking; each leads to what they mean. */
@Component({
  selector: 'qel-empreinte-carbone-estimation',
  template: `
    @for (impact of impactList(); track $index) {
      <button
        type="button"
        [class.multiple]="impactList()!.length > 1"
        [class.empreinte-content-center]="isDetails()"
        (click)="openDescriptionModal()"
      >
        <i class="qel qel-leaf" aria-hidden="true"></i>
        @if (impactList()!.length > 1) {
          <i [class]="'qel qel-' + impact.typeTransport" aria-hidden="true"></i>
        }
        <span>{{ impact.empreinteCarbone | empreinteCarbone }} {{ 'kgCo2e' | translate }}</span>
      </button>
    }
  `,
  styleUrl: './empreinte-carbone-estimation.component.scss',
  imports: [EmpreinteCarbonePipe, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EmpreinteCarboneEstimationComponent {
  /**
   * Null, undefined and an empty list all draw nothing. The non-null assertions in the template
   * stand inside the loop over this list, so they are reached only when it exists.
   */
  readonly impactList = input<readonly ImpactCarbone[] | null>();
  /** On the card of a booking. */
  readonly isDetails = input(false);

  private readonly nav = inject(NavController);

  protected openDescriptionModal(): void {
    // Which estimate was tapped is not passed on: the address is the same for all.
    void this.nav.navigateForward('/travel-saisie/details-emission-carbone');
  }
}
