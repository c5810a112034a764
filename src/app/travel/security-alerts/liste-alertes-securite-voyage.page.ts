/*
 * Lists the security alerts of one trip and opens each in a window of its own. The trip and the
 * origin of the user come in as inputs and go along with every step: the request for the alerts,
 * the detail window and the address to go back to. The alerts are loaded on entry, dropped on
 * leaving, and loaded again after a detail has been shown.
 */
import { Component, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { NavController } from '@ionic/angular/nav-controller';
import { Loaded } from '@app/core/http/loaded';
import { ModalService } from '@app/core/overlays/modal.service';
import { AlertesSecuriteService } from '@app/domain/travel/alertes-securite.service';
import type { AlerteSecurite, OrigineUserTravel } from '@app/domain/travel/alertes.records';
import { TravelPictoAlerteComponent } from '@app/ui-kit/badges/travel-picto-alerte.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { DateUtcPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { EmptyStateComponent } from '@app/ui-kit/widgets/empty-state.component';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { tripAddress } from '../trip-address';
import { DetailAlerteSecuriteComponent } from './detail-alerte-securite.component';

/** The security alerts of a trip, for its traveller and for its approver. */
@Component({
  selector: 'app-liste-alertes-securite-voyage',
  templateUrl: './liste-alertes-securite-voyage.page.html',
  styleUrl: './liste-alertes-securite-voyage.page.scss',
  imports: [
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    DateUtcPipe,
    EmptyStateComponent,
    IonContent,
    IonHeader,
    IonIcon,
    IonSkeletonText,
    LoadFailedComponent,
    TranslatePipe,
    TravelPictoAlerteComponent,
  ],
})
export class ListeAlertesSecuriteVoyagePage {
  readonly idVoyage = input.required<string>();
  /**
   * Arrives as text and is turned into the number of the enum, so '2' becomes 2. Text that is no
   * number becomes NaN; nothing here checks for that.
   */
  readonly originUserTravel = input.required<OrigineUserTravel, string>({ transform: Number });

  private readonly modals = inject(ModalService);
  private readonly nav = inject(NavController);
  private readonly service = inject(AlertesSecuriteService);

  protected readonly alertes = new Loaded<AlerteSecurite[]>();

  ionViewWillEnter(): void {
    this.load();
  }

  /**
   * Pairs with ionViewWillEnter: Ionic may keep the page alive after it is left, and the next
   * entry loads afresh.
   */
  ionViewWillLeave(): void {
    this.alertes.drop();
  }

  protected load(): void {
    void this.alertes.load(this.service.alertesSecuriteVoyage(this.idVoyage(), this.originUserTravel()));
  }

  /**
   * The result of the window is not looked at, so the list is loaded again whether or not the
   * alert was confirmed.
   */
  protected async detailAlerte(alerte: AlerteSecurite): Promise<void> {
    const idVoyage = this.idVoyage();
    await this.modals.show(DetailAlerteSecuriteComponent, {
      alerte,
      idVoyage,
      originUserTravel: this.originUserTravel(),
    });
    // Has to come after the await: a confirmation changes what the service reports as read, and an
    // earlier request could still bring the old state.
    this.load();
  }

  /**
   * The way back depends on who is looking, hence the origin. If tripAddress yields no address the
   * page stays where it is.
   */
  protected back(): void {
    const address = tripAddress(this.idVoyage(), this.originUserTravel());
    if (address) void this.nav.navigateBack(address);
  }
}
