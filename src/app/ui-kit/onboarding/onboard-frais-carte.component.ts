/*
 * Explains how to change the type of an expense: two translated sentences around a pill with the
 * swap icon. It has no inputs and no changing state; the button of the card closes the modal.
 */
import { Component, inject } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { OwnWindow } from '@app/core/overlays/own-window';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { OnboardCardComponent } from './onboard-card.component';

@Component({
  selector: 'qel-onboard-frais-carte',
  template: `
    <qel-onboard-card image="assets/icon/onboard-cards.svg" icon="card" title="mesFraisCarte" (submitted)="onSubmit()">
      <p [innerHTML]="'changerLeTypeDuneDepense' | translate"></p>
      <span class="pill"><ion-icon name="swap-horizontal" aria-hidden="true" /></span>
      <p [innerHTML]="'situeAGaucheDeChaqueDepense' | translate"></p>
    </qel-onboard-card>
  `,
  styles: `
    .pill {
      display: inline-grid;
      place-items: center;
      width: 95px;
      height: 40px;
      border-radius: var(--radius-full);
      background: var(--color-sunken);
      font-size: 24px;
    }
  `,
  imports: [IonIcon, OnboardCardComponent, TranslatePipe],
})
export class OnboardFraisCarteComponent {
  private readonly ownWindow = inject(OwnWindow);

  protected onSubmit(): void {
    // With this role OnBoardService stores 'false' under firstTimeFraisCarte. After a close by the
    // backdrop nothing is stored, so the card can come up again.
    void this.ownWindow.close(undefined, 'submit');
  }
}
