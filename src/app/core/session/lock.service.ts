import { Injectable, computed, inject, signal } from '@angular/core';
import { Subject, firstValueFrom } from 'rxjs';
import { ContextService } from '@app/core/context/context.service';
import { parseStored } from '@app/core/storage/json';
import { StorageService } from '@app/core/storage/storage.service';

/** So long after he left the application the user comes back without his code. */
const GRACE = 60_000;
const LEFT = 'last-background';
const OVER = 0;

/**
 * Whether the security code stands between whoever holds the phone and what the application shows. Closed from the
 * start, and from the moment at which somebody comes back after the time of grace.
 */
@Injectable({ providedIn: 'root' })
export class LockService {
  private readonly context = inject(ContextService);
  private readonly storage = inject(StorageService);

  private readonly closed = signal(true);
  /** When the user was here last; unknown until it is read from what the last run has left. */
  private left?: number;
  private readonly opened$ = new Subject<void>();

  /** Nothing is locked from a user whose company asks for no code. */
  readonly isClosed = computed(() => this.closed() && (this.context.user()?.activeCodeSecu ?? !this.context.user()));

  /** The time of grace begins: the user leaves, or has just shown who he is. */
  async leave(): Promise<void> {
    this.left = Date.now();
    await this.storage.set(LEFT, JSON.stringify(new Date(this.left)));
  }

  /** Somebody is back. It waits for nothing, so that nothing can be seen or tapped before. */
  comeBack(): void {
    if (!this.isSoonAfter(this.left ?? OVER)) void this.close();
  }

  /** No code is due, or somebody signed in. */
  open(): void {
    this.closed.set(false);
    this.opened$.next();
  }

  /** The right code was typed. */
  async unlock(): Promise<void> {
    this.open();
    await this.leave();
  }

  /** Resolves as soon as the user may go on. */
  async opened(): Promise<void> {
    if (this.isClosed()) await firstValueFrom(this.opened$);
  }

  /** Otherwise the user has to show who he is, and leaving before that begins no other time of grace. */
  async isWithinGrace(): Promise<boolean> {
    this.left ??= Date.parse(parseStored<string>(await this.storage.get(LEFT), ''));
    if (this.isSoonAfter(this.left)) return true;
    await this.close();
    return false;
  }

  /** The time of grace is over, and stays so: a phone's clock can be set back. */
  private async close(): Promise<void> {
    this.closed.set(true);
    this.left = OVER;
    await this.storage.remove(LEFT);
  }

  private isSoonAfter(left: number): boolean {
    const away = Date.now() - left;
    return away >= 0 && away < GRACE;
  }
}
