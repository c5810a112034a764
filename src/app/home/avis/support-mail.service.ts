/*
 * Opens a mail with a translated subject by handing a mailto address to the browser service;
 * writing and sending remain with the user.
 */
import { Injectable, inject } from '@angular/core';
import { settings } from '@app/core/environment';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { BrowserService } from '@app/phone/browser.service';

/** A new message to the support mailbox, in the phone's mail application. */
@Injectable({ providedIn: 'root' })
export class SupportMailService {
  private readonly browser = inject(BrowserService);
  private readonly translate = inject(TranslateService);

  write(subject: TextKey): void {
    // A space or an & would break the address: "A & B" has to become "A%20%26%20B".
    const text = encodeURIComponent(this.translate.translate(subject));
    this.browser.handOver(`mailto:${settings.supportMailAddress}?subject=${text}`);
  }
}
