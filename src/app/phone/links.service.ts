import { Injectable } from '@angular/core';
import { Browser } from '@capacitor/browser';

/** Addresses that the phone opens outside the application. */
@Injectable({ providedIn: 'root' })
export class LinksService {
  /** A page, in the browser that the phone lays over the application. */
  async openPage(address: string): Promise<void> {
    await Browser.open({ url: address });
  }

  /** "mailto:" and the like: the application that knows such an address takes it over. */
  handOver(address: string): void {
    window.location.assign(address);
  }
}
