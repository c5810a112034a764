/*
 * Lists guests of one type page by page, starting with the favourites or with the result of a
 * search. Typed text goes through a pause into search, which stores the term and gives the paged
 * list a new loader made for that term. The loader chooses between favourites, service pages and
 * an empty answer, and each service answer loses the guests the expense already has. Choosing a
 * guest, directly or through the contact card, leaves by an output.
 */
import { Component, type OnInit, computed, inject, input, model, output, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { type Observable, debounceTime, map, of } from 'rxjs';
import { type Invite, TypeInvite } from '@app/domain/expense-form/invites.records';
import { InvitesService } from '@app/domain/expense-form/invites.service';
import { HelpMessagesService } from '@app/core/help/help-messages.service';
import type { ApiResult, PagedResult } from '@app/core/http/envelopes';
import { PagedList, type PageLoader } from '@app/core/http/paged-list';
import { ContactCardService } from '@app/domain/people/contact-card.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { PagedListComponent } from '@app/ui-kit/lists/paged-list.component';
import { AlertComponent } from '@app/ui-kit/widgets/alert.component';
import { ContactButtonComponent } from '@app/ui-kit/widgets/contact-button.component';
import { EmptyStateComponent } from '@app/ui-kit/widgets/empty-state.component';
import { MarkedTextDirective } from '../parts/marked-text.directive';
import { PickerSearchComponent } from '../parts/picker-search.component';
import { PickerSkeletonComponent } from '../parts/picker-skeleton.component';
import { deleteInvitesUse, guestName } from './guests';

/**
 * Milliseconds without a keystroke before the text is searched for.
 */
const TYPING_PAUSE = 700;
/**
 * The loader has its own test for a length of 1, so both must change together.
 */
const SHORTEST_TERM = 2;
/**
 * Serves both as the page size asked for and as the measure by which the last page is recognised.
 */
const PAGE = 20;
const HELP_KEY = 'help-message-contact-invite';

/** Colleagues or external guests: the favourites, then whoever is searched for. */
@Component({
  selector: 'app-guest-list',
  templateUrl: './guest-list.component.html',
  styleUrls: ['../parts/pick-list.scss', './guests.scss'],
  imports: [
    AlertComponent,
    ContactButtonComponent,
    EmptyStateComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonIcon,
    IonToolbar,
    MarkedTextDirective,
    PagedListComponent,
    PickerSearchComponent,
    PickerSkeletonComponent,
    TranslatePipe,
  ],
})
export class GuestListComponent implements OnInit {
  private readonly contacts = inject(ContactCardService);
  private readonly helpMessages = inject(HelpMessagesService);
  private readonly service = inject(InvitesService);

  readonly type = input.required<TypeInvite.Interne | TypeInvite.Externe>();
  /** Those that the expense has already. */
  readonly used = input.required<readonly Invite[]>();
  /** An approver edits the expense: the favourites are not his. */
  readonly editControle = input(false);
  readonly canHelp = input(false);
  readonly choice = output<Invite>();
  readonly typeByHand = output();

  protected readonly TypeInvite = TypeInvite;
  protected readonly guestName = guestName;
  /**
   * The function tells the list which id identifies a guest.
   */
  protected readonly list = new PagedList<Invite>(({ id }) => id);
  /** The screen keeps it while a guest is typed by hand. */
  readonly typed = model('');
  protected readonly displayed = signal(false);
  /**
   * Starts as true and takes the stored state once that has been read.
   */
  protected readonly helpMessageChecked = signal(true);
  /**
   * Judges the term last searched for, not the text being typed. An empty term counts as too short
   * as well.
   */
  protected readonly isTooShort = computed(() => this.term().length < SHORTEST_TERM);
  /**
   * Lags behind typed by the typing pause.
   */
  private readonly term = signal('');

  constructor() {
    // Also emits the initial text. The comparison below drops it, because ngOnInit has already
    // searched for it; otherwise the first page would be loaded twice.
    toObservable(this.typed)
      .pipe(debounceTime(TYPING_PAUSE), takeUntilDestroyed())
      .subscribe((text) => {
        if (text !== this.term()) void this.search(text);
      });
  }

  /**
   * Searches at once, without the pause, so that text kept from an earlier visit shows its results
   * again. The required inputs can be read from here on, not in the constructor.
   */
  ngOnInit(): void {
    void this.search(this.typed());
    void this.contacts.displayed().then((displayed) => this.displayed.set(displayed));
    void this.helpMessages.isRead(HELP_KEY).then((isRead) => this.helpMessageChecked.set(isRead));
  }

  protected async search(term: string): Promise<void> {
    // Set before the loading starts, so that the typing subscription does not search for the same
    // text again.
    this.term.set(term);
    await this.list.first(this.loader(term));
  }

  /**
   * Opens the contact card and waits for its result. Without a chosen guest nothing is emitted and
   * the list stays as it is.
   */
  protected async onContactInvite(invite: Invite): Promise<void> {
    const chosen = await this.contacts.show({ invite, select: true });
    if (chosen) this.choice.emit(chosen);
  }

  protected onCheckHelpMessage(): void {
    // Takes effect on the screen at once, without waiting for the state to be stored.
    this.helpMessageChecked.set(true);
    void this.helpMessages.markRead(HELP_KEY);
  }

  /**
   * Without a term the favourites come first, and the other guests follow from their first page on. An approver has
   * none of his own here: his list fills by searching.
   */
  private loader(term: string): PageLoader<Invite> {
    if (term.length === 1 || (!term && this.editControle()))
      return () => of({ data: [], pagination: { isLast: true } });
    if (term) return (page) => this.invites(term, page);
    return (page) =>
      page === 1
        ? this.favoris()
        : this.invites('', page - 1).pipe(
            map((next) => ({ ...next, data: next.data.filter(({ idFavoris }) => !idFavoris) })),
          );
  }

  private favoris(): Observable<PagedResult<Invite>> {
    return this.service
      .getFavoris(this.type())
      .pipe(map((answer) => ({ data: this.selectable(answer), pagination: { isLast: false } })));
  }

  private invites(term: string, numPage: number): Observable<PagedResult<Invite>> {
    return this.service.getInvites({ typeInvitation: this.type(), term, numPage, nombreLignes: PAGE }).pipe(
      map((answer) => ({
        data: this.selectable(answer),
        pagination: { isLast: (answer.data?.length ?? 0) < PAGE },
      })),
    );
  }

  private selectable({ success, data }: ApiResult<Invite[]>): Invite[] {
    // An unsuccessful answer becomes an empty list, not an error.
    return success ? deleteInvitesUse(data ?? [], this.used()) : [];
  }
}
