/*
 * Shows the part of the menu order after the marker and lets the user rearrange the whole of it.
 * On entering, updateMenu builds the catalogue from the last known home data and fits the stored
 * order to its length; items then holds the working copy that drags change. Saving writes that
 * copy to storage, cancelling reads the stored one again. The navigation bar learns of a new order
 * once this menu has closed, through NavbarService. The ways out to other pages close the menu
 * before they navigate.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFab } from '@ionic/angular/ion-fab';
import { IonFabButton } from '@ionic/angular/ion-fab-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonReorder } from '@ionic/angular/ion-reorder';
import { IonReorderGroup } from '@ionic/angular/ion-reorder-group';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { NavController } from '@ionic/angular/nav-controller';
import type { ReorderEndCustomEvent } from '@ionic/angular';
import { firstValueFrom } from 'rxjs';
import { MixpanelService } from '@app/core/analytics/mixpanel.service';
import { ContextService } from '@app/core/context/context.service';
import { TypeOnBoardMaNote } from '@app/domain/home/onboarding.records';
import { ExpenseSaisieFraisRefuseService } from '@app/domain/notes/expense-saisie-frais-refuse.service';
import { type HomeModel, HomeService } from '@app/domain/home/home.service';
import { SosService } from '@app/core/help/sos.service';
import { NotificationService } from '@app/core/notifications/notification.service';
import { untilAnswered } from '@app/core/http/or-stored';
import { ActionService } from '@app/core/overlays/action.service';
import { OwnWindow } from '@app/core/overlays/own-window';
import { AuthService } from '@app/core/session/auth.service';
import { StorageService } from '@app/core/storage/storage.service';
import { DeviceService } from '@app/phone/device.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { OnBoardService } from '@app/ui-kit/onboarding/on-board.service';
import { type EntreeMenu, MARKER, menuCatalogue } from '../menu-catalogue';
import { MENU_ORDER_KEY, menuOrder, moveItem, sheetItems } from '../menu-order';

/**
 * The same links as in the navigation bar under other event names, so that both ways to a page can
 * be told apart.
 */
const EVENTS: Readonly<Record<string, string>> = {
  '/travel-saisie/liste-voyages': 'menu_voyages',
  '/expense-controle/liste-notes': 'menu_cn',
  '/travel-controle/liste-voyages': 'menu_ctrl_voy',
};

/** The full menu: every area that is not in the navigation bar, and the mode in which the user arranges both. */
@Component({
  selector: 'app-plus',
  templateUrl: './plus.component.html',
  styleUrl: './plus.component.scss',
  imports: [
    IonButton,
    IonContent,
    IonFab,
    IonFabButton,
    IonIcon,
    IonReorder,
    IonReorderGroup,
    IonSkeletonText,
    TranslatePipe,
  ],
})
export class PlusComponent {
  private readonly actions = inject(ActionService);
  private readonly auth = inject(AuthService);
  private readonly context = inject(ContextService);
  private readonly device = inject(DeviceService);
  private readonly fraisRefuses = inject(ExpenseSaisieFraisRefuseService);
  private readonly home = inject(HomeService);
  private readonly mixpanel = inject(MixpanelService);
  private readonly ownWindow = inject(OwnWindow);
  private readonly nav = inject(NavController);
  private readonly notifications = inject(NotificationService);
  private readonly onBoard = inject(OnBoardService);
  private readonly router = inject(Router);
  private readonly sosService = inject(SosService);
  private readonly storage = inject(StorageService);

  protected readonly marker = MARKER;
  protected readonly user = this.context.user;
  /**
   * True is the normal state; false means that the user is arranging the entries.
   */
  protected readonly reorderOff = signal(true);
  /**
   * Goes to false after the first load and stays there, so a later reload on cancelling does not
   * bring the loading state back.
   */
  protected readonly menuLoading = signal(true);
  protected readonly model = signal<HomeModel | null>(null);
  protected readonly sos = signal(false);
  protected readonly nbFraisRefuse = signal(0);
  protected readonly menu = signal<EntreeMenu[]>([]);
  /**
   * The whole order with the marker in it, because a drag may carry an entry across the marker.
   */
  protected readonly items = signal<string[]>([]);
  /**
   * For '0,6,1,3,4,5' these are '4' and '5'.
   */
  protected readonly itemsFiltered = computed(() => sheetItems(this.items()));

  /**
   * The three loads run side by side, and a failure of the first two is just logged, so the menu
   * appears without them.
   */
  ionViewWillEnter(): void {
    this.sosService.getSosInfo().subscribe({
      next: ({ isActive }) => this.sos.set(isActive),
      error: (error) => console.warn('assistance unknown', error),
    });
    this.fraisRefuses.getNbFraisRefuse().subscribe({
      next: (count) => this.nbFraisRefuse.set(count),
      error: (error) => console.warn('rejected expenses not counted', error),
    });
    void this.updateMenu();
  }

  protected async updateMenu(): Promise<void> {
    // Takes what is already known instead of a new request; without any, the model is null and the
    // entries that need home rights are missing.
    const [model, order] = await Promise.all([this.home.last(), this.storage.get(MENU_ORDER_KEY)]);
    const menu = menuCatalogue(this.context.getUser(), model, this.device.phoneSystem !== null);
    this.model.set(model);
    this.menu.set(menu);
    // The catalogue must be built first, as its length decides which places drop out and which are
    // added. With nothing stored and 15 entries, 0 to 12 come from the default and 13 and 14 are
    // added.
    this.items.set(menuOrder(order, menu.length));
    this.menuLoading.set(false);
  }

  protected onClose(): Promise<void> {
    return this.ownWindow.close();
  }

  protected onReorderMode(): void {
    this.reorderOff.update((off) => !off);
  }

  protected doReorder({ detail }: ReorderEndCustomEvent): void {
    // The rows go back to where they were, and the list draws them anew from its items.
    detail.complete(false);
    // Both indexes count in the full order, marker included. A refused move still yields a new
    // array, so the signal notifies and the rows are drawn in their old order.
    this.items.update((items) => moveItem(items, detail.from, detail.to));
  }

  protected async onCancel(): Promise<void> {
    // Reading the stored order again throws away the unsaved drags; the mode ends after that, so
    // the old order is back by then.
    await this.updateMenu();
    this.onReorderMode();
  }

  protected async onSave(): Promise<void> {
    // The comma-separated form is the one that barItems and menuOrder split again, and the marker
    // must be in it for the bar to find its end.
    await this.storage.set(MENU_ORDER_KEY, this.items().join(','));
    this.onReorderMode();
  }

  protected async navigateCtrl(link: string): Promise<void> {
    // Awaited before the navigation, so a close that fails also stops the change of page.
    await this.onClose();
    const event = EVENTS[link];
    if (event) this.mixpanel.trackUser(event, { page_name: 'home' });
    await this.nav.navigateRoot(link);
    if (link === '/expense-saisie/liste-notes') {
      // Shown just to users whose known count of active notes is 0; when no home data is known,
      // the comparison fails and nothing opens.
      if ((await this.home.last())?.notesActives === 0) {
        this.onBoard.displayOnboardFaireMaNoteModal(TypeOnBoardMaNote.DepuisLaNav);
      }
    } else if (link === '/justifs') {
      this.onBoard.displayOnboardMesJustifsModal();
    } else if (link === '/expense-saisie/frais-carte/0') {
      this.onBoard.displayOnboardFraisCarteModal();
    }
  }

  protected async onClickSosButton(): Promise<void> {
    await this.onClose();
    this.mixpanel.trackUser('btn_sos_param');
    await this.router.navigateByUrl('/sos');
  }

  protected async onDeconnexion(): Promise<void> {
    // The order matters: if the logout fails, the menu stays open and the login page is not
    // reached.
    await this.actions.run(async () => {
      await this.logOut();
      await this.onClose();
      await this.nav.navigateRoot('/login/login-accueil');
    });
  }

  private async logOut(): Promise<void> {
    const token = await this.storage.get('notification-token');
    // Without a stored token there is nothing to unregister. The request goes out before the
    // logout, while the session still exists.
    if (token) {
      // Left registered at worst: that must not keep anybody signed in.
      await firstValueFrom(this.notifications.unregisterToken(token)).catch((error: unknown) =>
        console.warn('notifications not stopped', error),
      );
    }
    // Who is logged out already may log out again.
    await untilAnswered(this.auth.logout());
  }
}
