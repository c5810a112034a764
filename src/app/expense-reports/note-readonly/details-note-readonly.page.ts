/*
 * Loads a note and then its expenses on each entry of the page, and drops both when it is left.
 * The two are held separately, so the header can show while the lines are still on their way, and
 * each keeps its own failure. Sorting reorders the loaded lines, and the state of the note decides
 * which list the back button returns to. From here the user can also open the menu, an expense or
 * the approval workflow.
 */
import { Component, computed, inject, input, numberAttribute, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { ContextService } from '@app/core/context/context.service';
import { Loaded } from '@app/core/http/loaded';
import { ModalService } from '@app/core/overlays/modal.service';
import type { SortState } from '@app/core/sort-state';
import { workflowControle } from '@app/domain/approval/approval.modals';
import { ExpenseSaisieDetailsNoteService } from '@app/domain/notes/expense-saisie-details-note.service';
import { TypeListeNotes } from '@app/domain/notes/expense-saisie-notes.service';
import type { Frais } from '@app/domain/notes/frais.records';
import { NoteMenuService } from '@app/domain/notes/note-menu.service';
import { EtatNote, type Note, OriginMenu, TypeAffichageNote } from '@app/domain/notes/notes.records';
import { ReleveCompteurService } from '@app/domain/vehicles/releve-compteur.service';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { DetailsNoteHeaderComponent } from '@app/ui-kit/notes/details-note-header.component';
import { FraisBarComponent } from '@app/ui-kit/notes/frais-bar.component';
import { FIRST_SORT, FraisListComponent } from '@app/ui-kit/notes/frais-list.component';
import { NoteToolbarComponent } from '@app/ui-kit/notes/note-toolbar.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';

/** A note that its owner has submitted: he looks at it, and at where it stands. */
@Component({
  selector: 'app-details-note-readonly',
  templateUrl: './details-note-readonly.page.html',
  styleUrl: './details-note-readonly.page.scss',
  imports: [
    BandeauTravaillerPourComponent,
    DetailsNoteHeaderComponent,
    FraisBarComponent,
    FraisListComponent,
    IonButton,
    IonContent,
    IonHeader,
    IonIcon,
    LoadFailedComponent,
    NoteToolbarComponent,
    TranslatePipe,
  ],
})
export class DetailsNoteReadonlyPage {
  private readonly compteurs = inject(ReleveCompteurService);
  private readonly context = inject(ContextService);
  private readonly menu = inject(NoteMenuService);
  private readonly modals = inject(ModalService);
  private readonly nav = inject(NavController);
  private readonly notes = inject(ExpenseSaisieDetailsNoteService);

  readonly idNote = input.required({ transform: numberAttribute });

  protected readonly note = new Loaded<Note>();
  protected readonly frais = new Loaded<Frais[]>();
  protected readonly sort = signal(FIRST_SORT);
  /**
   * Reads the context inside computed, so the value follows any signal that the method depends on.
   */
  protected readonly userLogIsUserUsed = computed(() => this.context.userLogIsUserUsed());
  protected readonly isAtControl = computed(() => this.note.value()?.etatNote === EtatNote.AuControle);

  /**
   * Ionic can keep a page alive beneath the next one, so the component is not necessarily created
   * again on return. This hook runs at each entry, which is why loading starts here and not in
   * ngOnInit.
   */
  ionViewWillEnter(): void {
    this.compteurs.enterNote(this.idNote());
    void this.load();
  }

  ionViewWillLeave(): void {
    this.note.drop();
    this.frais.drop();
  }

  /**
   * The lines are cleared first, so those of an earlier load do not stand under a newly loaded
   * note, and their old failure goes as well. They are requested after the note has come; if the
   * note fails, no second request is made.
   */
  protected async load(): Promise<void> {
    this.frais.drop();
    this.frais.hasFailed.set(false);
    if (!(await this.note.load(this.notes.note(this.idNote())))) return;
    // Fresh lines arrive in the back-end's order, so the buttons go back to the first sort. After
    // a failure the chosen sort is left alone.
    if (await this.frais.load(this.notes.frais(this.idNote()))) this.sort.set(FIRST_SORT);
  }

  protected onBack(): Promise<unknown> {
    // As long as no note is loaded, isAtControl is false and the way back leads to the Controlees
    // list.
    const list = this.isAtControl() ? TypeListeNotes.AuControle : TypeListeNotes.Controlees;
    return this.nav.navigateBack(`/expense-saisie/liste-notes/${list}`, { replaceUrl: true });
  }

  protected async onOpenMenu(event: Event): Promise<void> {
    const [note, frais] = [this.note.value(), this.frais.value()];
    // The menu derives its values from both, so a tap before the lines have come does nothing.
    if (note && frais) await this.menu.open(event, note, frais, OriginMenu.DetailNoteReadOnly);
  }

  protected onSort(sort: SortState): void {
    this.sort.set(sort);
    // The lines themselves are put in the new order, since the list draws them as they come. Lines
    // that are not there yet stay null.
    this.frais.value.update((frais) => frais && this.notes.sort(frais, sort));
  }

  protected async onSelectFrais({ id }: Frais): Promise<void> {
    // NoteSoumise goes along as the origin, and backPath turns it into the way back to this page.
    // For note 12 and expense 7 the path starts with /expense-saisie/note/12/frais/7/.
    const path = `/expense-saisie/note/${this.idNote()}/frais/${id}/${TypeAffichageNote.NoteSoumise}`;
    // With replaceUrl the expense takes over this page's entry in the browser history instead of
    // adding one.
    await this.nav.navigateForward(path, { replaceUrl: true });
  }

  protected async showWorkflow(): Promise<void> {
    const note = this.note.value();
    if (!note) return;
    const { idNote, numeroPiece, typeNote } = note;
    // The modal takes the document number as text, hence the conversion.
    await this.modals.open(workflowControle, { idNote, numPiece: String(numeroPiece), libelle: typeNote.libelle });
  }
}
