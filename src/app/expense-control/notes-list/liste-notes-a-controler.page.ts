/*
 * Runs the approver's list of waiting notes. One list object holds the rows, the sort and the
 * filters, and the page's handlers act on it after a swipe, a pull, an opening or a change of
 * filters. Decisions go through a service whose status tells whether to reload, to drop one row or
 * to do nothing. Filtering first fetches what can be chosen, then shows the window, and reloads
 * only if the filters were applied.
 */
import { Component, computed, inject, viewChild } from '@angular/core';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { forkJoin, of } from 'rxjs';
import { MixpanelService } from '@app/core/analytics/mixpanel.service';
import { ActionService } from '@app/core/overlays/action.service';
import { type ModalResult, ModalService } from '@app/core/overlays/modal.service';
import {
  ControleResultStatus,
  type FiltreNotesControle,
  NO_FILTER,
  type NoteAControler,
} from '@app/domain/approval/control.records';
import { ExpenseControleNotesService } from '@app/domain/approval/expense-controle-notes.service';
import { ListReturnService } from '@app/domain/approval/list-return.service';
import { type NoteADecider, NoteDecisionService } from '@app/domain/approval/note-decision.service';
import { ReturningList } from '@app/domain/approval/returning-list';
import { SocietesService } from '@app/domain/approval/societes.service';
import { FilterDataService } from '@app/domain/reference/filter-data.service';
import { FilterButtonComponent } from '@app/ui-kit/lists/filter-button.component';
import { HistoryButtonComponent } from '@app/ui-kit/lists/history-button.component';
import { NothingToDoComponent } from '@app/ui-kit/lists/nothing-to-do.component';
import { PagedListComponent } from '@app/ui-kit/lists/paged-list.component';
import { ReturnedRowDirective } from '@app/ui-kit/lists/returned-row.directive';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { NavBarComponent } from '@app/ui-kit/navigation/nav-bar/nav-bar.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { NoteControleRowComponent } from '../note-row/note-controle-row.component';
import { NotesControleBoutonsSortComponent } from '../notes-controle-boutons-sort.component';
import { countOf, eventsOf } from './filtres';
import { FiltresModalComponent } from './filtres-modal.component';

/**
 * Reduces a row to what the decision service takes. A missing name becomes an empty text, since
 * null is not accepted there.
 */
const toDecide = ({ idNote, numeroPiece, personne }: NoteAControler): NoteADecider => ({
  idNote,
  numeroPiece,
  nomPers: personne.nom ?? '',
  prenomPers: personne.prenom ?? '',
});

/** The notes that wait for the approver. A swipe decides without opening. */
@Component({
  selector: 'app-liste-notes-a-controler',
  templateUrl: './liste-notes-a-controler.page.html',
  imports: [
    BandeauTravaillerPourComponent,
    FilterButtonComponent,
    HistoryButtonComponent,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonRefresher,
    IonRefresherContent,
    IonTitle,
    IonToolbar,
    NavBarComponent,
    NoteControleRowComponent,
    NotesControleBoutonsSortComponent,
    NothingToDoComponent,
    PagedListComponent,
    ReturnedRowDirective,
    TranslatePipe,
  ],
})
export class ListeNotesAControlerPage {
  private readonly actions = inject(ActionService);
  private readonly analytics = inject(MixpanelService);
  private readonly controle = inject(ExpenseControleNotesService);
  private readonly decisions = inject(NoteDecisionService);
  private readonly filterData = inject(FilterDataService);
  private readonly modals = inject(ModalService);
  private readonly nav = inject(NavController);
  private readonly societes = inject(SocietesService);

  /**
   * Can be read only once the view exists, so the list below gets it through a function.
   */
  private readonly content = viewChild.required(IonContent);

  /**
   * Starts with column '1' ascending, which the sort buttons label triNumero, and with no filter.
   * The memory comes from an injected service rather than from this page. The inject call is
   * allowed here because fields are initialised in an injection context.
   */
  protected readonly list = new ReturningList<NoteAControler, FiltreNotesControle>({
    idOf: ({ idNote }) => idNote,
    load: (page, sort, filtres) => this.controle.notes(page, sort, filtres),
    sort: { active: '1', direction: 'asc' },
    filtres: NO_FILTER,
    memory: inject(ListReturnService).notesAControler,
    scrollToTop: () => this.content().scrollToTop(),
  });
  /**
   * Counts criteria, not values: three selected companies add 1, and companies that are merely on
   * offer add 0.
   */
  protected readonly nbFilters = computed(() => countOf(this.list.filtres()));

  /**
   * Runs on the first entry and again on coming back from a note or from the history, as Ionic
   * keeps the page alive meanwhile.
   */
  ionViewWillEnter(): void {
    void this.list.enter();
  }

  /**
   * The spinner is ended only after the first page has been asked for anew and has settled.
   */
  protected async refresh({ target }: RefresherCustomEvent): Promise<void> {
    await this.list.first();
    await target.complete();
  }

  /**
   * The list is told which note is being opened before the navigation starts, while this page is
   * still in front.
   */
  protected async onOpenNote(note: NoteAControler): Promise<void> {
    this.list.leave(note);
    await this.nav.navigateForward(`/expense-controle/note/${note.idNote}`);
  }

  protected async onOpenHistorique(): Promise<void> {
    await this.nav.navigateForward('/expense-controle/liste-historique-notes');
  }

  /**
   * The row stays in place until the decision has come back; its status then settles what happens
   * to it.
   */
  protected async onRefuser(note: NoteAControler): Promise<void> {
    this.conclude(note, await this.decisions.refuse(toDecide(note)));
  }

  protected async onValider(note: NoteAControler): Promise<void> {
    this.conclude(note, await this.decisions.approve(toDecide(note)));
  }

  /** A note that somebody else has decided only leaves its place. */
  private conclude(note: NoteAControler, status?: ControleResultStatus): void {
    // A success reloads from the first page. Any other status than these two, or none at all,
    // leaves the list as it is.
    if (status === ControleResultStatus.Success) void this.list.first();
    if (status === ControleResultStatus.Refresh) void this.list.rows.delete(note);
  }

  protected async presentFiltres(): Promise<void> {
    this.analytics.trackUser('btn_fltr');
    const filtres = this.list.filtres();
    // Both sources are fetched side by side, and forkJoin answers once, when both have completed.
    // Companies already in the filters are taken again with their ticks; they are asked for only
    // while that array is empty. Fetching them each time would lose the selection.
    const offer = await this.actions.run(() =>
      forkJoin({
        filtresListe: this.filterData.filterNotesControle(),
        societes: filtres.societes.length ? of(filtres.societes) : this.societes.offered(),
      }),
    );
    // Without an answer there is nothing to choose from, so the window is not opened.
    if (!offer) return;
    const { filtresListe, societes } = offer;
    // The companies are laid into a copy of the filters, so the list's own filters do not change
    // if the window is left without applying.
    const { data, role }: ModalResult<FiltreNotesControle> = await this.modals.show(FiltresModalComponent, {
      filtres: { ...filtres, societes },
      filtresListe,
    });
    // Leaving the window any other way sends no usage event and reloads nothing.
    if (role !== 'select' || !data) return;
    // One event for each criterion that has one, then the state of the alerts. A filter on note
    // number 12 alone sends fltr_num and fltr_alrt_off.
    for (const event of eventsOf(data)) this.analytics.trackUser(event);
    await this.list.filter(data);
  }
}
