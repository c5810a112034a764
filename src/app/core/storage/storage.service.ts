import { Injectable, inject } from '@angular/core';
import { SecureStorageService } from '@app/phone/secure-storage.service';

/**
 * Texts by key that outlive the application's run. Operations run one after the other in the order of their calls,
 * so a read sees every write made before it, awaited or not.
 */
@Injectable({ providedIn: 'root' })
export class StorageService {
  private readonly store = inject(SecureStorageService);
  private last: Promise<unknown> = Promise.resolve();

  get(key: string): Promise<string | null> {
    return this.queue(() => this.store.get(key));
  }

  set(key: string, value: string): Promise<void> {
    return this.queue(() => this.store.set(key, value));
  }

  remove(key: string): Promise<void> {
    return this.queue(() => this.store.remove(key));
  }

  keys(): Promise<string[]> {
    return this.queue(() => this.store.keys());
  }

  /** Nothing to carry over yet: this is the first layout of the stored values. */
  migrate(): Promise<void> {
    return Promise.resolve();
  }

  private queue<T>(operation: () => Promise<T>): Promise<T> {
    const result = this.last.then(operation);
    this.last = result.catch((error: unknown) => console.error('storage', error));
    return result;
  }
}
