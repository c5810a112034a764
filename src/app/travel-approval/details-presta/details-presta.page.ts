/*
 * Loads one booking by its id and shows it as a list of facts, with a skeleton until it is there
 * and a retry when loading fails. A single Loaded holder carries the outcome, and the title, the
 * facts, the way back and the fare conditions are all read from its value. Entering the page loads
 * the booking and leaving it drops it, so code that reads the value has to reckon with none being
 * there.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { NavController } from '@ionic/angular/nav-controller';
import { Loaded } from '@app/core/http/loaded';
import { BackService } from '@app/core/navigation/back.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { FormatService } from '@app/domain/format/format.service';
import type { PrestationControle } from '@app/domain/travel/controle.records';
import { Tcvs } from '@app/domain/travel/tcvs.service';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { FactsComponent } from '../facts/facts.component';
import { prestaFacts } from './presta-facts';

/** One booking of a trip, with all that its approver may want to know. */
@Component({
  selector: 'app-details-presta',
  template: `
    <ion-header class="ion-no-border"><qel-back-toolbar [text]="title()" (back)="onBack()" /></ion-header>
    <ion-content>
      @if (prestation.value()) {
        <qel-bandeau-travailler-pour />
        <app-facts [facts]="facts()" (explain)="onConditionTarifaire()" />
      } @else if (prestation.hasFailed()) {
        <qel-load-failed text="errHappen" (retry)="load()" />
      } @else {
        <ion-skeleton-text animated />
      }
    </ion-content>
  `,
  styles: `
    ion-skeleton-text {
      width: auto;
      height: 70%;
      margin: var(--space-3) var(--space-4);
      border-radius: var(--radius-l);
    }
  `,
  imports: [
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    FactsComponent,
    IonContent,
    IonHeader,
    IonSkeletonText,
    LoadFailedComponent,
  ],
})
export class DetailsPrestaPage {
  private readonly back = inject(BackService);
  private readonly dialogs = inject(DialogService);
  private readonly format = inject(FormatService);
  private readonly nav = inject(NavController);
  private readonly tcvs = inject(Tcvs);
  private readonly translate = inject(TranslateService);

  /**
   * Read in load() and not in a field initializer, since a required input throws when it is read
   * before it is bound.
   */
  readonly idPrestation = input.required<string>();

  protected readonly prestation = new Loaded<PrestationControle>();
  protected readonly title = computed(() => {
    // The empty object stands in while no booking is there, which gives an empty title.
    const { villeDebut, villeFin } = this.prestation.value() ?? {};
    // The town of arrival goes first: from Paris to Lyon the title is Lyon, and a booking with
    // Paris as its only town is headed Paris.
    return (villeFin ?? villeDebut)?.fullName ?? '';
  });
  /**
   * The assertion holds because a computed value runs only when read, and the template reads this
   * one inside the branch where the booking is set.
   */
  protected readonly facts = computed(() => prestaFacts(this.prestation.value()!, this.translate, this.format));

  ionViewWillEnter(): void {
    this.load();
  }

  ionViewWillLeave(): void {
    this.prestation.drop();
  }

  protected load(): void {
    // Serves the first load and the retry alike. The result is not used here: the template learns
    // the outcome from value() and hasFailed().
    void this.prestation.load(this.tcvs.prestation(this.idPrestation()));
  }

  /** Only the booking knows its trip. */
  protected onBack(): void {
    // A booking of trip 12 leads to /travel-controle/details-voyage/12. While it is loading or
    // after a failure the trip is unknown, and BackService gets the path of the list instead.
    const idVoyage = this.prestation.value()?.idVoyage;
    if (idVoyage) void this.nav.navigateBack(`/travel-controle/details-voyage/${idVoyage}`);
    else void this.back.back('/travel-controle/liste-voyages');
  }

  /**
   * prestaFacts adds info to the price only where the booking has fare conditions, so the empty
   * message is a mere fallback for a value that may be absent.
   */
  protected onConditionTarifaire(): void {
    void this.dialogs.alert({
      header: this.translate.translate('conditionsTarifaires'),
      message: this.prestation.value()?.prix?.conditionTarifaire ?? '',
      buttons: [{ text: this.translate.translate('fermer'), role: 'cancel' }],
    });
  }
}
