import { Injectable } from '@angular/core';
import { Clipboard } from '@capacitor/clipboard';

@Injectable({ providedIn: 'root' })
export class ClipboardService {
  /** The copied text; empty when there is none, or when the user does not let the application read it. */
  async readText(): Promise<string> {
    try {
      const { type, value } = await Clipboard.read();
      return type.startsWith('text/') ? value : '';
    } catch {
      return '';
    }
  }
}
