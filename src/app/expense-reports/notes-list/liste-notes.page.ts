/*
 * Lists notes by type, one page at a time, and opens, adds or deletes them. The type comes from
 * the address and can then be changed by the segments without navigating. first() is the common
 * path for entering, switching and refreshing: it sets the shown type, puts a fresh list in place
 * and fills it. The segment and the right to add a note are derived from those two signals.
 */
import { Component, computed, inject, input, linkedSignal, numberAttribute, signal, viewChild } from '@angular/core';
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
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { ContextService } from '@app/core/context/context.service';
import { PagedList } from '@app/core/http/paged-list';
import { ExpenseSaisieNotesService, TypeListeNotes } from '@app/domain/notes/expense-saisie-notes.service';
import { NoteDeletionService } from '@app/domain/notes/note-deletion.service';
import { EtatNote, type NoteResume } from '@app/domain/notes/notes.records';
import { PagedListComponent } from '@app/ui-kit/lists/paged-list.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { NavBarComponent } from '@app/ui-kit/navigation/nav-bar/nav-bar.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { EmptyStateComponent } from '@app/ui-kit/widgets/empty-state.component';
import { NoteRowComponent } from './note-row.component';

/**
 * Links the names of the segments to the types of the back-end. It is read in both directions, the
 * other one by the segment signal.
 */
const SEGMENTS: Readonly<Record<string, TypeListeNotes>> = {
  saisie: TypeListeNotes.EnSaisie,
  validation: TypeListeNotes.AuControle,
  controle: TypeListeNotes.Controlees,
};

/**
 * The function gives each row its identity within the list, here the id of the note.
 */
const emptyList = () => new PagedList<NoteResume>(({ idNote }) => idNote);

/** The user's notes, by how far they have come. */
@Component({
  selector: 'app-liste-notes',
  templateUrl: './liste-notes.page.html',
  styleUrl: './liste-notes.page.scss',
  imports: [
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
    IonTitle,
    IonToolbar,
    NavBarComponent,
    NoteRowComponent,
    PagedListComponent,
    TranslatePipe,
  ],
})
export class ListeNotesPage {
  private readonly deletion = inject(NoteDeletionService);
  private readonly nav = inject(NavController);
  private readonly notes = inject(ExpenseSaisieNotesService);
  private readonly user = inject(ContextService).user;

  /** Of the address. A type that the application does not know is the back-end's to answer. */
  readonly type = input(TypeListeNotes.EnSaisie, {
    // Text that is not a number falls back to EnSaisie, while an unknown number passes through:
    // 'abc' becomes EnSaisie, but '99' stays 99.
    transform: (type: unknown): TypeListeNotes => numberAttribute(type, TypeListeNotes.EnSaisie),
  });

  private readonly content = viewChild.required(IonContent);

  protected readonly SEGMENTS = SEGMENTS;
  /**
   * Follows the address, yet can be set by first() when another segment is chosen. A change of the
   * address takes over again.
   */
  private readonly shownType = linkedSignal(this.type);
  /**
   * Looks up the name by its type. A type without a segment of its own, such as 99, selects
   * 'validation'.
   */
  protected readonly segment = computed(
    () => Object.keys(SEGMENTS).find((name) => SEGMENTS[name] === this.shownType()) ?? 'validation',
  );
  /** A new one for each load: placeholders take the place of the former rows. */
  protected readonly pagination = signal(emptyList());
  /**
   * Users with hasMultiNote can add at any time. Others can add only in the list of notes in
   * entry, and only once it is known to be empty.
   */
  protected readonly canAddNote = computed(() => {
    const { bottom, failed, firstLoad, items } = this.pagination();
    // An empty array alone proves nothing, since it is also empty before the first answer and
    // after a failure. The list must also have reached its end.
    const hasNone = !firstLoad && !failed && !items.length && bottom === 'end';
    return !!this.user()?.userUsed?.hasMultiNote || (this.shownType() === TypeListeNotes.EnSaisie && hasNone);
  });

  /**
   * Runs at each entry, so the list is loaded anew after a note was opened or added. It starts
   * from the address's type, not from the segment chosen last.
   */
  ionViewWillEnter(): void {
    void this.first(this.type());
  }

  protected async first(type: TypeListeNotes): Promise<void> {
    // Kept in a constant for the call below. If the user switches segment meanwhile, a late answer
    // fills this list and not the one that has replaced it.
    const list = emptyList();
    this.shownType.set(type);
    this.pagination.set(list);
    void this.content().scrollToTop();
    await list.first((page) => this.notes.notes(type, page));
  }

  /**
   * Reloads the type on display, which may differ from the address's. The spinner is released once
   * the first page has been dealt with.
   */
  protected async refresh({ target }: RefresherCustomEvent): Promise<void> {
    await this.first(this.shownType());
    await target.complete();
  }

  /**
   * The list mixes states depending on its type, so the target depends on the note itself and not
   * on the segment.
   */
  protected async onOpenNote({ etat, idNote }: NoteResume): Promise<void> {
    const page = etat === EtatNote.EnSaisie ? 'note' : 'note-readonly';
    await this.nav.navigateForward(`/expense-saisie/${page}/${idNote}`);
  }

  protected async alertConfirm(note: NoteResume): Promise<void> {
    // The second call is not made when the user declines, and the row stays when either answer is
    // negative.
    if (!(await this.deletion.ask('supprNote')) || !(await this.deletion.delete(note.idNote))) return;
    // Takes the row out of the current list without loading everything again.
    await this.pagination().delete(note);
  }

  protected async onAddNote(): Promise<void> {
    await this.nav.navigateForward('/expense-saisie/saisie-note/0');
  }

  /**
   * Does nothing in the other segments, where a note in entry would not appear.
   */
  protected async onAddNoteImg(): Promise<void> {
    if (this.shownType() === TypeListeNotes.EnSaisie) await this.onAddNote();
  }
}
