import { Injectable, computed, inject } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { NavigationStart, Router } from '@angular/router';
import {
  BehaviorSubject,
  type Observable,
  Subject,
  defer,
  filter,
  finalize,
  firstValueFrom,
  merge,
  takeUntil,
  throwError,
  throwIfEmpty,
  timeout,
} from 'rxjs';
import { environment } from '@app/core/environment';
import { Refusal } from '@app/core/http/refusal';
import { isHeldPage } from '@app/core/overlays/page-change.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { OneWindowService } from '@app/phone/one-window.service';
import { ContextService } from './context.service';

/** So many milliseconds a change to somebody else waits for what is on its way. */
const PATIENCE = 30_000;

/** The time in which one person works in this window, and for one other. */
class Turn {
  /** Nothing more may begin. */
  isOver = false;
  /** What is still on its way is taken back. */
  readonly ended$ = new Subject<void>();

  end(): void {
    this.isOver = true;
    this.ended$.next();
  }
}

/** Begun for somebody who has gone: it waits for him. */
export class TakenBack extends Error {}

/**
 * The back-end stores what arrives for whom it works at that moment. So what is on its way belongs to the turn in which
 * it was sent, and never outlives it: the user works for somebody else, signs out, or goes on in another window.
 */
@Injectable({ providedIn: 'root' })
export class HandoverService {
  private readonly context = inject(ContextService);
  private readonly sending = new BehaviorSubject(0);
  private readonly translate = inject(TranslateService);

  turn = new Turn();

  /** Who is signed in where, and for whom he works. */
  readonly owner = computed(() => this.context.user() && `${environment.baseUrl} ${this.context.people()}`);

  constructor() {
    const signedOut = inject(Router).events.pipe(
      filter((event) => event instanceof NavigationStart && isHeldPage(event.url)),
    );
    const replaced = toObservable(inject(OneWindowService).isReplaced).pipe(filter(Boolean));
    merge(this.context.userChange$, signedOut, replaced).subscribe(() => {
      const former = this.turn;
      this.turn = new Turn();
      former.end();
    });
  }

  /** Fails with `TakenBack` when the turn ends before there is an answer. */
  send<T>(call: Observable<T>): Observable<T> {
    const { turn } = this;
    return defer(() => {
      if (turn.isOver) throw new TakenBack();
      this.sending.next(this.sending.value + 1);
      return call.pipe(
        takeUntil(turn.ended$),
        throwIfEmpty(() => new TakenBack()),
        finalize(() => this.sending.next(this.sending.value - 1)),
      );
    });
  }

  /**
   * Begins nothing more for the present person, and makes the change once what is on its way has ended. What the store is
   * reading can't be taken back, and would go to the other one: where it reads for long, there is no change.
   */
  async handOver<T>(change: () => Promise<T>): Promise<T> {
    const { turn } = this;
    turn.isOver = true;
    const refuse = () => throwError(() => new Refusal(this.translate.translate('scanEnCours')));
    try {
      await firstValueFrom(
        this.sending.pipe(
          filter((count) => !count),
          timeout({ first: PATIENCE, with: refuse }),
        ),
      );
      return await change();
    } finally {
      // Where nobody else has come, the same person goes on.
      turn.isOver = turn !== this.turn;
    }
  }
}
