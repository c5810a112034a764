/*
 * Fetches whole expenses in the background for a list of ids that may change while fetching is
 * under way. One loop takes the next wanted id that has neither arrived nor failed, and each
 * answer ends up in one of two signals. Since the list is read afresh after every answer, a newer
 * one needs no second loop.
 */
import { Injectable, inject, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { ConsultationFrais } from '@app/domain/notes/consultation-frais.records';
import { ExpenseCommonFraisService } from '@app/domain/notes/expense-common-frais.service';
import type { MarqueurFrais } from '@app/domain/notes/frais.records';

/** The expenses in full that a review has come near, by their ids: each is asked for once, one at a time. */
@Injectable()
export class ReviewStore {
  private readonly frais = inject(ExpenseCommonFraisService);

  readonly loaded = signal<ReadonlyMap<number, ConsultationFrais>>(new Map());
  readonly failed = signal<ReadonlySet<number>>(new Set());

  private wanted: readonly number[] = [];
  private isLoading = false;

  /** The latest call counts: expenses that were only passed by are not asked for. */
  async want(idNote: number, ids: readonly number[]): Promise<void> {
    this.wanted = ids;
    if (this.isLoading) return;
    this.isLoading = true;
    // With [4, 5, 6] wanted and 4 on its way, a call with [9] only swaps the list: after 4 comes
    // 9, while 5 and 6 are skipped.
    for (let id = this.missing(); id !== undefined; id = this.missing()) await this.load(idNote, id);
    this.isLoading = false;
  }

  retry(idNote: number, id: number): Promise<void> {
    this.failed.update((failed) => new Set([...failed].filter((each) => each !== id)));
    return this.want(idNote, this.wanted);
  }

  setMarqueur(id: number, marqueur: MarqueurFrais): void {
    const model = this.loaded().get(id);
    if (model) this.set(id, { ...model, frais: { ...model.frais, marqueur } });
  }

  private missing(): number | undefined {
    return this.wanted.find((id) => !this.loaded().has(id) && !this.failed().has(id));
  }

  private async load(idNote: number, id: number): Promise<void> {
    try {
      this.set(id, await firstValueFrom(this.frais.getFraisConsultationControle(idNote, id)));
    } catch (error) {
      console.error('expense', id, error);
      // A failed id has to be noted, or missing() would return it again and the loop would never
      // end.
      this.failed.update((failed) => new Set([...failed, id]));
    }
  }

  private set(id: number, model: ConsultationFrais): void {
    this.loaded.update((loaded) => new Map([...loaded, [id, model]]));
  }
}
