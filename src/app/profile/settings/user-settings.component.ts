/*
 * Shows the user's settings from UserSettingsStore: a retry button after a failed load,
 * placeholders while there is no value, then a card for each setting. A card is left out only when
 * its value is null, since 0 for the photo and false for the notifications are real values that
 * must be shown. What the user picks goes to the store, whose settings change at once, so the
 * cards follow without any state here.
 */
import { Component, computed, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { ContextService } from '@app/core/context/context.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { PhotoChoiceComponent } from './photo-choice.component';
import { UserSettingsStore } from './user-settings.store';

/** What the back-end keeps for the user: each card appears with its value. */
@Component({
  selector: 'app-user-settings',
  template: `
    @if (store.loaded.hasFailed()) {
      <section class="card">
        <p role="status">{{ 'errHappen' | translate }}</p>
        <ion-button fill="outline" expand="block" (click)="store.load()">{{ 'reessayer' | translate }}</ion-button>
      </section>
    } @else if (!store.loaded.value()) {
      <ion-skeleton-text animated />
      <ion-skeleton-text animated />
    } @else {
      @if (actionPhoto() !== null) {
        <section class="card">
          <h2>{{ 'boutonAppareilPhoto' | translate }}</h2>
          <p>{{ 'actionBoutonAppareilPhoto' | translate }}</p>
          <app-photo-choice [value]="actionPhoto()" (choose)="store.onSelectActionPhoto($event)" />
        </section>
      }
      @if (store.notifChecked.value() !== null) {
        <section class="card">
          <h2>{{ 'zephNotifications' | translate }}</h2>
          <ion-toggle
            enableOnOffLabels
            justify="space-between"
            [checked]="!!store.notifChecked.value()"
            (ionChange)="store.switchChangeNotif($event.detail.checked)"
          >
            {{ 'activerNotifications' | translate }}
          </ion-toggle>
        </section>
      }
    }
  `,
  styleUrl: './card.scss',
  styles: `
    ion-toggle {
      display: flex;
      align-items: center;
      min-height: var(--touch);
    }
    ion-skeleton-text {
      height: 120px;
      margin: 0 0 var(--space-4);
      border-radius: var(--radius-l);
    }
  `,
  imports: [IonButton, IonSkeletonText, IonToggle, PhotoChoiceComponent, TranslatePipe],
})
export class UserSettingsComponent {
  /**
   * Used to hide the photo card: with accesHomologacion set, actionPhoto gives null whatever the
   * store holds. Without a user the store's own value counts.
   */
  private readonly context = inject(ContextService);
  /**
   * Provided by the settings page and not here, so this is the instance which that page loads.
   * Providing it again in this component would give a second, empty one.
   */
  protected readonly store = inject(UserSettingsStore);

  /** Who works with certified receipts has no choice. */
  protected readonly actionPhoto = computed(() =>
    this.context.user()?.utilisateur?.accesHomologacion ? null : this.store.actionPhoto.value(),
  );
}
