/*
 * Searches colleagues by a typed term and switches to the one the user picks and confirms. Typing
 * and entering the page both end in the same search method, which notes the term as the wanted one
 * and asks for the pages of results. When the request for the first page ends, the term is
 * published as found and the user's own former accounts are loaded for it. Answers for a term that
 * is no longer wanted are ignored.
 */
import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { debounceTime, finalize, map } from 'rxjs';
import { HelpMessagesService } from '@app/core/help/help-messages.service';
import { Loaded } from '@app/core/http/loaded';
import { PagedList } from '@app/core/http/paged-list';
import { BackService } from '@app/core/navigation/back.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { type CollaborateurTravaillerPour, TravaillerPourService } from '@app/domain/people/travailler-pour.service';
import { PickerSearchComponent } from '@app/pickers/parts/picker-search.component';
import { PagedListComponent } from '@app/ui-kit/lists/paged-list.component';
import { NavBarComponent } from '@app/ui-kit/navigation/nav-bar/nav-bar.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { AlertComponent } from '@app/ui-kit/widgets/alert.component';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { CollaborateurRowComponent } from './collaborateur-row.component';

/**
 * The same key must serve for reading and for marking, or the help would come back after it was
 * dismissed.
 */
const HELP = 'help-message-travailler-pour';
const TYPING_PAUSE = 500;

/** Finds the colleague for whom the user wants to work, or his own account in a former company. */
@Component({
  selector: 'qel-travailler-pour',
  templateUrl: './travailler-pour.page.html',
  styleUrl: './travailler-pour.page.scss',
  imports: [
    AlertComponent,
    BackToolbarComponent,
    CollaborateurRowComponent,
    IonContent,
    IonFooter,
    IonHeader,
    IonSkeletonText,
    NavBarComponent,
    PagedListComponent,
    PickerSearchComponent,
    TranslatePipe,
  ],
})
export class TravaillerPourPage {
  private readonly backService = inject(BackService);
  private readonly dialogs = inject(DialogService);
  private readonly help = inject(HelpMessagesService);
  private readonly translate = inject(TranslateService);
  private readonly travaillerPour = inject(TravaillerPourService);

  protected readonly collaborateurs = new PagedList<CollaborateurTravaillerPour>(({ id }) => id);
  protected readonly formerAccounts = new Loaded<CollaborateurTravaillerPour[]>();
  protected readonly typed = signal('');
  /** The term whose colleagues are on screen. */
  protected readonly found = signal('');
  /**
   * The term of the latest search that was started. It is set before the request goes out and
   * serves two checks: whether typing calls for a new search, and whether an ended request still
   * matters.
   */
  private wanted = '';
  /** Until it is known whether the user has read the help, it is not shown. */
  protected readonly isHelpRead = signal(true);

  constructor() {
    // Both toObservable and takeUntilDestroyed without an argument need an injection context, so
    // this must stay in the constructor. Each key press restarts the pause, so only a term left
    // alone for 500 ms goes on.
    toObservable(this.typed)
      .pipe(debounceTime(TYPING_PAUSE), takeUntilDestroyed())
      .subscribe((term) => {
        // Typing that returns to the searched term asks nothing: after a search for "dup", adding
        // "o" and deleting it within the pause gives "dup" again. It also skips the initial empty
        // term, which equals the initial wanted one.
        if (term !== this.wanted) void this.first(term);
      });
  }

  ionViewWillEnter(): void {
    void this.help.isRead(HELP).then((isRead) => this.isHelpRead.set(isRead));
    // Searches at once, without the typing pause, and with the term still in the field when the
    // user comes back to the page.
    void this.first(this.typed());
  }

  ionViewDidLeave(): void {
    this.formerAccounts.drop();
  }

  /**
   * Starts over with the first page for the term. The former accounts of the previous term are
   * dropped right away, so they do not stand beside results of the new one.
   */
  protected async first(term: string): Promise<void> {
    this.wanted = term;
    this.formerAccounts.drop();
    await this.collaborateurs.first((page) => {
      // Called with each page number the list asks for. Only the request for page 1 triggers the
      // follow-up; later pages belong to the same term and must not load the accounts again. Since
      // finalize also runs on an error or an unsubscribe, the accounts are loaded even when the
      // colleagues could not be.
      const rows = this.travaillerPour.filterChSaisie(term, page);
      // The list asks for its first page again by itself when that failed: the own accounts come with it.
      return page === 1 ? rows.pipe(finalize(() => this.onSearched(term))) : rows;
    });
  }

  /** Own accounts are listed apart. */
  protected checkHideResult(rows: readonly CollaborateurTravaillerPour[]): boolean {
    // Also true for an empty list, since every holds when there is nothing to test. One row
    // without fromMutation is enough to make it false.
    return rows.every(({ fromMutation }) => fromMutation);
  }

  protected onBack(): void {
    void this.backService.back();
  }

  protected onCheckHelpMessage(): void {
    // Hidden at once, without waiting for the mark to be stored.
    this.isHelpRead.set(true);
    void this.help.markRead(HELP);
  }

  protected async onSelect({ id, nom, prenom }: CollaborateurTravaillerPour): Promise<void> {
    const question = {
      header: this.translate.translate('selectionCollaborateur'),
      message: this.translate.translate('vousAllezAgirPourLeCompteDe', prenom, nom),
    };
    // The switch happens only after the user has agreed to the question that names the person;
    // otherwise nothing changes.
    if (await this.dialogs.confirm(question, 'travaillerPour')) await this.travaillerPour.switchToTravaillerpour(id);
  }

  private onSearched(term: string): void {
    // A superseded request ends too. If "du" is replaced by "dup", the end of the "du" request
    // arrives here while "dup" is wanted, and must neither change the found term nor load accounts
    // for "du".
    if (term !== this.wanted) return;
    this.found.set(term);
    // Only the rows are kept; what else the answer holds, such as paging, is not used for the
    // former accounts.
    void this.formerAccounts.load(this.travaillerPour.filterChSaisieMutation(term).pipe(map(({ data }) => data)));
  }
}
