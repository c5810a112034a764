import { signal } from '@angular/core';
import { type Observable, firstValueFrom } from 'rxjs';

/** A setting that shows at once what the user chose, and goes back to what is stored when that could not be. */
export class Setting<T> {
  readonly value = signal<T | null>(null);
  private stored: T | null = null;
  private storedRun = 0;
  private run = 0;
  private pending = 0;

  load(value: T | null): void {
    this.stored = value;
    this.value.set(value);
  }

  /** False when it could not be stored. */
  async choose(value: T, request: Observable<unknown>): Promise<boolean> {
    const run = ++this.run;
    this.value.set(value);
    this.pending++;
    try {
      await firstValueFrom(request);
      // Answers to quick taps may come in any order.
      if (run > this.storedRun) {
        this.stored = value;
        this.storedRun = run;
      }
      return true;
    } catch (error) {
      console.error('setting not stored', error);
      return false;
    } finally {
      if (!--this.pending) this.value.set(this.stored);
    }
  }
}
