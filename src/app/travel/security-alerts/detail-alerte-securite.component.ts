/*
 * Shows one security alert and, where reading it is required, lets the user confirm that with a
 * checkbox. Ticking the box only sets a local signal; the request goes out when the button at the
 * foot is pressed. The window then closes if the confirmation went through, and stays open
 * otherwise. The arrow in the header closes it without sending anything, whatever the box says.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { map } from 'rxjs';
import { ActionService } from '@app/core/overlays/action.service';
import { OwnWindow } from '@app/core/overlays/own-window';
import { AlertesSecuriteService } from '@app/domain/travel/alertes-securite.service';
import type { AlerteSecurite, OrigineUserTravel } from '@app/domain/travel/alertes.records';
import { TravelPictoAlerteComponent } from '@app/ui-kit/badges/travel-picto-alerte.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { LabelledPipe, TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { MarkupDirective } from '@app/ui-kit/widgets/markup.directive';

/** One security alert. Some have to be confirmed as read: only the button below does that, not the way back. */
@Component({
  selector: 'app-detail-alerte-securite',
  template: `
    <ion-header class="ion-no-border">
      <qel-back-toolbar class="whole" [text]="alerte().libelle" (back)="onBack()" />
    </ion-header>
    <ion-content>
      <qel-bandeau-travailler-pour />
      <article>
        <qel-travel-picto-alerte [nivAlerteMax]="alerte().niveau" />
        <p class="zone">
          <ion-icon name="location-outline" aria-hidden="true" />
          {{ 'zone' | labelled: (alerte().zone === ' ' ? ('monde' | translate) : alerte().zone) }}
        </p>
        <div class="message" [qelMarkup]="alerte().message"></div>
      </article>
    </ion-content>
    <ion-footer>
      <ion-toolbar>
        @if (alerte().isLectureExigee) {
          <ion-checkbox
            labelPlacement="end"
            justify="start"
            [checked]="checkFixe() || checked()"
            [disabled]="checkFixe()"
            (ionChange)="checked.set($event.detail.checked)"
          >
            {{ 'jaiCompris' | translate }}
          </ion-checkbox>
        }
        <ion-button expand="block" (click)="fermer()">
          <ion-icon slot="start" name="close" aria-hidden="true" />
          {{ 'fermer' | translate }}
        </ion-button>
      </ion-toolbar>
    </ion-footer>
  `,
  styleUrl: './detail-alerte-securite.component.scss',
  imports: [
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    IonButton,
    IonCheckbox,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonToolbar,
    LabelledPipe,
    MarkupDirective,
    TranslatePipe,
    TravelPictoAlerteComponent,
  ],
})
export class DetailAlerteSecuriteComponent {
  readonly alerte = input.required<AlerteSecurite>();
  /**
   * Needed, with originUserTravel, only for the confirmation: the service wants the trip and the
   * origin beside the id of the alert.
   */
  readonly idVoyage = input.required<string>();
  readonly originUserTravel = input.required<OrigineUserTravel>();

  private readonly actions = inject(ActionService);
  private readonly ownWindow = inject(OwnWindow);
  private readonly service = inject(AlertesSecuriteService);

  /** It was confirmed before, for good. */
  protected readonly checkFixe = computed(() => this.alerte().isLectureExigee && this.alerte().isLue);
  /**
   * Holds the tick of this opening only. An alert read before does not set it: the template shows
   * the box ticked through checkFixe, and disabled.
   */
  protected readonly checked = signal(false);

  protected onBack(): void {
    void this.ownWindow.close();
  }

  /**
   * Three cases: with the box unticked it closes at once and the alert stays unconfirmed; with an
   * alert read before it closes at once too; with a fresh tick it confirms first and closes after.
   */
  protected async fermer(): Promise<void> {
    // The order of the tests matters: the request stands last, so it is sent only for a fresh
    // tick. A falsy result from the run returns early, and the user can press again with the tick
    // still in place.
    if (this.checked() && !this.checkFixe() && !(await this.actions.run(() => this.confirm()))) return;
    await this.ownWindow.close();
  }

  /**
   * Whatever the service answers becomes true, as fermer() takes a falsy result for a failure and
   * an empty answer would look like one. An error passes through map untouched.
   */
  private confirm() {
    return this.service
      .confirmationLectureAlertesMission(this.idVoyage(), this.alerte().id, this.originUserTravel())
      .pipe(map(() => true));
  }
}
