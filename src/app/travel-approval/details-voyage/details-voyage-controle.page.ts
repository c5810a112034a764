/*
 * Puts a trip before its approver in three tabs and carries out his decision. The trip's data lies
 * in a store that is loaded on entry and told when the page is left; the computed values here only
 * read it. The traveller for whom the decision is made is not in that data: he comes with the
 * navigation state and is kept in choisi. Without him a decision is not sent, and the user is led
 * to the list.
 */
import { Location } from '@angular/common';
import { Component, computed, inject, input, numberAttribute, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { NavController } from '@ionic/angular/nav-controller';
import { BackService } from '@app/core/navigation/back.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { OrigineUserTravel } from '@app/domain/travel/alertes.records';
import { documentsVoyage, piecesJointes } from '@app/domain/travel/travel.modals';
import { EtatEtapeVoyage } from '@app/domain/travel/workflow.records';
import { CircuitVoyageComponent, type EtapeIcons } from '@app/ui-kit/approval/circuit-voyage.component';
import { DecisionFooterComponent } from '@app/ui-kit/approval/decision-footer.component';
import { growingList } from '@app/ui-kit/lists/growing-list';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { ValidationService } from '../validation.service';
import { PrestaCardComponent } from './presta-card.component';
import { countDocsEtServices, isDrawn } from './presta-lines';
import { VoyageControleChipsComponent } from './voyage-controle-chips.component';
import { VoyageControleStore } from './voyage-controle.store';
import { VoyageDetailsComponent } from './voyage-details.component';

/**
 * These names are also the keys that isThere looks up, so a further tab needs its entry there.
 */
type Onglet = 'prestations' | 'details' | 'workflow';

/** What only the list knows of a trip. */
export interface VoyageChoisi {
  nbVoyageurs: number;
  /** Whose record is taken for the decision. */
  idVoyageur: number;
}

const LISTE = '/travel-controle/liste-voyages';

/**
 * Approved, cancelled and refused steps share one icon, so the colour alone tells an approval from
 * the other two.
 */
const ICONS: EtapeIcons = {
  [EtatEtapeVoyage.Indefini]: { icon: 'radio-button-off', color: 'dark' },
  [EtatEtapeVoyage.Initialisation]: { icon: 'radio-button-off', color: 'dark' },
  [EtatEtapeVoyage.EnCoursDeTraitement]: { icon: 'radio-button-on', color: 'dark' },
  [EtatEtapeVoyage.Validee]: { icon: 'checkmark-circle-outline', color: 'success' },
  [EtatEtapeVoyage.Annulee]: { icon: 'checkmark-circle-outline', color: 'danger' },
  [EtatEtapeVoyage.Refusee]: { icon: 'checkmark-circle-outline', color: 'danger' },
};

/** A trip in front of its approver: its bookings, what it is about, who has approved it, and his decision. */
@Component({
  selector: 'app-details-voyage',
  templateUrl: './details-voyage-controle.page.html',
  styleUrl: './details-voyage-controle.page.scss',
  imports: [
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    CircuitVoyageComponent,
    DecisionFooterComponent,
    IonContent,
    IonHeader,
    IonLabel,
    IonProgressBar,
    IonSegment,
    IonSegmentButton,
    IonSkeletonText,
    LoadFailedComponent,
    PrestaCardComponent,
    TranslatePipe,
    VoyageControleChipsComponent,
    VoyageDetailsComponent,
  ],
  providers: [VoyageControleStore],
})
export class DetailsVoyageControlePage {
  private readonly backs = inject(BackService);
  private readonly dialogs = inject(DialogService);
  private readonly location = inject(Location);
  private readonly modals = inject(ModalService);
  private readonly nav = inject(NavController);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);
  private readonly validation = inject(ValidationService);
  /**
   * Provided by this component, so each instance of the page has a store of its own that lives no
   * longer than the page.
   */
  protected readonly store = inject(VoyageControleStore);

  /**
   * Converted because a route parameter arrives as text: '42' becomes 42, and text that is no
   * number becomes NaN.
   */
  readonly idVoyage = input.required({ transform: numberAttribute });

  protected readonly icons = ICONS;
  protected readonly select = signal<Onglet>('prestations');
  protected readonly choisi = signal<VoyageChoisi | undefined>(undefined);
  protected readonly voyage = this.store.voyage;
  protected readonly title = computed(() => {
    const voyage = this.voyage();
    // With || an empty destination also gives way to the text that names the trip by its number.
    // The title stays empty until the trip is there.
    return voyage ? voyage.destination || this.translate.translate('voyageSansDestination', voyage.numero) : '';
  });

  /**
   * Counts over all the bookings, whereas the cards below take only those that isDrawn lets
   * through, so the two may differ.
   */
  protected readonly counts = computed(() => countDocsEtServices(this.store.prestations() ?? []));
  /**
   * The filtered list stays undefined until the bookings are there, which keeps loading apart from
   * a trip with no booking to draw.
   */
  protected readonly cards = growingList(computed(() => this.store.prestations()?.filter(isDrawn)));
  /** Whether the chosen tab has anything to show. */
  protected readonly isThere = computed(
    () =>
      !!{ prestations: this.store.prestations(), details: this.voyage(), workflow: this.store.workflow() }[
        this.select()
      ],
  );

  ionViewWillEnter(): void {
    // Runs on every entry, also on the way back from a page opened from here, when the history
    // entry may come without the choice.
    this.keepChoice();
    this.load();
  }

  ionViewWillLeave(): void {
    this.store.leave();
  }

  protected load(): void {
    this.store.load(this.idVoyage());
  }

  /**
   * Goes to the list by its path, whatever page came before; decide() leaves by the same way.
   */
  protected onBack(): void {
    void this.nav.navigateBack(LISTE);
  }

  protected async onValider(): Promise<void> {
    // Only an approval asks that all alerts have been read; a refusal goes straight to decide().
    if (!this.store.allAlerteLues()) return this.toast.error(this.translate.translate('veuillezLireAlertes'));
    await this.decide('valider');
  }

  protected async onRefuser(): Promise<void> {
    await this.decide('refuser');
  }

  protected onSelectPresta(idPrestation: number): void {
    void this.nav.navigateForward(`/travel-controle/details-presta/${idPrestation}`);
  }

  protected navigateToListeAlertes(): void {
    void this.nav.navigateForward(
      `/travel-common/liste-alertes-securite-voyage/${this.idVoyage()}/${OrigineUserTravel.Valideur}`,
    );
  }

  protected navigateToListeRendezVous(): void {
    void this.nav.navigateForward(`/travel-controle/rendez-vous/${this.idVoyage()}`);
  }

  protected navigateToVoyageurs(): void {
    // Needs a loaded trip: without one the destructuring throws, so the template may offer this
    // only once the trip is there.
    const { accompagnants, organisateur } = this.voyage()!;
    // The travellers go along in the navigation state, under the same data key that keepChoice()
    // reads on this page.
    void this.nav.navigateForward(
      `/travel-common/liste-voyageurs-voyage/${this.idVoyage()}/${OrigineUserTravel.Valideur}`,
      { state: { data: { organisateur, accompagnants } } },
    );
  }

  protected onInfoImport(fournisseur: string): void {
    void this.dialogs.alert({ message: this.translate.translate('infoImportVoyage', fournisseur) });
  }

  protected onShowDocuments(): void {
    void this.modals.open(documentsVoyage, { idVoyage: this.idVoyage(), controle: 1 });
  }

  protected async onPiecesJointes(): Promise<void> {
    await this.modals.open(piecesJointes, { idVoyage: this.idVoyage(), isControle: true });
    // Has to follow the awaited modal, as a reload started earlier could miss what was changed in
    // it. Only the attachments are asked for again, not the whole trip.
    this.store.reloadPiecesJointes(this.idVoyage());
  }

  /**
   * Approving and refusing share this path: a loaded trip, a known traveller, the service's
   * answer, then the list. Each missing piece ends it early, and without a trip nothing happens at
   * all.
   */
  private async decide(decision: 'valider' | 'refuser'): Promise<void> {
    const voyage = this.voyage();
    if (!voyage) return;
    const choisi = this.choisi();
    if (!choisi) {
      // Opened by a link: its row in the list knows the traveller.
      this.toast.info(this.translate.translate('voyageADeciderDansListe', voyage.numero));
      return this.onBack();
    }
    // The decision is also the name of the method called on ValidationService, so renaming one
    // means renaming the other.
    const answer = await this.validation[decision](this.idVoyage(), voyage.numero, choisi.idVoyageur);
    // Only status 0 leads away. No answer gives undefined, which is not 0 either, so the page
    // stays and the user can decide again.
    if (answer?.status !== 0) return;
    this.backs.leaveOut();
    this.onBack();
  }

  /** The pages behind this one lead back without it: it is written to the history again, where a reload finds it. */
  private keepChoice(): void {
    const state = this.location.getState() as { data?: VoyageChoisi } | null;
    // A choice that comes with the navigation replaces the one kept from before. With neither, as
    // after opening a link, choisi stays undefined and decide() refers the user to the list.
    if (state?.data) this.choisi.set(state.data);
    else if (this.choisi()) {
      // The old state is spread first, so what the router keeps in it, such as its navigationId,
      // survives and only data is added. Replacing the entry adds no step to the history.
      this.location.replaceState(this.location.path(), '', { ...state, data: this.choisi() });
    }
  }
}
