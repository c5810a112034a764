/*
 * Keeps two lists behind a pair of segments: the approver's own decisions, and those of his
 * groups, which need a search first. Both are ReturningList objects with the same sort and row
 * identity, but with separate memories. The selected segment decides which of them the computed
 * list exposes, and refreshing or opening a note acts on that one. Choosing the groups without a
 * search opens the search window, and leaving that window without one leads back to the approver's
 * own decisions.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { NavController } from '@ionic/angular/nav-controller';
import { ContextService } from '@app/core/context/context.service';
import { type ModalResult, ModalService } from '@app/core/overlays/modal.service';
import {
  type FiltreHistoriqueNotes,
  type NoteAControler,
  TypeSegmentHistoriqueNotesControles,
} from '@app/domain/approval/control.records';
import { ListReturnService } from '@app/domain/approval/list-return.service';
import { ReturningList } from '@app/domain/approval/returning-list';
import { NothingToDoComponent } from '@app/ui-kit/lists/nothing-to-do.component';
import { PagedListComponent } from '@app/ui-kit/lists/paged-list.component';
import { ReturnedRowDirective } from '@app/ui-kit/lists/returned-row.directive';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { NavBarComponent } from '@app/ui-kit/navigation/nav-bar/nav-bar.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { EmptyStateComponent } from '@app/ui-kit/widgets/empty-state.component';
import { NoteControleRowComponent } from '../note-row/note-controle-row.component';
import { NotesControleBoutonsSortComponent } from '../notes-controle-boutons-sort.component';
import { ExpenseControleHistoriqueNotesService, NO_SEARCH } from './expense-controle-historique-notes.service';
import { RechercheListeHistoriqueNotesComponent, isSearch } from './recherche-liste-historique-notes.component';

const { controlesGroupesSign, mesControles } = TypeSegmentHistoriqueNotesControles;

/** The notes that were decided: by the approver himself, and those that he finds among the decisions of his groups. */
@Component({
  selector: 'app-liste-historique-notes',
  templateUrl: './liste-historique-notes.page.html',
  styles: `
    ion-segment {
      width: auto;
      margin: var(--space-2) var(--space-4);
    }
    ion-label {
      line-height: 1.15;
    }
  `,
  imports: [
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    EmptyStateComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonLabel,
    IonRefresher,
    IonRefresherContent,
    IonSegment,
    IonSegmentButton,
    NavBarComponent,
    NoteControleRowComponent,
    NotesControleBoutonsSortComponent,
    NothingToDoComponent,
    PagedListComponent,
    ReturnedRowDirective,
    TranslatePipe,
  ],
})
export class ListeHistoriqueNotesPage {
  private readonly historique = inject(ExpenseControleHistoriqueNotesService);
  private readonly memories = inject(ListReturnService);
  private readonly modals = inject(ModalService);
  private readonly nav = inject(NavController);
  private readonly user = inject(ContextService).user;

  private readonly content = viewChild.required(IonContent);

  /**
   * Has to stay above the two lists: class fields are initialised in order, and both spread this
   * object while they are being built.
   */
  private readonly common = {
    idOf: ({ idNote }: NoteAControler) => idNote,
    sort: { active: '1', direction: 'desc' } as const,
    // The view query has no result yet when the fields are initialised, so it is read inside the
    // function, at the time of the call.
    scrollToTop: () => this.content().scrollToTop(),
  };
  private readonly miennes = new ReturningList<NoteAControler>({
    ...this.common,
    load: (page, sort) => this.historique.getDernieresNotesControlees(page, sort),
    filtres: null,
    memory: this.memories.historiqueNotes,
  });
  /**
   * Starts from NO_SEARCH, which isSearch rejects. The first choice of this segment therefore
   * opens the search window instead of asking for a list.
   */
  protected readonly groupes = new ReturningList<NoteAControler, FiltreHistoriqueNotes>({
    ...this.common,
    load: (page, sort, filtres) => this.historique.getNoteControleesParGroupeSign(page, sort, filtres),
    filtres: NO_SEARCH,
    memory: this.memories.historiqueGroupes,
  });

  protected readonly Segments = TypeSegmentHistoriqueNotesControles;
  protected readonly segmentSelected = signal(mesControles);
  /**
   * False as long as the user, his signataire or the group is missing, so it can be read before
   * the context has a user.
   */
  protected readonly isGroupSignataire = computed(() => !!this.user()?.signataire?.groupeSignataire);
  protected readonly isGroups = computed(() => this.segmentSelected() === controlesGroupesSign);
  /**
   * Methods that act on the visible list go through this signal, so they need no test of the
   * segment themselves.
   */
  protected readonly list = computed(() => (this.isGroups() ? this.groupes : this.miennes));

  ionViewWillEnter(): void {
    // The segment starts at mesControles, so it has to be moved when the groups' list answers that
    // it is the one being returned to.
    if (this.groupes.comeBack()) this.segmentSelected.set(controlesGroupesSign);
    // Entered whichever segment is shown, because onSegmentChange loads nothing when the approver
    // switches to his own decisions.
    void this.miennes.enter();
  }

  protected async refresh({ target }: RefresherCustomEvent): Promise<void> {
    // The refresher is completed after this wait, so its spinner lasts as long as the reload of
    // the first page.
    await this.list().first();
    await target.complete();
  }

  protected async onSegmentChange(segment: unknown): Promise<void> {
    this.segmentSelected.set(segment as TypeSegmentHistoriqueNotesControles);
    // The signal was set just above, so isGroups already reflects the new segment here.
    if (!this.isGroups()) return;
    // A search from earlier is run again from its first page without asking; otherwise the window
    // has to supply one.
    if (isSearch(this.groupes.filtres())) await this.groupes.first();
    else await this.openRechercheListeHistoriqueNotesGroupeSignataire();
  }

  /** The groups' decisions are listed for a search only: without one the approver is back at his own. */
  protected async openRechercheListeHistoriqueNotesGroupeSignataire(): Promise<void> {
    // Taken before the window opens, this is the search in force until another one is applied. It
    // also decides what happens on a cancel: with a search the groups' list stays as it was,
    // without one the segment returns to mesControles.
    const filtres = this.groupes.filtres();
    const { data, role }: ModalResult<FiltreHistoriqueNotes> = await this.modals.show(
      RechercheListeHistoriqueNotesComponent,
      { filtres },
    );
    // Both conditions count: a window closed in any other way than by applying must not replace
    // the filters.
    if (role === 'select' && data) await this.groupes.filter(data);
    else if (!isSearch(filtres)) this.segmentSelected.set(mesControles);
  }

  protected async onOpenNote(note: NoteAControler): Promise<void> {
    // The list is told which note is being opened before the navigation starts, while the segment
    // still points at the list that contains it.
    this.list().leave(note);
    await this.nav.navigateForward(`/expense-controle/historique/note/${note.idNote}`);
  }

  protected async onBack(): Promise<void> {
    await this.nav.navigateBack('/expense-controle/liste-notes');
  }
}
