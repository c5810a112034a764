import { signal } from '@angular/core';
import type { Observable, Subscription } from 'rxjs';

/** A record that a screen loads at every entry. An older answer never takes the place of a newer one. */
export class Loaded<T> {
  /** Absent until the first answer. */
  readonly value = signal<T | undefined>(undefined);
  readonly hasFailed = signal(false);
  private request?: Subscription;

  /** Shows what was there until the answer comes. Resolves with it, or with nothing when it could not be had. */
  load(source: Observable<T>): Promise<T | undefined> {
    this.drop();
    this.hasFailed.set(false);
    return new Promise((resolve) => {
      this.request = source.subscribe({
        next: (value) => {
          this.value.set(value);
          resolve(value);
        },
        error: (error: unknown) => {
          console.error('not loaded', error);
          this.hasFailed.set(true);
          resolve(undefined);
        },
      });
    });
  }

  /** For a screen that is left and may come back: the answer on its way changes nothing any more. */
  drop(): void {
    this.request?.unsubscribe();
  }

  /** Forgets the record, and the answer that may be on its way. */
  clear(): void {
    this.drop();
    this.hasFailed.set(false);
    this.value.set(undefined);
  }
}
