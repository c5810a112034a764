import { Injectable } from '@angular/core';

/** In-app announcements of the maker, shown once to each user. */
@Injectable({ providedIn: 'root' })
export class PushInfoService {
  private readonly served = new Set<number>();

  checkPushInfo(): Promise<void> {
    return Promise.resolve();
  }

  clearPush(): void {
    this.served.clear();
  }
}
