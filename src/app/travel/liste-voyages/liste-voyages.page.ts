/*
 * Shows the user's trips page by page and leads from one of them to its details. On entry the list
 * is told to start with its first page, and it gets a function that asks the travel service for
 * whichever page it wants: the list keeps the paging, the service the request. Of a chosen trip
 * only the id goes on, as part of the address.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { PagedList } from '@app/core/http/paged-list';
import { TravelSaisieVoyagesService } from '@app/domain/travel/travel-saisie-voyages.service';
import type { VoyageResume } from '@app/domain/travel/travel.records';
import { PagedListComponent } from '@app/ui-kit/lists/paged-list.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { NavBarComponent } from '@app/ui-kit/navigation/nav-bar/nav-bar.component';
import { TranslateOneOrManyPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { EmptyStateComponent } from '@app/ui-kit/widgets/empty-state.component';
import { VoyageCardComponent } from './voyage-card.component';

/** The user's trips, the latest first. */
@Component({
  selector: 'app-liste-voyages',
  templateUrl: './liste-voyages.page.html',
  styleUrl: './liste-voyages.page.scss',
  imports: [
    BandeauTravaillerPourComponent,
    EmptyStateComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonTitle,
    IonToolbar,
    NavBarComponent,
    PagedListComponent,
    TranslateOneOrManyPipe,
    TranslatePipe,
    VoyageCardComponent,
  ],
})
export class ListeVoyagesPage {
  private readonly nav = inject(NavController);
  private readonly voyages = inject(TravelSaisieVoyagesService);

  /**
   * The id tells one trip from another here, so it has to be unique among the trips.
   */
  protected readonly list = new PagedList<VoyageResume>(({ id }) => id);

  /**
   * Ionic keeps a page alive beneath the pages pushed over it, so ngOnInit would not run again on
   * the way back. This hook does, and a trip changed meanwhile is fetched anew.
   */
  ionViewWillEnter(): void {
    void this.list.first((page) => this.voyages.voyages(page));
  }

  protected onSelectVoyage(id: number): void {
    void this.nav.navigateForward(`/travel-saisie/details-voyage/${id}`);
  }

  /**
   * Home becomes the new root of the stack, so going back from there does not return to this list.
   */
  protected onRetourAccueil(): void {
    void this.nav.navigateRoot('/home');
  }
}
