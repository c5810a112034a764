import { Injectable } from '@angular/core';
import { toDataUrl } from '@app/phone/data-url';

@Injectable({ providedIn: 'root' })
export class Html5Service {
  /** The content as a data URL. */
  getBase64(blob: Blob): Promise<string> {
    return toDataUrl(blob);
  }
}
