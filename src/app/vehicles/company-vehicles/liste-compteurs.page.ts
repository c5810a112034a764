/*
 * Lists vehicles and leads from there to the readings of the chosen one. A reading can also be
 * entered straight from the list, through the same modal form that the readings page opens, but
 * without a vehicle given in advance. The list is requested on each entry and again after a
 * successful form, and a request made by hand takes the same path through the load method.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { NavController } from '@ionic/angular/nav-controller';
import { Loaded } from '@app/core/http/loaded';
import { ModalService } from '@app/core/overlays/modal.service';
import type { VehiculeSociete } from '@app/domain/vehicles/releve-compteur.records';
import { ReleveCompteurService } from '@app/domain/vehicles/releve-compteur.service';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { NavBarComponent } from '@app/ui-kit/navigation/nav-bar/nav-bar.component';
import { TranslateOneOrManyPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { EmptyStateComponent } from '@app/ui-kit/widgets/empty-state.component';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { SansContextSaisieCompteurFormComponent } from '../company-readings/sans-context-saisie-compteur-form.component';
import { VehicleRowComponent } from '../readings/vehicle-row.component';

/** The company vehicles that the user drives, whose odometers he reads now and then. */
@Component({
  selector: 'app-liste-compteurs',
  templateUrl: './liste-compteurs.page.html',
  styleUrl: './liste-compteurs.page.scss',
  imports: [
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    EmptyStateComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonSkeletonText,
    LoadFailedComponent,
    NavBarComponent,
    TranslateOneOrManyPipe,
    TranslatePipe,
    VehicleRowComponent,
  ],
})
export class ListeCompteursPage {
  private readonly compteurs = inject(ReleveCompteurService);
  private readonly nav = inject(NavController);
  private readonly modals = inject(ModalService);

  /**
   * The vehicles sit one level down, under "data", so an empty list is still an object and can be
   * told from a list that has no value yet.
   */
  protected readonly listeVehicules = new Loaded<{ data: VehiculeSociete[] }>();

  /**
   * Coming back from the readings of a vehicle runs this again, as Ionic does not rebuild a page
   * that stayed in its stack.
   */
  ionViewWillEnter(): void {
    this.load();
  }

  /**
   * Waits until the page has gone, so the rows are not taken away during the transition.
   */
  ionViewDidLeave(): void {
    this.listeVehicules.drop();
  }

  protected load(): void {
    void this.listeVehicules.load(this.compteurs.getListVehicule());
  }

  protected onBack(): void {
    void this.nav.navigateBack('/home');
  }

  /**
   * A vehicle with id 12 leads to "/expense-common/sans-context-saisie-compteur/12", where the
   * last segment is the id alone and the next page loads its own detail.
   */
  protected onSelectVehicule({ id }: VehiculeSociete): void {
    void this.nav.navigateForward(`/expense-common/sans-context-saisie-compteur/${id}`);
  }

  protected async onReleverCompteur(): Promise<void> {
    // No vehicle is among the inputs, unlike on the readings page, and the null says that there is
    // no reading to correct.
    const { role } = await this.modals.show(
      SansContextSaisieCompteurFormComponent,
      { releve: null },
      { cssClass: 'image-modif-modal' },
    );
    // A form closed in any other way changes nothing here, so the request is spared.
    if (role === 'success') this.load();
  }
}
