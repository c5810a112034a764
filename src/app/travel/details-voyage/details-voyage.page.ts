/*
 * Ties the page of a trip to its store, its rules and its actions. Entering the page loads the
 * trip by the id in the route, leaving it tells the store so, and signals derived from the store
 * decide in between what the template shows. The store is provided here, so the page and the
 * components in its view share one instance, along with its now, the time that decides which
 * bookings are visible or past. The handlers navigate, open a dialog or pass the work on to
 * VoyageActionsService.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFab } from '@ionic/angular/ion-fab';
import { IonFabButton } from '@ionic/angular/ion-fab-button';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { DialogService } from '@app/core/overlays/dialog.service';
import { TranslateService } from '@app/core/texts/translate.service';
import type { Prestation } from '@app/domain/travel/prestation.records';
import { EtatVoyage, type Voyage } from '@app/domain/travel/travel.records';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { growingList } from '@app/ui-kit/lists/growing-list';
import { EmptyStateComponent } from '@app/ui-kit/widgets/empty-state.component';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { cardKind } from '../timeline/card-kind';
import { TimelineCardComponent } from '../timeline/timeline-card.component';
import { SteadyDirective } from './steady.directive';
import { VoyageActionsService } from './voyage-actions.service';
import { VoyageBannersComponent } from './voyage-banners.component';
import { VoyageChipsComponent } from './voyage-chips.component';
import { VoyageHeadingComponent } from './voyage-heading.component';
import { VoyageStore } from './voyage.store';
import { allPrestaPassed, hasEnded, isDraft, isVisible, takesAttachments } from './voyage-rules';

/** One trip of the traveller's own: its state, its bookings one after the other, and what he can do with it. */
@Component({
  selector: 'app-details-voyage',
  templateUrl: './details-voyage.page.html',
  styleUrl: './details-voyage.page.scss',
  imports: [
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    EmptyStateComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonFab,
    IonFabButton,
    IonFooter,
    IonHeader,
    IonIcon,
    IonLabel,
    IonProgressBar,
    IonSegment,
    IonSegmentButton,
    IonSkeletonText,
    IonToolbar,
    LoadFailedComponent,
    SteadyDirective,
    TimelineCardComponent,
    TranslatePipe,
    VoyageBannersComponent,
    VoyageChipsComponent,
    VoyageHeadingComponent,
  ],
  providers: [VoyageStore],
  // The application has come back, maybe on another day.
  host: { '(document:visibilitychange)': 'loading.updateTime()' },
})
export class DetailsVoyagePage {
  private readonly actions = inject(VoyageActionsService);
  private readonly dialogs = inject(DialogService);
  private readonly nav = inject(NavController);
  private readonly route = inject(ActivatedRoute);
  private readonly translate = inject(TranslateService);
  protected readonly loading = inject(VoyageStore);

  /**
   * The store's own signal, not a copy: it may hold a trip before the timeline is there, which is
   * why the template also has shownVoyage.
   */
  protected readonly voyage = this.loading.voyage;
  /** Together with its timeline: nothing then moves the rest down. */
  protected readonly shownVoyage = computed(() =>
    this.loading.timeline() || this.loading.hasFailed() ? this.voyage() : null,
  );
  /**
   * False shows only the bookings that isVisible lets through, true also the others that have a
   * card.
   */
  protected readonly allTimeline = signal(false);

  /**
   * The exclamation mark checks nothing at run time. A computed runs only when it is read, so read
   * this one, and takesAttachments below, only once there is a trip.
   */
  protected readonly isDraft = computed(() => isDraft(this.voyage()!));
  protected readonly takesAttachments = computed(() => takesAttachments(this.voyage()!));
  /**
   * A timeline that has not come counts as an empty list, which gives no documents, no services
   * and allPassed true.
   */
  protected readonly content = computed(() => allPrestaPassed(this.loading.timeline() ?? [], this.loading.now()));
  /** Unless it was refused. What could not be asked, a tap asks again. */
  protected readonly mayRemettre = computed(() => {
    // A check that is there decides by its status alone: 0 allows, anything else forbids. Without
    // one, the answer is false while the check is still running and true once it has ended with no
    // result.
    const check = this.loading.check();
    return check ? check.status === 0 : this.loading.isChecked();
  });
  /**
   * Can be read only after the view has been created; before that a required query throws.
   */
  private readonly page = viewChild.required(IonContent);
  /**
   * Undefined while there is no timeline, which differs from an empty list. Bookings without a
   * card kind are left out even when the whole timeline is asked for. Since now is read here, a
   * new time filters the list again.
   */
  private readonly prestations = computed(() =>
    this.loading
      .timeline()
      ?.filter((presta) => cardKind(presta) && (this.allTimeline() || isVisible(presta, this.loading.now()))),
  );
  protected readonly cards = growingList(this.prestations);

  /**
   * An arrow function in a field keeps its this when the template hands it on as a value. It reads
   * now at each call, so what is drawn with it follows the store's time.
   */
  protected readonly isPassed = (presta: Prestation) => hasEnded(presta, this.loading.now());

  /**
   * Taken from the route and not from the loaded trip, so it is there before anything has loaded
   * and after a failure. It relies on the route declaring a parameter of this name.
   */
  private get idVoyage(): string {
    return this.route.snapshot.paramMap.get('idVoyage')!;
  }

  /**
   * Ionic keeps a page alive under those opened on top of it and calls this at each return, when
   * ngOnInit would not run again. The trip is thus fetched anew at every visit.
   */
  ionViewWillEnter(): void {
    this.load();
  }

  /**
   * The counterpart of entering: as the page may live on in the stack, waiting for its destruction
   * would be too late.
   */
  ionViewWillLeave(): void {
    this.loading.leave();
  }

  protected load(): void {
    void this.loading.load(this.idVoyage);
  }

  /**
   * The time is brought up to date along with the choice, so bookings are sorted into visible and
   * hidden by the moment of the tap and not by that of the entry.
   */
  protected showAll(all: boolean): void {
    this.loading.updateTime();
    this.allTimeline.set(all);
  }

  /**
   * Goes to the list of trips however the page was reached, with the animation of a step back.
   */
  protected onBack(): void {
    void this.nav.navigateBack('/travel-saisie/liste-voyages');
  }

  /**
   * A trip may lack either text, so each has a fallback for the dialog.
   */
  protected onInfoClick({ libelleMissionType, descriptionMissionType }: Voyage): void {
    void this.dialogs.alert({ header: libelleMissionType ?? '', message: descriptionMissionType ?? '' });
  }

  protected onInfoImport(fournisseur: string): void {
    void this.dialogs.alert({ message: this.translate.translate('infoImportVoyage', fournisseur) });
  }

  protected navigateToListeAlertes(): void {
    void this.nav.navigateForward(`/travel-common/liste-alertes-securite-voyage/${this.idVoyage}/0`);
  }

  protected navigateToVoyageurs(): void {
    void this.nav.navigateForward(`/travel-common/liste-voyageurs-voyage/${this.idVoyage}/0`);
  }

  protected onShowDocuments(): void {
    void this.actions.onShowDocuments(this.idVoyage);
  }

  /**
   * For a trip in the state EnCreation the tap does nothing.
   */
  protected onShowWorkflow({ statut }: Voyage): void {
    if (statut !== EtatVoyage.EnCreation) void this.actions.onShowWorkflow(this.idVoyage);
  }

  protected onRemiseWkf(voyage: Voyage): void {
    // A result counts only once the check has ended. With status 1, say, the page scrolls to the
    // top within 300 milliseconds and nothing is submitted. With status 0, or with no result at
    // all, the action goes ahead and asks the back-end itself.
    const check = this.loading.isChecked() ? this.loading.check() : null;
    // Why not, is said at the top.
    if (check && check.status !== 0) void this.page().scrollToTop(300);
    else void this.actions.onRemiseWkf(this.idVoyage, voyage);
  }

  protected async onPiecesJointes(voyage: Voyage): Promise<void> {
    // Resolves when the window begins to close, so the reload below cannot run while files are
    // still being added or deleted there.
    await this.actions.onPiecesJointes(this.idVoyage, voyage);
    // The window does not tell whether anything has changed, so the list is fetched again each
    // time.
    await this.loading.reloadPiecesJointes(this.idVoyage);
  }

  protected async onAjouterPieceJointe(): Promise<void> {
    const isAdded = await this.actions.onAjouterPieceJointe(this.idVoyage);
    // Here the action does tell: without an added file the list still holds and the request is
    // spared.
    if (isAdded) await this.loading.reloadPiecesJointes(this.idVoyage);
  }
}
