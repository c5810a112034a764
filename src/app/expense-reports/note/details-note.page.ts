/*
 * Shows one note with its expenses and passes what the user does there to services. The state
 * lives in the NoteStore that the component itself provides, so it belongs to this page instance;
 * the page keeps only the chosen sort order. Entering the view starts a load and leaving it stops
 * one, hence the order: enter, load, act, leave. Deleting an expense changes the store at once and
 * then loads again, while duplicating, adding and submitting go to their services with the note's
 * id.
 */
import { Component, inject, input, numberAttribute, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { NavController } from '@ionic/angular/nav-controller';
import { DialogService } from '@app/core/overlays/dialog.service';
import type { SortState } from '@app/core/sort-state';
import { TranslateService } from '@app/core/texts/translate.service';
import { PreloadSaisieFraisService } from '@app/domain/expense-form/preload-saisie-frais.service';
import { FraisDeletionService } from '@app/domain/notes/frais-deletion.service';
import type { Frais } from '@app/domain/notes/frais.records';
import { NoteMenuService } from '@app/domain/notes/note-menu.service';
import { OriginMenu, TypeAffichageNote } from '@app/domain/notes/notes.records';
import { ReleveCompteurService } from '@app/domain/vehicles/releve-compteur.service';
import { SubmitFooterComponent } from '@app/ui-kit/approval/submit-footer.component';
import { DELETE_OPTION, type SwipeOption } from '@app/ui-kit/lists/swipe-row.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { DetailsNoteHeaderComponent } from '@app/ui-kit/notes/details-note-header.component';
import { FraisBarComponent } from '@app/ui-kit/notes/frais-bar.component';
import { FIRST_SORT, FraisListComponent, type SwipeOptionOf } from '@app/ui-kit/notes/frais-list.component';
import { NoteToolbarComponent } from '@app/ui-kit/notes/note-toolbar.component';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { AddExpenseService } from './add-expense.service';
import { DetailsNoteActionsComponent, type NewFrais } from './details-note-actions.component';
import { EmptyNoteComponent } from './empty-note.component';
import { NoteSubmissionService } from './note-submission.service';
import { NoteStore } from './note.store';

const DUPLICATE: SwipeOption = { icon: 'duplicate', label: 'dupliquerFrais', color: 'primary' };
/**
 * Same icon and label as DUPLICATE, in another colour. The option stays in the row when
 * duplication is refused, and onDuplicate then explains why nothing happens.
 */
const NO_DUPLICATE: SwipeOption = { ...DUPLICATE, color: 'medium' };

/**
 * One flag is enough to refuse. It decides both the colour of the swipe option and what
 * onDuplicate does, so the two cannot disagree.
 */
const isDuplicableInList = (frais: Frais): boolean =>
  !frais.isPerdiem && !frais.isFraisCartePerso && !frais.isFraisCarteSociete;

/** A note in entry, where its owner gathers expenses until he submits it. */
@Component({
  selector: 'app-details-note',
  templateUrl: './details-note.page.html',
  styleUrl: './details-note.page.scss',
  imports: [
    BandeauTravaillerPourComponent,
    DetailsNoteActionsComponent,
    DetailsNoteHeaderComponent,
    EmptyNoteComponent,
    FraisBarComponent,
    FraisListComponent,
    IonContent,
    IonHeader,
    LoadFailedComponent,
    NoteToolbarComponent,
    SubmitFooterComponent,
  ],
  providers: [NoteStore],
})
export class DetailsNotePage {
  private readonly addExpense = inject(AddExpenseService);
  private readonly compteurs = inject(ReleveCompteurService);
  private readonly deletion = inject(FraisDeletionService);
  private readonly dialogs = inject(DialogService);
  private readonly menu = inject(NoteMenuService);
  private readonly nav = inject(NavController);
  private readonly preload = inject(PreloadSaisieFraisService);
  private readonly submission = inject(NoteSubmissionService);
  private readonly translate = inject(TranslateService);
  protected readonly open = inject(NoteStore);

  readonly idNote = input.required({ transform: numberAttribute });

  protected readonly sort = signal(FIRST_SORT);
  protected readonly removal: SwipeOptionOf = () => DELETE_OPTION;
  /**
   * Given the row's expense, unlike removal, which offers the same option whatever the row.
   */
  protected readonly duplication: SwipeOptionOf = (frais) => (isDuplicableInList(frais) ? DUPLICATE : NO_DUPLICATE);

  /**
   * Ionic keeps pages alive in its stack, so this runs again on the way back from an expense, when
   * the constructor does not. That is why the sort order is reset and the note loaded here.
   */
  ionViewWillEnter(): void {
    this.sort.set(FIRST_SORT);
    this.compteurs.enterNote(this.idNote());
    this.load();
  }

  /**
   * Without this, an answer that arrives late could still redirect the user from a page already
   * left.
   */
  ionViewWillLeave(): void {
    this.open.leave();
  }

  protected load(): void {
    this.open.load(this.idNote());
  }

  protected async onBack(): Promise<void> {
    this.compteurs.cleanList();
    await this.nav.navigateRoot('/expense-saisie/liste-notes/1', { animationDirection: 'back' });
  }

  /**
   * Both signals are null until a first load has succeeded, and until then the menu does not open.
   */
  protected async onOpenMenu(event: Event): Promise<void> {
    const [note, frais] = [this.open.note(), this.open.frais()];
    if (note && frais) await this.menu.open(event, note, frais, OriginMenu.DetailNote);
  }

  /**
   * The signal keeps the choice on the page, while the store reorders the expenses themselves.
   */
  protected onSort(sort: SortState): void {
    this.sort.set(sort);
    this.open.sort(sort);
  }

  protected async onCreateFraisFrom(from: NewFrais): Promise<void> {
    await this.addExpense.add(from, this.idNote(), this.open.nbCartes());
  }

  protected async onSelectFrais({ id }: Frais): Promise<void> {
    await this.nav.navigateForward(
      `/expense-saisie/note/${this.idNote()}/frais/${id}/${TypeAffichageNote.NoteEnSaisie}`,
    );
  }

  /**
   * Checks again, because the option can be tapped in its muted colour too.
   */
  protected async onDuplicate(frais: Frais): Promise<void> {
    if (isDuplicableInList(frais)) await this.preload.preloadFormDupliquer(this.idNote(), frais.id);
    else await this.dialogs.alert({ message: this.translate.translate('alerteDuplicationImpossible') });
  }

  /**
   * Cancelling changes nothing. Any other outcome loads the note again, even when the expense was
   * not deleted.
   */
  protected async onDelete(frais: Frais): Promise<void> {
    const outcome = await this.deletion.askAndDelete(this.idNote(), frais.id);
    if (outcome === 'cancelled') return;
    // load() keeps the former expenses until new ones come, so the deleted row would stay visible
    // meanwhile if it were not taken out first.
    if (outcome === 'deleted') this.open.remove(frais);
    // Totals, marks and counters follow from what the back-end has now.
    this.load();
    // load() is not awaited, so this looks at the expenses left after remove(). With none marked
    // isSaisieKm among them, the counters are not updated.
    if (outcome === 'deleted' && this.open.frais()?.some(({ isSaisieKm }) => isSaisieKm)) {
      await this.compteurs.update();
    }
  }

  /**
   * An empty list is not null and goes through: submit() is what answers for a note without
   * expenses. Null, before any expenses have come, does nothing.
   */
  protected async onSoumettre(): Promise<void> {
    const frais = this.open.frais();
    if (frais) await this.submission.submit(this.idNote(), frais);
  }
}
