/*
 * Loads the readings of one vehicle when the page is entered and drops them when it is left.
 * Correcting or adding a reading goes through a modal form, deleting goes through the readings
 * service, and both start from the loaded detail, which supplies the vehicle. Neither edits the
 * list in place: they run the same load again, so what is shown comes from a new request.
 */
import { Component, computed, inject, input, numberAttribute } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { ContextService } from '@app/core/context/context.service';
import { Loaded } from '@app/core/http/loaded';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService } from '@app/core/overlays/modal.service';
import type { DetailCompteurVehiculeSansContext, ReleveCompteur } from '@app/domain/vehicles/releve-compteur.records';
import { ReleveCompteurService } from '@app/domain/vehicles/releve-compteur.service';
import { FormPlaceholderComponent } from '@app/ui-kit/forms/form-placeholder.component';
import { ListEdgeComponent } from '@app/ui-kit/lists/list-edge.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { UniteDistanceFormatPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { EmptyStateComponent } from '@app/ui-kit/widgets/empty-state.component';
import { ReadingsService } from '../readings/readings.service';
import { RelevesComponent } from '../readings/releves.component';
import { SansContextSaisieCompteurFormComponent } from './sans-context-saisie-compteur-form.component';

/** All readings of a company vehicle, whatever notes they belong to. */
@Component({
  selector: 'app-sans-context-saisie-compteur',
  templateUrl: './sans-context-saisie-compteur.page.html',
  imports: [
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    EmptyStateComponent,
    FormPlaceholderComponent,
    IonButton,
    IonContent,
    IonHeader,
    IonIcon,
    ListEdgeComponent,
    RelevesComponent,
    TranslatePipe,
    UniteDistanceFormatPipe,
  ],
})
export class SansContextSaisieCompteurPage {
  private readonly compteurs = inject(ReleveCompteurService);
  private readonly context = inject(ContextService);
  private readonly dialogs = inject(DialogService);
  private readonly modals = inject(ModalService);
  private readonly nav = inject(NavController);
  private readonly readings = inject(ReadingsService);

  /**
   * Text such as "42" arrives here as the number 42, and text that is no number becomes NaN. Being
   * required, it throws if it is read before it is set, so it is first read on entering the page
   * and not in a field initializer.
   */
  readonly idVehicule = input.required({ transform: numberAttribute });

  protected readonly model = new Loaded<DetailCompteurVehiculeSansContext>();
  protected readonly uniteDistance = computed(() => this.context.user()?.userUsed?.uniteDistance);

  /**
   * Ionic keeps a page alive while another is stacked above it, so this hook runs again on return
   * where ngOnInit would not.
   */
  ionViewWillEnter(): void {
    void this.load();
  }

  ionViewWillLeave(): void {
    this.model.drop();
  }

  /**
   * Hands the promise back so that the reload after a saved form can be waited for.
   */
  protected load(): Promise<unknown> {
    return this.model.load(this.compteurs.getDetailByVehiculeControleur(this.idVehicule()));
  }

  protected onBack(): void {
    void this.nav.navigateBack('/expense-common/sans-context-compteurs');
  }

  /**
   * Null stands for a new reading, a record for one to correct. The detail must have been loaded
   * by then, since the vehicle is taken from it without a check.
   */
  protected async onReleverCompteur(releve: ReleveCompteur | null): Promise<void> {
    const inputs = { vehicule: this.model.value()!.vehicule, releve };
    const { role } = await this.modals.show(SansContextSaisieCompteurFormComponent, inputs);
    // Any role but "success", such as that of a dismissed modal, leaves the list as it is, without
    // a request.
    if (role === 'success') await this.dialogs.during(() => this.load());
  }

  protected async onDelete({ idReleve }: ReleveCompteur): Promise<void> {
    // The reload is passed on as a callback, so the readings service decides when it runs.
    await this.readings.delete(idReleve, this.model.value()!.vehicule.id, () => this.load());
  }
}
