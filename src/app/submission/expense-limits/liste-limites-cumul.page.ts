/*
 * Lists the limits held by ListeLimitesCumulService, in groups, or an empty state when there are
 * none. LimitsService turns the stored list into rows and also opens the details of a limit that
 * is tapped. The page keeps no list of its own, so the service has to be filled before the page
 * opens.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { ListeLimitesCumulService } from '@app/domain/approval/liste-limites-cumul.service';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { EmptyStateComponent } from '@app/ui-kit/widgets/empty-state.component';
import { LimitGroupsComponent } from '../parts/limit-groups.component';
import { LimitsService } from '../parts/limits.service';

/** The cumulative limits that one expense exceeds, when there are several. */
@Component({
  selector: 'app-liste-limites-cumul',
  template: `
    <ion-header class="ion-no-border">
      <qel-back-toolbar [text]="'limitesEnCumulTitre' | translate" (back)="onBack()" />
    </ion-header>
    <ion-content>
      <qel-bandeau-travailler-pour />
      <app-limit-groups [limites]="rows()" (open)="limits.detailsLimites($event)" />
      @if (!rows().length) {
        <qel-empty-state>
          <p>{{ 'aucunElement' | translate }}</p>
        </qel-empty-state>
      }
    </ion-content>
  `,
  imports: [
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    EmptyStateComponent,
    IonContent,
    IonHeader,
    LimitGroupsComponent,
    TranslatePipe,
  ],
})
export class ListeLimitesCumulPage {
  private readonly liste = inject(ListeLimitesCumulService);
  protected readonly limits = inject(LimitsService);

  /**
   * The groups and the empty state read the same rows, so they cannot disagree.
   */
  protected readonly rows = computed(() => this.limits.ofFrais(this.liste.getAll()));

  /**
   * Ionic calls this once the transition away is over. Clearing earlier could show the empty state
   * while the page slides out.
   */
  ionViewDidLeave(): void {
    this.liste.clear();
  }

  /**
   * The way back is left to the service that holds the list.
   */
  protected onBack(): Promise<void> {
    return this.liste.backToConsultation();
  }
}
