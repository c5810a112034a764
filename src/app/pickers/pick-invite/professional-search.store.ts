/*
 * Runs the search of health professionals as one stream of requests and keeps its outcome in
 * signals. Methods that start or forget a search push a request; the pipe in the constructor waits
 * out the typing, drops requests without criteria and passes the rest to `search`, which ends in
 * `show`. A newer request thus replaces one that still waits, and one with criteria also ends a
 * search under way.
 */
import { Injectable, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import {
  EMPTY,
  type Observable,
  Subject,
  catchError,
  debounce,
  filter,
  firstValueFrom,
  of,
  switchMap,
  tap,
  timer,
} from 'rxjs';
import type { ConfigPS, Invite, RecherchePS } from '@app/domain/expense-form/invites.records';
import { InvitesService } from '@app/domain/expense-form/invites.service';
import { isEmpty, noCriteria } from '../professionals/criteria';
import { deleteInvitesUse } from './guests';

const TYPING_PAUSE = 500;
const SHORTEST_NAME = 2;

type Criteria = Pick<RecherchePS, 'psSurname'> | RecherchePS;

interface Request {
  /** Empty ones forget what was found, none keep it. */
  criteria?: Criteria;
  isTyped?: boolean;
}

/** The search of health professionals, which goes on through several pages of the guest picker. */
@Injectable()
export class ProfessionalSearchStore {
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

  private readonly requests = new Subject<Request>();
  private last?: Criteria;

  /**
   * The filter stands after the debounce so that a request without criteria still displaces a
   * waiting one: 'ab' and then 'a' within 500 ms searches for nothing. `of(0)` lets untyped
   * requests through at once. Without an argument, `takeUntilDestroyed` needs the injection
   * context of the constructor.
   */
  constructor() {
    this.requests
      .pipe(
        debounce(({ isTyped }) => (isTyped ? timer(TYPING_PAUSE) : of(0))),
        filter(({ criteria }) => !!criteria),
        switchMap(({ criteria }) => this.search(criteria!)),
        takeUntilDestroyed(),
      )
      .subscribe();
  }

  /** Forgets the last search, and the one that waits for the end of the typing. */
  clear(): void {
    this.requests.next({ criteria: noCriteria() });
  }

  reinitRechercheAvanceePS(): void {
    this.rechercheAvanceePS.set(noCriteria());
    this.searchValuePS.set('');
    this.clear();
  }

  onSearchPS(psSurname: string): void {
    this.searchValuePS.set(psSurname);
    // 'a' gives no criteria and so keeps the results; '' is too short as well, but goes on as an
    // empty surname, which clears them.
    const isKept = !!psSurname && this.isTooShort();
    this.requests.next({ criteria: isKept ? undefined : { psSurname }, isTyped: true });
  }

  /** Starts the refined search with the name that was typed last. */
  async open(): Promise<void> {
    this.psConfig.set(await firstValueFrom(this.service.getConfigPS()));
    this.rechercheAvanceePS.set({ ...noCriteria(), psSurname: this.searchValuePS() });
  }

  onCriteria(criteria: RecherchePS): void {
    // Read before the new criteria are stored; afterwards a newly chosen job would be compared
    // with itself and wait like typed text.
    const { psJob, psSpeciality } = this.rechercheAvanceePS();
    this.rechercheAvanceePS.set(criteria);
    const isChosen = criteria.psJob !== psJob || criteria.psSpeciality !== psSpeciality;
    this.requests.next({ criteria, isTyped: !isChosen });
  }

  refine(): void {
    this.requests.next({ criteria: this.rechercheAvanceePS() });
  }

  retry(): void {
    // Before the first search `last` is undefined, and the filter drops the request.
    this.requests.next({ criteria: this.last });
  }

  /**
   * Errors are caught inside the inner stream, because one that reached the outer pipe would end
   * it and later requests would go unanswered.
   */
  private search(criteria: Criteria): Observable<unknown> {
    this.last = criteria;
    this.failed.set(false);
    if (isEmpty(criteria)) {
      this.show(null);
      // Has to follow `show`, which sets it to true.
      this.searched.set(false);
      return EMPTY;
    }
    this.searching.set(true);
    return this.service.getInvitesPS(criteria).pipe(
      tap(({ success, data }) => this.show(success ? data : null)),
      catchError((error: unknown) => {
        console.error('professionals', error);
        this.show(null);
        this.failed.set(true);
        return EMPTY;
      }),
    );
  }

  private show(found?: { items: Invite[]; moreThan20: boolean } | null): void {
    // `used` is a plain field read when an answer arrives, so it has to be set before; changing it
    // later does not filter the list again.
    this.invites.set(deleteInvitesUse(found?.items ?? [], this.used));
    this.moreThan20.set(found?.moreThan20 ?? false);
    this.searched.set(true);
    this.searching.set(false);
  }
}
