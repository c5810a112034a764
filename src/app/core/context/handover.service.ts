import { Injectable, inject } from '@angular/core';
import { ContextService } from './context.service';

/**
 * The back-end stores what arrives for whom it works at that moment. What is sent without a veil over the page ends with the
 * person for whom it was begun: a change to somebody else waits for it, and holds up what is still to begin.
 */
@Injectable({ providedIn: 'root' })
export class HandoverService {
  private readonly context = inject(ContextService);
  private readonly running = new Set<Promise<unknown>>();
  private change: Promise<unknown> = Promise.resolve();

  /** For whom the user works. */
  get person(): number | undefined {
    return this.context.getUser()?.userUsed?.id;
  }

  /** Rejects, with nothing done, when the user works for somebody else. */
  async workFor<T>(person: number | undefined, work: () => Promise<T>): Promise<T> {
    await this.change;
    if (person !== this.person) throw new Error('the user works for somebody else by now');
    const result = work();
    this.running.add(result);
    return result.finally(() => this.running.delete(result));
  }

  /** "Change" ends once the application shows the new person. */
  async handOver<T>(change: () => Promise<T>): Promise<T> {
    const changed = this.running.size ? Promise.allSettled(this.running).then(change) : change();
    this.change = changed.catch(() => undefined);
    return changed;
  }
}
