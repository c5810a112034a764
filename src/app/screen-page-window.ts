import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { OwnWindow } from './core/overlays/own-window';

/** For a modal screen that a link opened as a page: there is nothing to close, and nobody waits for its answer. */
@Injectable()
export class ScreenPageWindow extends OwnWindow {
  private readonly nav = inject(NavController);

  override async close(): Promise<void> {
    await this.nav.navigateRoot('/home');
  }
}
