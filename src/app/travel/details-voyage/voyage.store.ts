import { Injectable, inject, signal } from '@angular/core';
import { type Observable, firstValueFrom } from 'rxjs';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { type PieceJointe, PiecesJointesService } from '@app/domain/travel/pieces-jointes.service';
import type { Prestation, PrestationDetails, ProchainHotel } from '@app/domain/travel/prestation.records';
import { TravelSaisieVoyagesService } from '@app/domain/travel/travel-saisie-voyages.service';
import type { Voyage } from '@app/domain/travel/travel.records';
import type { StatusMessages } from '@app/domain/travel/workflow.records';
import { TravelWorkflowService } from '../travel-workflow.service';

type Details = ReadonlyMap<number, PrestationDetails>;

/** One trip with all that its page shows. Each part appears as it comes; one that fails costs none of the others. */
@Injectable()
export class VoyageStore {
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
  /** Stands still while the traveller reads: nothing turns into the past under his eyes. */
  readonly now = signal(new Date());

  /** Counts the visits: what an earlier one asked for is dropped. */
  private visit = 0;
  private isWhole = true;

  async load(idVoyage: string): Promise<void> {
    const visit = ++this.visit;
    this.isWhole = true;
    this.updateTime();
    this.isChecked.set(false);
    this.hasFailed.set(false);
    this.isLoading.set(true);

    await Promise.all([
      this.take(this.voyages.voyage(idVoyage), (voyage) => this.voyage.set(voyage)),
      this.take(this.voyages.listePresta(idVoyage), (timeline) => this.timeline.set(timeline)),
    ]);
    if (visit !== this.visit) return;
    const voyage = this.voyage();
    const timeline = this.timeline();
    this.hasFailed.set(!voyage || !timeline);
    if (voyage) await Promise.all([this.checkSubmission(voyage), this.loadHotel(idVoyage), this.loadFiles(idVoyage)]);

    for (const { id } of timeline ?? []) {
      if (visit !== this.visit) return;
      await this.take(this.voyages.detailsPresta(id), (details) =>
        this.details.update((known) => new Map(known).set(id, details)),
      );
    }
    if (visit !== this.visit) return;
    this.isLoading.set(false);
    if (!this.isWhole && !this.hasFailed()) this.tellIncomplete();
  }

  /** To be called when something else comes into sight anyway. */
  updateTime(): void {
    this.now.set(new Date());
  }

  /** After the traveller has added or deleted some. */
  async reloadPiecesJointes(idVoyage: string): Promise<void> {
    if (!(await this.loadFiles(idVoyage))) this.tellIncomplete();
  }

  /** What is still on its way is no longer waited for. */
  leave(): void {
    this.visit++;
    this.isLoading.set(false);
  }

  private async checkSubmission({ id, connecteEnTantQueServiceVoyage }: Voyage): Promise<void> {
    const { visit } = this;
    const info = { idVoyage: id, isTransmisAuServiceVoyage: false, isServiceVoyage: connecteEnTantQueServiceVoyage };
    const hasAnswer = await this.take(this.workflow.isVoyageRemisableAuControle(info), (check) =>
      this.check.set(check),
    );
    if (visit !== this.visit) return;
    if (!hasAnswer) this.check.set(null);
    this.isChecked.set(true);
  }

  private loadHotel(idVoyage: string): Promise<boolean> {
    return this.take(this.voyages.nextHotel(idVoyage), (hotel) => this.nextHotel.set(hotel));
  }

  private loadFiles(idVoyage: string): Promise<boolean> {
    return this.take(this.piecesJointesService.piecesJointes(idVoyage), ({ value }) => this.piecesJointes.set(value));
  }

  /** Keeps an answer unless the page has been left or entered again since. False when there was none. */
  private async take<T>(answer: Observable<T>, keep: (value: T) => void): Promise<boolean> {
    const { visit } = this;
    try {
      const value = await firstValueFrom(answer);
      if (visit === this.visit) keep(value);
      return true;
    } catch (error) {
      console.error('trip not complete', error);
      if (visit === this.visit) this.isWhole = false;
      return false;
    }
  }

  private tellIncomplete(): void {
    this.toast.error(this.translate.translate('voyageIncomplet'));
  }
}
