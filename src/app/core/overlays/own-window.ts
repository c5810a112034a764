import { Injectable } from '@angular/core';

interface Overlay {
  dismiss(data?: unknown, role?: string): Promise<boolean>;
}

/**
 * The window or small menu that a component is shown in, for closing it: never another that lies on top. Where the
 * component is a page, there is none and nothing closes.
 */
@Injectable({ providedIn: 'root' })
export class OwnWindow {
  overlay?: Overlay;

  async close(data?: unknown, role?: string): Promise<void> {
    await this.overlay?.dismiss(data, role);
  }
}
