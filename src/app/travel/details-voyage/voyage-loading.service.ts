import { Injectable, inject, signal } from '@angular/core';
import { type Observable, firstValueFrom } from 'rxjs';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { type PieceJointe, PiecesJointesService } from '@app/domain/travel/pieces-jointes.service';
import type { Prestation, PrestationDetails, ProchainHotel } from '@app/domain/travel/prestation.records';
import { TravelSaisieVoyagesService } from '@app/domain/travel/travel-saisie-voyages.service';
import { TravelWorkflowService } from '@app/domain/travel/travel-workflow.service';
import type { Voyage } from '@app/domain/travel/travel.records';
import type { StatusMessages } from '@app/domain/travel/workflow.records';

type Details = ReadonlyMap<number, PrestationDetails>;

/** One trip with all that its page shows. Each part appears as it comes; one that fails costs none of the others. */
@Injectable()
export class VoyageLoadingService {
  private readonly piecesJointesService = inject(PiecesJointesService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);
  private readonly voyages = inject(TravelSaisieVoyagesService);
  private readonly workflow = inject(TravelWorkflowService);

  readonly voyage = signal<Voyage | null>(null);
  readonly timeline = signal<readonly Prestation[] | null>(null);
  /** By booking. Those of the last visit serve until new ones have come. */
  readonly details = signal<Details>(new Map());
  readonly nextHotel = signal<ProchainHotel | null>(null);
  readonly piecesJointes = signal<readonly PieceJointe[] | null>(null);
  /** Whether the trip could be handed in. */
  readonly check = signal<StatusMessages | null>(null);
  /** The check of this visit has ended, well or not. */
  readonly isChecked = signal(false);
  readonly isLoading = signal(false);
  /** There is no trip, or no timeline, to show. */
  readonly hasFailed = signal(false);
  /** When the page was entered: nothing turns into the past under the traveller's eyes. */
  readonly now = signal(new Date());

  /** Counts the visits: what an earlier one asked for is dropped. */
  private visit = 0;

  async load(idVoyage: string): Promise<void> {
    const visit = ++this.visit;
    const isCurrent = () => visit === this.visit;
    let isWhole = true;
    const take = async <T>(answer: Observable<T>, store: (value: T) => void): Promise<void> => {
      try {
        const value = await firstValueFrom(answer);
        if (isCurrent()) store(value);
      } catch (error) {
        console.error('trip not complete', error);
        isWhole = false;
      }
    };

    this.now.set(new Date());
    this.isChecked.set(false);
    this.hasFailed.set(false);
    this.isLoading.set(true);

    await Promise.all([
      take(this.voyages.voyage(idVoyage), (voyage) => this.voyage.set(voyage)),
      take(this.voyages.listePresta(idVoyage), (timeline) => this.timeline.set(timeline)),
    ]);
    if (!isCurrent()) return;
    const voyage = this.voyage();
    this.hasFailed.set(!voyage || !this.timeline());

    if (voyage) {
      await Promise.all([
        take(this.workflow.isVoyageRemisableAuControle(infoRemise(voyage)), (check) => this.check.set(check)),
        take(this.voyages.nextHotel(idVoyage), (hotel) => this.nextHotel.set(hotel)),
        take(this.piecesJointesService.piecesJointes(idVoyage), ({ value }) => this.piecesJointes.set(value)),
      ]);
      if (!isCurrent()) return;
      this.isChecked.set(true);
    }
    for (const { id } of this.timeline() ?? []) {
      await take(this.voyages.detailsPresta(id), (details) =>
        this.details.update((known) => new Map(known).set(id, details)),
      );
      if (!isCurrent()) return;
    }
    this.isLoading.set(false);
    if (!isWhole && !this.hasFailed()) this.toast.error(this.translate.translate('voyageIncomplet'));
  }

  /** After the traveller has added or deleted some. */
  async reloadPiecesJointes(idVoyage: string): Promise<void> {
    const { value } = await firstValueFrom(this.piecesJointesService.piecesJointes(idVoyage));
    this.piecesJointes.set(value);
  }

  /** What is still on its way is no longer waited for. */
  leave(): void {
    this.visit++;
    this.isLoading.set(false);
  }
}

const infoRemise = ({ id, connecteEnTantQueServiceVoyage }: Voyage) => ({
  idVoyage: id,
  isTransmisAuServiceVoyage: false,
  isServiceVoyage: connecteEnTantQueServiceVoyage,
});
