/*
 * Loads a note step by step into signals that a page reads. load() first enters the note in the
 * workflow context, then fetches the note with its expenses, and after that what can be added to
 * it. A single subscription covers the whole chain, so leave() or a new load() cancels whatever
 * remains of it. Only a failure of the first two steps sets the failed signal.
 */
import { Injectable, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { EMPTY, type Observable, type Subscription, catchError, concat, defer, merge, tap } from 'rxjs';
import type { SortState } from '@app/core/sort-state';
import { WkfContext } from '@app/domain/approval/wkf-context';
import { ExpenseSaisieReleveCarteService } from '@app/domain/cards/expense-saisie-releve-carte.service';
import { ExpenseSaisieDetailsNoteService } from '@app/domain/notes/expense-saisie-details-note.service';
import { ExpenseSaisieNotesService } from '@app/domain/notes/expense-saisie-notes.service';
import type { Frais } from '@app/domain/notes/frais.records';
import { EtatNote, type Note, type Pastilles } from '@app/domain/notes/notes.records';
import { NatureService } from '@app/domain/reference/nature.service';

/** The note in entry that a page shows, and what can be added to it. */
@Injectable()
export class NoteStore {
  private readonly cartes = inject(ExpenseSaisieReleveCarteService);
  private readonly details = inject(ExpenseSaisieDetailsNoteService);
  private readonly natures = inject(NatureService);
  private readonly nav = inject(NavController);
  private readonly notes = inject(ExpenseSaisieNotesService);
  private readonly wkfContext = inject(WkfContext);

  readonly note = signal<Note | null>(null);
  readonly frais = signal<Frais[] | null>(null);
  /** The expenses could not be had. */
  readonly failed = signal(false);
  readonly pastilles = signal<Pastilles | null>(null);
  readonly nbCartes = signal(0);
  readonly displayIndemKM = signal(false);

  /**
   * Covers the whole chain of one load, so there is at most one running at a time.
   */
  private loading?: Subscription;

  /** Starts anew, and gives up what is still on its way. The former expenses stay until the new ones come. */
  load(idNote: number): void {
    // Must come first: an answer for a former note could otherwise overwrite the new one.
    this.leave();
    this.failed.set(false);
    // concat starts the choices once the note has completed. If the note fails they are not
    // requested, and the error ends up in the log below.
    this.loading = concat(this.loadNote(idNote), this.loadChoices(idNote)).subscribe({
      error: (error: unknown) => console.error('note', error),
    });
  }

  leave(): void {
    this.loading?.unsubscribe();
  }

  sort(sort: SortState): void {
    // Null stays null, as there is nothing to sort before the first load.
    this.frais.update((frais) => frais && this.details.sort(frais, sort));
  }

  remove({ id }: Frais): void {
    // Compares ids, not objects, so an expense from an earlier load is found as well.
    this.frais.update((frais) => frais?.filter((each) => each.id !== id) ?? null);
  }

  private loadNote(idNote: number): Observable<unknown> {
    const note = this.details.noteEtFrais(idNote).pipe(
      tap(({ frais, note }) => {
        // On the way back after its submission, or from an old link.
        if (note.etatNote !== EtatNote.EnSaisie) {
          // A note no longer in entry is shown on the read-only page, and replaceUrl keeps this
          // address out of the way back. Returning here leaves the signals untouched.
          void this.nav.navigateRoot(`/expense-saisie/note-readonly/${idNote}`, { replaceUrl: true });
          return;
        }
        this.note.set(note);
        this.frais.set(frais);
      }),
    );
    // defer calls enterNote on subscription rather than while the chain is being built, and the
    // note is not subscribed to until that has completed. The tap covers both steps and lets the
    // error pass on to load().
    return concat(
      defer(() => this.wkfContext.enterNote(idNote)),
      note,
    ).pipe(tap({ error: () => this.failed.set(true) }));
  }

  private loadChoices(idNote: number): Observable<unknown> {
    // A failure here is swallowed, so that it does not break off the request merged with it. An
    // answer without success or data keeps the former value.
    const pastilles = this.notes.pastilles().pipe(
      tap(({ sData, status }) => status === 'success' && sData && this.pastilles.set(sData)),
      catchError(() => EMPTY),
    );
    const indemKM = this.natures.isIndemKM(idNote).pipe(tap((isOffered) => this.displayIndemKM.set(isOffered)));
    // The cards come first, then the two others side by side. A failure of the cards ends the
    // chain before those, but the note stays on display because failed is not set here.
    return concat(
      this.cartes.cartes().pipe(tap((cartes) => this.nbCartes.set(cartes.length))),
      merge(pastilles, indemKM),
    );
  }
}
