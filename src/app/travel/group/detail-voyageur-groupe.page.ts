/*
 * Shows what one fellow traveller has booked, taken from the navigation state and not loaded here.
 * Each entry copies the traveller from that state into a signal, from which the person and the
 * cards are computed. The functions of group-booking decide which bookings become cards and what
 * these tell.
 */
import { Location } from '@angular/common';
import { Component, computed, inject, input, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import type { VoyageurGroupe } from '@app/domain/travel/voyage-en-groupe.service';
import { DateUtcPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { CellComponent } from '../cell.component';
import { bookingFacts, bookingIcon, hasTime, isShown } from './group-booking';
import { type HandedTraveller, travellersAddress } from './with-traveller.guard';

/** What another traveller of the group has booked. */
@Component({
  selector: 'app-detail-voyageur-groupe',
  templateUrl: './detail-voyageur-groupe.page.html',
  styleUrls: ['./detail-voyageur-groupe.page.scss', '../cells.scss'],
  imports: [BackToolbarComponent, CellComponent, DateUtcPipe, IonContent, IonHeader, IonIcon, TranslatePipe],
})
export class DetailVoyageurGroupePage {
  /**
   * Needed only for the way back to the list; the bookings do not depend on it.
   */
  readonly idVoyage = input.required<string>();

  private readonly location = inject(Location);
  private readonly nav = inject(NavController);

  /**
   * Undefined before the first entry and when the state holds no traveller; the person and the
   * cards are then undefined too.
   */
  private readonly voyageur = signal<VoyageurGroupe | undefined>(undefined);
  protected readonly personne = computed(() => this.voyageur()?.voyageur);
  /**
   * An empty array means that no booking may be shown, undefined that there is no list at all. The
   * result of bookingIcon is spread in, so a card carries an icon, a glyph or neither.
   */
  protected readonly cards = computed(() =>
    this.voyageur()
      ?.prestations?.filter(({ typePrestation }) => isShown(typePrestation))
      .map((prestation) => ({
        prestation,
        ...bookingIcon(prestation.typePrestation),
        hasTime: hasTime(prestation.typePrestation),
        facts: bookingFacts(prestation),
      })),
  );

  /** All travellers share one address: only the entry itself tells who is meant. */
  ionViewWillEnter(): void {
    // The state is whatever the history entry holds and the cast checks nothing, hence the
    // allowance for null and for missing data.
    this.voyageur.set((this.location.getState() as HandedTraveller | null)?.data);
  }

  protected onBack(): void {
    void this.nav.navigateBack(travellersAddress(this.idVoyage()));
  }
}
