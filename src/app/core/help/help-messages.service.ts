import { Injectable, inject } from '@angular/core';
import { parseStored } from '@app/core/storage/json';
import { StorageService } from '@app/core/storage/storage.service';

const READ = 'checked';

/** Remembers which explanations on the pages the user has read, by a key for each. */
@Injectable({ providedIn: 'root' })
export class HelpMessagesService {
  private readonly storage = inject(StorageService);

  async isRead(key: string): Promise<boolean> {
    return parseStored<unknown>(await this.storage.get(key), null) === READ;
  }

  /** As JSON, as every version of the application has kept it. */
  markRead(key: string): Promise<void> {
    return this.storage.set(key, JSON.stringify(READ));
  }
}
