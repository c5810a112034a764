/*
 * Explains the ways to add a receipt: by photo and, where the setting allows it, by importing a
 * document. The setting is asked for as the modal enters and lands in a signal, so the second
 * entry appears once the answer is there. The button works without waiting for it.
 */
import { Component, inject, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import { OwnWindow } from '@app/core/overlays/own-window';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { OnboardCardComponent } from './onboard-card.component';

@Component({
  selector: 'qel-onboard-mes-justifs',
  template: `
    <qel-onboard-card
      image="assets/icon/onboard-receipts.svg"
      icon="images"
      title="mesJustificatifs"
      (submitted)="onSubmit()"
    >
      <p>{{ 'onBoardMesJustifsDescription' | translate }}</p>
      <ul>
        <li>
          <ion-icon name="camera" aria-hidden="true" />
          <span [innerHTML]="'enPrenantUnePhoto' | translate"></span>
        </li>
        @if (activationPdfLigne()) {
          <li>
            <ion-icon name="document-text" aria-hidden="true" />
            <span [innerHTML]="'enImportantUnDocument' | translate"></span>
          </li>
        }
      </ul>
    </qel-onboard-card>
  `,
  styles: `
    ul {
      display: flex;
      justify-content: center;
      gap: var(--space-4);
      margin: 0;
      padding: 0;
      list-style: none;
    }

    li {
      flex: 1;
      max-width: 160px;
    }

    ion-icon {
      display: block;
      margin: 0 auto var(--space-1);
      color: var(--color-primary-text);
      font-size: 28px;
    }
  `,
  imports: [IonIcon, OnboardCardComponent, TranslatePipe],
})
export class OnboardMesJustifsComponent {
  private readonly justifs = inject(JustifsService);
  private readonly ownWindow = inject(OwnWindow);

  /** PDF files are accepted too. */
  protected readonly activationPdfLigne = signal(false);

  /**
   * A lifecycle hook of Ionic, called before the view comes on screen. Angular itself doesn't call
   * it, so a component rendered outside Ionic's navigation or overlays would keep the setting at
   * false.
   */
  ionViewWillEnter(): void {
    this.justifs.activationPdfLigne().subscribe({
      next: (active) => this.activationPdfLigne.set(active),
      // On failure the signal keeps its value, false at first, and the card simply shows the photo
      // entry alone.
      error: (error) => console.warn('PDF setting unknown', error),
    });
  }

  protected onSubmit(): void {
    // The role, not the data, tells OnBoardService to store that the card was seen.
    void this.ownWindow.close(undefined, 'submit');
  }
}
