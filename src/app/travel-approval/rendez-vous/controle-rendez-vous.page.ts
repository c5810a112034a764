/*
 * Lists the appointments of a trip and shows a chosen one in full without leaving the page. The
 * signal selectRdv holds the chosen one, and while it is set the page is registered as an open
 * overlay. Every way of closing goes through dismiss(), which empties the signal and takes the
 * registration back. Entering the page loads the list, and leaving it drops the list and closes
 * what is open.
 */
import { Component, ElementRef, computed, inject, input, numberAttribute, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { NavController } from '@ionic/angular/nav-controller';
import { Loaded } from '@app/core/http/loaded';
import { OpenOverlaysService, type Overlay } from '@app/core/overlays/open-overlays.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { FormatService } from '@app/domain/format/format.service';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { StopsComponent } from '@app/ui-kit/travel/stops.component';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { factOf } from '../facts/fact';
import { FactsComponent } from '../facts/facts.component';
import { type RendezVous, RendezVousService } from './rendez-vous.service';

/** The appointments of a trip, or one of them in full, which every way back closes like a window. */
@Component({
  selector: 'app-controle-rendez-vous',
  templateUrl: './controle-rendez-vous.page.html',
  styleUrl: './controle-rendez-vous.page.scss',
  imports: [
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    FactsComponent,
    IonContent,
    IonHeader,
    IonIcon,
    IonSkeletonText,
    LoadFailedComponent,
    StopsComponent,
    TranslatePipe,
  ],
})
export class ControleRendezVousPage implements Overlay {
  private readonly format = inject(FormatService);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly nav = inject(NavController);
  private readonly overlays = inject(OpenOverlaysService);
  private readonly service = inject(RendezVousService);
  private readonly translate = inject(TranslateService);

  /**
   * An id from the route arrives as text. numberAttribute makes it a number, or NaN when it is not
   * numeric.
   */
  readonly idVoyage = input.required({ transform: numberAttribute });

  protected readonly listeRendezVous = new Loaded<RendezVous[]>();
  /**
   * Null while no appointment is open, which is also how dismiss() knows whether there is
   * something to close.
   */
  protected readonly selectRdv = signal<RendezVous | null>(null);
  /**
   * May only be read while an appointment is selected: with null, the first access to rdv would
   * throw. Being computed, it does not run until something reads it.
   */
  protected readonly facts = computed(() => {
    const rdv = this.selectRdv()!;
    // Each call gives a list that is spread into the result, so one fact can add several entries
    // or none.
    const fact = factOf(this.translate);
    const date = (value?: string | null) => this.format.formatDateUtc(value, 'dddd D MMMM HH:mm');
    return [
      ...fact('libelle', rdv.libelle),
      ...fact('dateDebut', date(rdv.dateDebut)),
      ...fact('dateFin', date(rdv.dateFin)),
      ...fact('adresse', rdv.adresse?.formattedAddress),
      ...fact('source', rdv.libelleSource),
      ...fact('description', rdv.commentaire),
    ];
  });

  readonly backdropDismiss = true;
  /**
   * Asks the DOM each time, so the answer turns false as soon as the page's element has been taken
   * out of the document.
   */
  get isConnected(): boolean {
    return this.host.isConnected;
  }

  /**
   * The list is loaded on each entry because leaving has dropped it.
   */
  ionViewWillEnter(): void {
    this.load();
  }

  /**
   * Ionic can keep a page alive after it has been left, so the clean-up belongs here and not in
   * the destruction of the component.
   */
  ionViewWillLeave(): void {
    this.listeRendezVous.drop();
    void this.dismiss();
  }

  protected load(): void {
    void this.listeRendezVous.load(this.service.listeRendezVous(this.idVoyage()));
  }

  protected onDetailsRdv(rdv: RendezVous): void {
    this.selectRdv.set(rdv);
    // Has its counterpart in dismiss(): each opened() needs its closed(), or the page would stay
    // registered with nothing open.
    this.overlays.opened(this);
  }

  dismiss(): Promise<boolean> {
    // Read before the signal is emptied, since it decides both the call to closed() and the
    // result. A second call in a row finds nothing open, skips closed() and resolves with false.
    const isOpen = !!this.selectRdv();
    this.selectRdv.set(null);
    if (isOpen) this.overlays.closed(this);
    return Promise.resolve(isOpen);
  }

  protected async onBack(): Promise<void> {
    // Going back takes two steps: with an appointment open only that one closes, and the next time
    // the page goes back to the trip.
    if (!(await this.dismiss())) await this.nav.navigateBack(`/travel-controle/details-voyage/${this.idVoyage()}`);
  }

  protected moment(value?: string | null): string {
    // Puts the time before the day, whereas the facts of a single appointment put the day first.
    return this.format.formatDateUtc(value, 'HH:mm dddd D MMMM');
  }
}
