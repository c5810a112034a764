/*
 * Lets the user pick one item from a list and closes its own window with that item, or with null
 * on the way back. The unfiltered list is loaded on opening; typed text reaches `first` after a
 * pause, and `first` moves the drawing limit, the term and the scroll position only once the new
 * list has come. What is drawn is derived from there: the loaded items lose those to hide, are
 * split into titled groups, and groups without rows fall away. A direct choice and one confirmed
 * on the contact card both end in `onChoice`.
 */
import { Component, DestroyRef, computed, inject, input, signal, viewChild, type OnInit } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { type Observable, debounceTime, defaultIfEmpty, firstValueFrom } from 'rxjs';
import { type PickerEntry, PickType } from '@app/domain/picking/picker-entry';
import { FormatService } from '@app/domain/format/format.service';
import type { PagedResult } from '@app/core/http/envelopes';
import { PagedList } from '@app/core/http/paged-list';
import { OwnWindow } from '@app/core/overlays/own-window';
import { ContactCardService } from '@app/domain/people/contact-card.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { ListEdgeComponent } from '@app/ui-kit/lists/list-edge.component';
import { PagedListComponent } from '@app/ui-kit/lists/paged-list.component';
import { ContactButtonComponent } from '@app/ui-kit/widgets/contact-button.component';
import { EmptyStateComponent } from '@app/ui-kit/widgets/empty-state.component';
import { ArrowKeysDirective } from '../parts/arrow-keys.directive';
import { MarkedTextDirective } from '../parts/marked-text.directive';
import { PickerHeaderComponent } from '../parts/picker-header.component';
import { PickerSearchComponent } from '../parts/picker-search.component';
import { PickerSkeletonComponent } from '../parts/picker-skeleton.component';
import {
  PickerTitles,
  comesWhole,
  defaultText,
  hasContact,
  hasSearch,
  isPersonList,
  needsTerm,
  type PickItem,
} from './picker-kinds';

/**
 * A heading with the rows drawn under it. The heading may count more items than there are rows, as
 * long lists are cut.
 */
interface Group {
  title: string;
  rows: PickItem[];
}

/** Signatories drawn in each group, and how many more each scroll to the end adds. */
const SLICE = 100;
/**
 * Milliseconds without a new keystroke before a search starts: "du" followed 300 ms later by "dup"
 * asks for "dup" alone.
 */
const TYPING_PAUSE = 500;

/** The searchable list behind every choice by name. */
@Component({
  selector: 'app-search-picker',
  templateUrl: './search-picker.component.html',
  styleUrl: '../parts/pick-list.scss',
  imports: [
    ContactButtonComponent,
    EmptyStateComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonToolbar,
    ListEdgeComponent,
    MarkedTextDirective,
    PagedListComponent,
    PickerHeaderComponent,
    PickerSearchComponent,
    PickerSkeletonComponent,
    TranslatePipe,
  ],
  hostDirectives: [ArrowKeysDirective],
})
export class SearchPickerComponent implements OnInit {
  private readonly contacts = inject(ContactCardService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly format = inject(FormatService);
  private readonly ownWindow = inject(OwnWindow);
  private readonly translate = inject(TranslateService);

  /**
   * A required input cannot be read while the class is being constructed, so the first load waits
   * for ngOnInit.
   */
  readonly entry = input.required<PickerEntry<PickItem>>();

  // Not every kind of item has an identifier of its own.
  protected readonly pagination = new PagedList<PickItem>((item) => JSON.stringify(item));
  /** The text in the field; the list follows it after a pause. */
  protected readonly typed = signal('');
  /** The term whose list is on screen: the last one stays there until the answer to the next comes. */
  protected readonly searchValue = signal('');
  /**
   * The term asked for last, set before its answer comes, whereas `searchValue` follows the
   * answer. Comparing with it keeps the delayed text from repeating a request that is already
   * made.
   */
  private wanted = '';
  /**
   * Stays empty for lists of persons and when the favourites fail to load; their group is then not
   * drawn.
   */
  protected readonly favoris = signal<PickItem[]>([]);
  protected readonly contactDisplay = signal(false);
  /**
   * Applies to each group by itself: at 100, up to 100 main signatories and 100 others are drawn.
   */
  private readonly indexSlice = signal(SLICE);
  private readonly content = viewChild(IonContent);

  protected readonly title = computed(() => {
    const { type } = this.entry();
    const title = this.translate.translate(PickerTitles[type] ?? '');
    return type === PickType.TypeCarburant ? `${title} (P.3)` : title;
  });
  protected readonly hasSearch = computed(() => hasSearch(this.entry().type));
  /**
   * Counts what is left after hiding, so a list whose items are all hidden is empty too.
   * Favourites do not count.
   */
  protected readonly isEmpty = computed(() => !this.shown().length);
  /**
   * Looks at the term on screen, not at the field, so the request for a term stays up while the
   * first search is running.
   */
  protected readonly asksForTerm = computed(() => !this.searchValue() && needsTerm(this.entry().type));
  protected readonly groups = computed(() => this.toGroups().filter(({ rows }) => rows.length));
  /** Rows that have come and are not drawn yet. */
  protected readonly hasMore = computed(
    () => comesWhole(this.entry().type) && this.pagination.items.length > this.indexSlice(),
  );
  /**
   * Declared after the signals that read it, which works because a computed signal runs only when
   * it is first read.
   */
  private readonly shown = computed(() => this.pagination.items.filter((item) => !this.needToHide(item)));

  constructor() {
    // Both `toObservable` and `takeUntilDestroyed` without an argument need an injection context,
    // which the constructor gives.
    toObservable(this.typed)
      .pipe(debounceTime(TYPING_PAUSE), takeUntilDestroyed())
      .subscribe((text) => {
        // The starting empty text also arrives here after the pause, equals `wanted` and asks for
        // nothing. The same goes for "du" typed on to "dup" and back within the pause.
        if (text !== this.wanted) void this.first(text);
      });
  }

  async ngOnInit(): Promise<void> {
    if (isPersonList(this.entry().type)) {
      // Not awaited, so that the list does not wait for this setting.
      void this.contacts.displayed().then((displayed) => this.contactDisplay.set(displayed));
    }
    await this.first('');
    const { favorisFn } = this.entry();
    // The window may have been closed while the list was loading, hence the look at `destroyed`
    // after the wait.
    if (!favorisFn || isPersonList(this.entry().type) || this.destroyRef.destroyed) return;
    try {
      // A failure here, including an answer without any value, costs only the favourites: the list
      // that is already loaded stays usable.
      this.favoris.set((await firstValueFrom(favorisFn())).data);
    } catch (error) {
      console.warn('no favourites', error);
    }
  }

  /**
   * Loads the first page for a term. Without a positive result from the paged list, the old term,
   * drawing limit and scroll position stay. The entry must have a `filterFn`.
   */
  protected async first(term: string): Promise<void> {
    this.wanted = term;
    if (!(await this.pagination.first((page) => this.whileOpen(this.entry().filterFn!(term, page))))) return;
    // Back to the first slice: after three scrolls the limit is 400, and a new list would
    // otherwise draw that many rows at once.
    this.indexSlice.set(SLICE);
    this.searchValue.set(term);
    void this.content()?.scrollToTop();
  }

  /**
   * Sends no request; it only raises the limit on items that are already loaded, from 100 to 200
   * and so on.
   */
  protected drawMore(): void {
    this.indexSlice.update((count) => count + SLICE);
  }

  /**
   * Goes round the typing pause. If the field is emptied as well, its delayed text equals `wanted`
   * and is ignored.
   */
  protected clearSearch(): void {
    void this.first('');
  }

  /**
   * Null is a valid choice of "nothing"; only the role "select" tells it from going back, which
   * also gives null.
   */
  protected onChoice(item: PickItem | null): void {
    void this.ownWindow.close(item, 'select');
  }

  protected onBack(): void {
    void this.ownWindow.close(null, 'cancel');
  }

  protected async onContact(item: PickItem): Promise<void> {
    // The signatory's identifier comes before that of the item, and 0 stands in when neither
    // exists.
    const chosen = await this.contacts.show({ personne: { id: item.signataire?.id ?? item.id ?? 0 }, select: true });
    if (chosen) this.onChoice(item);
  }

  protected formatter(item: PickItem): string {
    const { formatterFn, type } = this.entry();
    return formatterFn ? formatterFn(item) : defaultText(type, item, this.format);
  }

  /** A name of the toolkit's icons or the classes of an icon font. */
  protected icon(item: PickItem): { icon?: string; qelIcon?: string } {
    const { getIcon, type } = this.entry();
    if (type === PickType.SignataireTravel) return { icon: item.isGroupeSignataire ? 'people' : 'person' };
    const name = getIcon?.(item);
    // Without a name from the entry, the item itself is returned, so that icon fields it may carry
    // are used.
    if (!name) return item;
    return name.includes('qel') ? { qelIcon: name } : { icon: name };
  }

  protected offersContact(item: PickItem): boolean {
    return this.contactDisplay() && hasContact(this.entry().type, item);
  }

  /**
   * Lists of persons ignore `idsToHide`, except the travel signatories. Items without an
   * identifier count as 0 and are never hidden: with [0, 7], only item 7 goes.
   */
  protected needToHide({ id = 0 }: PickItem): boolean {
    const { idsToHide, type } = this.entry();
    const hides = !isPersonList(type) || type === PickType.SignataireTravel;
    return hides && id > 0 && !!idsToHide?.includes(id);
  }

  /** Once the picker is closed, nobody waits for an answer. */
  private whileOpen(answer: Observable<PagedResult<PickItem>>): Observable<PagedResult<PickItem>> {
    // Closing ends the stream, possibly before any value; the empty page then gives the waiting
    // caller a result all the same.
    return answer.pipe(takeUntilDestroyed(this.destroyRef), defaultIfEmpty({ data: [], pagination: null }));
  }

  /** Steps of an approval can have thousands of candidates, who come at once: they are drawn little by little. */
  private slice(items: PickItem[]): PickItem[] {
    return comesWhole(this.entry().type) ? items.slice(0, this.indexSlice()) : items;
  }

  /**
   * The search comes first: with a term on screen, every kind shows a single group of results,
   * without favourites or a split of signatories.
   */
  private toGroups(): Group[] {
    const { type, allElementsTitle } = this.entry();
    const items = this.shown();
    const text = (key: TextKey) => this.translate.translate(key);
    if (this.searchValue()) return [{ title: text('resultatDeLaRecherche'), rows: this.slice(items) }];
    if (type === PickType.Signataire) return this.signataires(items);
    if (type === PickType.SignataireTravel) {
      // Counts all the items, not those drawn: 250 signatories are announced above the first 100
      // rows.
      const title = this.format.formatOneOrMany(items.length, 'signatairesSingle', 'signataires');
      return [{ title, rows: this.slice(items) }];
    }
    const all = { title: needsTerm(type) ? '' : allElementsTitle || text('tousLesElements'), rows: items };
    return [{ title: text('favoris'), rows: this.favoris() }, all];
  }

  /**
   * Splits by `principal` and keeps the incoming order on both sides. With 2 main signatories out
   * of 5, the second heading speaks of 3 "others"; with none, it uses the plain wording and the
   * empty first group is dropped by `groups`.
   */
  private signataires(items: PickItem[]): Group[] {
    const main = items.filter(({ principal }) => principal);
    const others = items.filter(({ principal }) => !principal);
    const [one, many]: [TextKey, TextKey] = main.length
      ? ['autresSignatairesSingle', 'autresSignataires']
      : ['signatairesSingle', 'signataires'];
    return [
      {
        title: this.format.formatOneOrMany(main.length, 'signatairesPrincipauxSingle', 'signatairesPrincipaux'),
        rows: this.slice(main),
      },
      { title: this.format.formatOneOrMany(others.length, one, many), rows: this.slice(others) },
    ];
  }
}
