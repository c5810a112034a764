import { Injectable, inject } from '@angular/core';
import { ModalController } from '@ionic/angular/modal-controller';
import { Subject } from 'rxjs';
import { StorageService } from '@app/core/storage/storage.service';
import { MENU_ORDER_KEY } from './menu-order';

/** Opens the full menu and tells the navigation bar when it has closed. */
@Injectable({ providedIn: 'root' })
export class NavbarService {
  private readonly modals = inject(ModalController);
  private readonly storage = inject(StorageService);

  readonly navChangeItems$ = new Subject<string | null>();

  async updateNavbar(): Promise<void> {
    this.navChangeItems$.next(await this.storage.get(MENU_ORDER_KEY));
  }

  async showMenu(_event?: Event): Promise<void> {
    const { PlusComponent } = await import('./plus/plus.component');
    const sheet = await this.modals.create({
      component: PlusComponent,
      cssClass: 'borderModalCss',
      initialBreakpoint: 1,
      breakpoints: [0, 1],
      handleBehavior: 'cycle',
      showBackdrop: true,
      backdropDismiss: true,
    });
    const closing = sheet.onWillDismiss();
    await sheet.present();
    await closing;
    await this.updateNavbar();
  }
}
