import { signal } from '@angular/core';
import { type Observable, firstValueFrom } from 'rxjs';
import { orStored } from '@app/core/http/or-stored';

/** A setting that shows at once what the user chose, and goes back to what is stored when that could not be. */
export class Setting<T> {
  readonly value = signal<T | null>(null);
  private stored: T | null = null;
  private storedRun = 0;
  private run = 0;
  private pending = 0;

  /** "Held" asks the back-end for it. */
  constructor(private readonly held: Observable<T | null>) {}

  load(value: T | null): void {
    this.stored = value;
    this.value.set(value);
  }

  /** Fails when it could not be stored, unless the user has chosen anew since. */
  async choose(value: T, request: Observable<unknown>): Promise<void> {
    const run = ++this.run;
    this.value.set(value);
    this.pending++;
    try {
      await orStored(request, async () => {
        const held = await firstValueFrom(this.held);
        if (run > this.storedRun) this.stored = held;
        return held === value || undefined;
      });
      // Answers to quick taps may come in any order.
      if (run > this.storedRun) {
        this.stored = value;
        this.storedRun = run;
      }
    } catch (error) {
      if (run === this.run) throw error;
    } finally {
      if (!--this.pending) this.value.set(this.stored);
    }
  }
}
