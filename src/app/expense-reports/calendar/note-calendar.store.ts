/*
 * Holds one note together with its expenses and derives months and anomalies from the pair. Both
 * are kept in a single loaded value, so whatever replaces or trims it updates all the derived
 * signals at once. The page calls load on entry, reload or remove while it is open, and leave at
 * the end.
 */
import { Injectable, computed, inject } from '@angular/core';
import { type Observable, defer, forkJoin, switchMap } from 'rxjs';
import { Loaded } from '@app/core/http/loaded';
import { ExpenseControleNotesService } from '@app/domain/approval/expense-controle-notes.service';
import { WkfContext } from '@app/domain/approval/wkf-context';
import { anomaliesByFrais } from '@app/domain/notes/anomalies';
import { ExpenseSaisieDetailsNoteService } from '@app/domain/notes/expense-saisie-details-note.service';
import type { Frais } from '@app/domain/notes/frais.records';
import { type Note, OriginCalendaire } from '@app/domain/notes/notes.records';
import { monthsOf } from './months';

interface NoteEtFrais {
  note: Note;
  frais: readonly Frais[];
}

/** The note whose expenses lie on the calendar. */
@Injectable()
export class NoteCalendarStore {
  private readonly controle = inject(ExpenseControleNotesService);
  private readonly details = inject(ExpenseSaisieDetailsNoteService);
  private readonly wkfContext = inject(WkfContext);

  private readonly loaded = new Loaded<NoteEtFrais>();
  readonly hasFailed = this.loaded.hasFailed.asReadonly();
  readonly note = computed(() => this.loaded.value()?.note);
  readonly frais = computed(() => this.loaded.value()?.frais ?? []);
  readonly months = computed(() => monthsOf(this.frais()));
  readonly anomalies = computed(() => anomaliesByFrais(this.note()?.safsSurNote));

  /** False when the note could not be had. */
  async load(idNote: number, origin: OriginCalendaire): Promise<boolean> {
    this.loaded.clear();
    // Deferred so that the note is entered only when the load subscribes; switchMap then holds the
    // reading back until that has answered.
    const entered = defer(() => this.wkfContext.enterNote(idNote));
    return !!(await this.loaded.load(entered.pipe(switchMap(() => this.read(idNote, origin)))));
  }

  /** The former expenses stay until the answer comes. */
  async reload(idNote: number, origin: OriginCalendaire): Promise<void> {
    // Neither clears the value nor enters the note again, which load has already done.
    await this.loaded.load(this.read(idNote, origin));
  }

  /**
   * Touches only the local copy. A new object is made so that the signals notice the change; with
   * nothing loaded, nothing happens.
   */
  remove({ id }: Frais): void {
    this.loaded.value.update((before) => before && { ...before, frais: before.frais.filter((line) => line.id !== id) });
  }

  leave(): void {
    this.loaded.drop();
  }

  /**
   * Approvers read through another service than owners. forkJoin answers once both requests have
   * completed and fails if either does, so a note never appears without its expenses.
   */
  private read(idNote: number, origin: OriginCalendaire): Observable<NoteEtFrais> {
    const source = origin === OriginCalendaire.ControleDetailNote ? this.controle : this.details;
    return forkJoin({ note: source.note(idNote), frais: source.frais(idNote) });
  }
}
