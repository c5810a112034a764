/*
 * Prepares the coming trips for display and opens the one that the user picks. The input carries
 * the next trip apart from the list of later ones; trips merges them in that order and adds to
 * each its picture and the texts of its state. A selection is first reported to analytics, then
 * leads to the details page of the trip.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { NgTemplateOutlet } from '@angular/common';
import { NavController } from '@ionic/angular/nav-controller';
import { MixpanelService } from '@app/core/analytics/mixpanel.service';
import { type BadgeColor, VOYAGE_TEXTS } from '@app/domain/format/state-texts';
import type { EtatVoyage } from '@app/domain/travel/travel.records';
import { FormatService } from '@app/domain/format/format.service';
import type { ProchainsVoyages } from '@app/domain/travel/travel.records';
import { BadgeComponent } from '@app/ui-kit/badges/badge.component';
import { DateUtcPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { CAROUSEL } from '@app/ui-kit/widgets/carousel/carousel.component';
import { getImageVoyage } from './trip-picture';

/** The coming trips: one picture card, or a carousel of them. */
@Component({
  selector: 'qel-next-voyages',
  templateUrl: './next-voyages.component.html',
  styleUrl: './next-voyages.component.scss',
  imports: [BadgeComponent, CAROUSEL, DateUtcPipe, NgTemplateOutlet, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NextVoyagesComponent {
  readonly nextVoyages = input.required<ProchainsVoyages>();

  private readonly format = inject(FormatService);
  private readonly mixpanel = inject(MixpanelService);
  private readonly nav = inject(NavController);

  protected readonly trips = computed(() => {
    const { prochainVoyage, listeProchainsVoyages } = this.nextVoyages();
    // Without a next trip the result is empty, even if the list holds some.
    const trips = prochainVoyage ? [prochainVoyage, ...listeProchainsVoyages] : [];
    // The picture is drawn at random, and the computed signal keeps the draw: a trip holds its
    // picture until the input changes. Calling getImageVoyage from the template instead could
    // change it at every check.
    return trips.map((trip) => ({ ...trip, bgimg: getImageVoyage(trip), state: VOYAGE_TEXTS[trip.statut] }));
  });

  protected getTypeBadgeNextVoyage(statut: EtatVoyage): BadgeColor {
    return this.format.formatEtatVoyageToBadgeColor(statut);
  }

  protected async onSelectNextVoyage(id: number): Promise<void> {
    this.mixpanel.trackUser('pave_vign', { page_name: 'home' });
    // Moves forward in Ionic's navigation stack, so that the user can come back to this page.
    await this.nav.navigateForward(`/travel-saisie/details-voyage/${id}`);
  }
}
