import { Injectable, inject } from '@angular/core';
import { Subject } from 'rxjs';
import { ModalService } from '@app/core/overlays/modal.service';
import { StorageService } from '@app/core/storage/storage.service';
import { MENU_ORDER_KEY } from './menu-order';

/** Opens the full menu and tells the navigation bar when it has closed. */
@Injectable({ providedIn: 'root' })
export class NavbarService {
  private readonly modals = inject(ModalService);
  private readonly storage = inject(StorageService);

  readonly navChangeItems$ = new Subject<string | null>();

  async updateNavbar(): Promise<void> {
    this.navChangeItems$.next(await this.storage.get(MENU_ORDER_KEY));
  }

  async showMenu(_event?: Event): Promise<void> {
    const { PlusComponent } = await import('./plus/plus.component');
    await this.modals.show(
      PlusComponent,
      {},
      // The handle only closes. As a button it would draw the focus from whatever opens at the same moment, without end.
      { cssClass: 'borderModalCss', initialBreakpoint: 1, breakpoints: [0, 1], handleBehavior: 'none' },
    );
    await this.updateNavbar();
  }
}
