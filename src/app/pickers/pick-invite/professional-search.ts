import { DestroyRef, Injectable, computed, inject, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { ConfigPS, Invite, RecherchePS } from '@app/domain/expense-form/invites.records';
import { InvitesService } from '@app/domain/expense-form/invites.service';
import { isEmpty, noCriteria } from '../professionals/criteria';
import { deleteInvitesUse } from './guests';

const TYPING_PAUSE = 500;
const SHORTEST_NAME = 2;

/** The search of health professionals, which goes on through several pages of the guest picker. */
@Injectable()
export class ProfessionalSearch {
  private readonly service = inject(InvitesService);

  /** Those that the expense has already. */
  used: readonly Invite[] = [];

  readonly invites = signal<Invite[]>([]);
  readonly moreThan20 = signal(false);
  /** Whether what is shown, or the lack of it, answers a search. */
  readonly searched = signal(false);
  readonly searching = signal(false);
  readonly failed = signal(false);

  readonly searchValuePS = signal('');
  readonly isTooShort = computed(() => this.searchValuePS().length < SHORTEST_NAME);
  readonly psConfig = signal<ConfigPS>({ jobs: [], specialities: [] });
  readonly rechercheAvanceePS = signal(noCriteria());

  private again: () => void = () => undefined;
  /** Counts the searches: an answer to an older one is dropped. */
  private run = 0;
  private timer?: ReturnType<typeof setTimeout>;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.clear());
  }

  /** Forgets the last search, and the one that waits for the end of the typing. */
  clear(): void {
    this.run++;
    clearTimeout(this.timer);
    this.invites.set([]);
    for (const flag of [this.moreThan20, this.searched, this.searching, this.failed]) flag.set(false);
  }

  reinitRechercheAvanceePS(): void {
    this.rechercheAvanceePS.set(noCriteria());
    this.searchValuePS.set('');
    this.clear();
  }

  onSearchPS(psSurname: string): void {
    this.searchValuePS.set(psSurname);
    this.afterTyping(() => {
      if (!this.isTooShort()) void this.search({ psSurname });
      else if (!psSurname) this.clear();
    });
  }

  /** Starts the refined search with the name that was typed last. */
  async open(): Promise<void> {
    this.psConfig.set(await firstValueFrom(this.service.getConfigPS()));
    this.rechercheAvanceePS.set({ ...noCriteria(), psSurname: this.searchValuePS() });
  }

  onCriteria(criteria: RecherchePS): void {
    const { psJob, psSpeciality } = this.rechercheAvanceePS();
    this.rechercheAvanceePS.set(criteria);
    if (criteria.psJob !== psJob || criteria.psSpeciality !== psSpeciality) this.refine();
    else this.afterTyping(() => this.refine());
  }

  refine(): void {
    const criteria = this.rechercheAvanceePS();
    if (isEmpty(criteria)) this.clear();
    else void this.search(criteria);
  }

  retry(): void {
    this.again();
  }

  private afterTyping(search: () => void): void {
    clearTimeout(this.timer);
    this.timer = setTimeout(search, TYPING_PAUSE);
  }

  private async search(criteria: RecherchePS | Pick<RecherchePS, 'psSurname'>): Promise<void> {
    const run = ++this.run;
    this.again = () => void this.search(criteria);
    this.searching.set(true);
    this.failed.set(false);
    const answer = await firstValueFrom(this.service.getInvitesPS(criteria)).catch((error: unknown) => {
      console.error('professionals', error);
      return null;
    });
    if (run !== this.run) return;
    const found = answer?.success ? answer.data : null;
    this.invites.set(deleteInvitesUse(found?.items ?? [], this.used));
    this.moreThan20.set(found?.moreThan20 ?? false);
    this.failed.set(!answer);
    this.searched.set(true);
    this.searching.set(false);
  }
}
