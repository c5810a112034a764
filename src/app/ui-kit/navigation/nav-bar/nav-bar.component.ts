/*
 * Joins the stored menu order, which names places, with the catalogue, which turns places into
 * entries. The home service's due$ and the closing of the full menu both start updateMenu, which
 * sets items first and menu after; tabs follows from the two, and a change of tabs has the labels
 * measured again after the render. While the user works for somebody else, tabs comes from
 * delegationMenu and the stored order plays no part.
 */
import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  afterRenderEffect,
  computed,
  inject,
  input,
  signal,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { firstValueFrom } from 'rxjs';
import { MixpanelService } from '@app/core/analytics/mixpanel.service';
import { ContextService } from '@app/core/context/context.service';
import { TypeOnBoardMaNote } from '@app/domain/home/onboarding.records';
import { ExpenseSaisieFraisRefuseService } from '@app/domain/notes/expense-saisie-frais-refuse.service';
import { HomeService } from '@app/domain/home/home.service';
import { StorageService } from '@app/core/storage/storage.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { DeviceService } from '@app/phone/device.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { OnBoardService } from '@app/ui-kit/onboarding/on-board.service';
import { delegationMenu, type EntreeMenu, HOME, menuCatalogue } from '../menu-catalogue';
import { barItems, MENU_ORDER_KEY } from '../menu-order';
import { NavbarService } from '../navbar.service';

/**
 * Keyed by the link of an entry; a link that is not listed is opened without being tracked.
 */
const EVENTS: Readonly<Record<string, string>> = {
  '/travel-saisie/liste-voyages': 'btn_voyages',
  '/expense-controle/liste-notes': 'btn_cn',
  '/travel-controle/liste-voyages': 'btn_ctrl_voy',
};

/** The tabs at the foot of the main pages: home, up to three areas of the user's choice, and the full menu. */
@Component({
  selector: 'qel-nav-bar',
  templateUrl: './nav-bar.component.html',
  styleUrl: './nav-bar.component.scss',
  imports: [IonIcon, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NavBarComponent {
  readonly disableMenu = input(false);

  private readonly context = inject(ContextService);
  private readonly device = inject(DeviceService);
  private readonly fraisRefuses = inject(ExpenseSaisieFraisRefuseService);
  private readonly home = inject(HomeService);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly mixpanel = inject(MixpanelService);
  private readonly nav = inject(NavController);
  private readonly navbar = inject(NavbarService);
  private readonly onBoard = inject(OnBoardService);
  private readonly storage = inject(StorageService);
  private readonly translate = inject(TranslateService);

  /** Of the page that this bar belongs to: it may stay in the history below others. */
  private readonly url = inject(Router).url;

  /**
   * Places in the catalogue as texts, those before the marker: a stored '0,6,1,3,4' gives '0',
   * '6', '1'.
   */
  private readonly items = signal<string[]>([]);
  /**
   * Undefined until a catalogue was built once, which updateMenu uses to tell a first load from a
   * renewal.
   */
  private readonly menu = signal<EntreeMenu[] | undefined>(undefined);
  protected readonly nbFraisRefuse = signal(0);

  /** The user works for somebody else. */
  protected readonly trpr = computed(() => !this.context.userLogIsUserUsed());

  protected readonly tabs = computed((): EntreeMenu[] => {
    if (this.trpr()) return delegationMenu(this.context.user());
    const menu = this.menu();
    if (!menu) return [];
    // A place beyond the end of the catalogue gives an empty list, which flatMap drops: with 6
    // entries, '0,6,1' shows home and the places 0 and 1.
    return [HOME, ...this.items().flatMap((item) => menu[Number(item)] ?? [])];
  });

  constructor() {
    // Reading tabs here makes the effect run again when they change, and it runs after the render
    // because fit measures the labels in the DOM.
    afterRenderEffect(() => this.fit(this.tabs().map(({ title }) => this.translate.translate(title))));
    // The mode is checked at each emission, not once at the start, as it can change while the bar
    // exists.
    this.home.due$.pipe(takeUntilDestroyed()).subscribe(() => {
      if (this.trpr()) return;
      void this.updateMenu();
      void this.updateFraisRefuse();
    });
    // The order sent along is not used: updateMenu reads it from storage itself.
    this.navbar.navChangeItems$.pipe(takeUntilDestroyed()).subscribe(() => void this.updateMenu());
  }

  protected async updateMenu(): Promise<void> {
    // Without a session there is nothing to ask the back-end for, and the bar stays as it is.
    if (!(await this.storage.get('token'))) return;
    this.items.set(barItems(await this.storage.get(MENU_ORDER_KEY)));
    // What the last page knew serves until the answer is there: the bar does not blink from page to page.
    const last = this.menu() ? null : await this.home.last();
    if (last) this.build(last);
    try {
      // Replaces the menu built from the last known answer, so rights that changed meanwhile show
      // up here.
      this.build(await firstValueFrom(this.home.getHome()));
    } catch (error) {
      console.warn('menu not renewed', error);
      // A page without a way back must not hold the user.
      if (!this.menu()) this.build(null);
    }
  }

  protected async updateFraisRefuse(): Promise<void> {
    // After the requests of the page itself.
    await new Promise((resolve) => setTimeout(resolve, 300));
    // A failed count leaves the previous number in place.
    try {
      this.nbFraisRefuse.set(await firstValueFrom(this.fraisRefuses.getNbFraisRefuse()));
    } catch (error) {
      console.warn('rejected expenses not counted', error);
    }
  }

  protected selectedNav(link: string): 'primary' | '' {
    // Part of the address is enough: '/home' also matches '/home/1700000000000', the form used on
    // the return to one's own account.
    return this.url.includes(link) ? 'primary' : '';
  }

  protected async open(entry: EntreeMenu): Promise<void> {
    await this.nav.navigateRoot(entry.link);
    // HOME is compared by identity, which works because tabs puts in that very object. Onboarding
    // and tracking wait until the navigation is done.
    if (entry !== HOME && !this.trpr()) this.onSelectNav(entry);
  }

  protected async showPlus(event: Event): Promise<void> {
    await this.navbar.showMenu(event);
  }

  /** Some phones enlarge every text: these become smaller again until the longest word fits. */
  private fit(labels: string[]): void {
    // A bar without width, such as one on a hidden page, has no usable measures.
    if (!labels.length || !this.host.offsetWidth) return;
    // The earlier factor has to go before measuring, or the labels would be measured already
    // reduced.
    this.host.style.removeProperty('--fit');
    const widths = [...this.host.querySelectorAll('.label')].map((label) => label.scrollWidth / label.clientWidth);
    // The widest label decides for all: 100 px of text in 80 px gives 1.25 and a factor of 0.8.
    // The 1 in Math.max keeps texts that fit from being enlarged.
    this.host.style.setProperty('--fit', `${1 / Math.max(1, ...widths)}`);
  }

  private onSelectNav({ link }: EntreeMenu): void {
    const event = EVENTS[link];
    if (event) this.mixpanel.trackUser(event, { page_name: 'home' });
    if (link === '/expense-saisie/liste-notes') {
      this.onBoard.displayOnboardFaireMaNoteModal(TypeOnBoardMaNote.DepuisLaNav);
    } else if (link === '/justifs') {
      this.onBoard.displayOnboardMesJustifsModal();
    } else if (link === '/expense-saisie/frais-carte/0') {
      this.onBoard.displayOnboardFraisCarteModal();
    }
  }

  /**
   * With null for home, the entries that depend on its rights or its card expenses are left out;
   * those resting on the user alone remain.
   */
  private build(home: Parameters<typeof menuCatalogue>[1]): void {
    this.menu.set(menuCatalogue(this.context.getUser(), home, this.device.phoneSystem !== null));
  }
}
