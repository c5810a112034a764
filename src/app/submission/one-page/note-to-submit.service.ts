/*
 * Collects what the one-page submission needs into a single model: the note, the expenses without
 * receipts, the workflow and the exceeded limits. The four requests run in sequence, each answer
 * is wrapped under its own key, and the parts are merged once all are in. The workflow of the
 * merged model is then replaced by the one `CircuitService` returns with its candidates.
 */
import { Injectable, inject } from '@angular/core';
import { type Observable, concat, map, switchMap, toArray } from 'rxjs';
import { preferred } from '@app/domain/approval/circuit-rules';
import { ExpenseSaisieWorkflowService } from '@app/domain/approval/expense-saisie-workflow.service';
import { LimitesEnCumulService } from '@app/domain/approval/limites-en-cumul.service';
import type { LimiteCumul } from '@app/domain/approval/limits.records';
import type { SaisieWorkflow } from '@app/domain/approval/workflow.records';
import { ExpenseSaisieDetailsNoteService } from '@app/domain/notes/expense-saisie-details-note.service';
import type { Frais } from '@app/domain/notes/frais.records';
import type { Note } from '@app/domain/notes/notes.records';
import { CircuitService } from '../circuit.service';

/**
 * The keys have to match those used in `load`, where a cast hides a misspelt or absent one from
 * the type check.
 */
export interface NoteToSubmit {
  note: Note;
  /** Those that need a receipt first. */
  frais: Frais[];
  limites: LimiteCumul[];
  workflow: SaisieWorkflow;
}

/** Gathers all that stands between a note and its approvers. */
@Injectable({ providedIn: 'root' })
export class NoteToSubmitService {
  private readonly circuit = inject(CircuitService);
  private readonly limites = inject(LimitesEnCumulService);
  private readonly notes = inject(ExpenseSaisieDetailsNoteService);
  private readonly workflows = inject(ExpenseSaisieWorkflowService);

  /** One question after the other. */
  load(idNote: number): Observable<NoteToSubmit> {
    // `concat` subscribes to a request only when the one before has completed, so an error ends
    // the load and the later requests are not made. `toArray` waits for the last, giving [{note},
    // {frais}, {workflow}, {limites}], which the merge turns into one object. The candidates come
    // last because they need the workflow.
    return concat(
      this.notes.note(idNote).pipe(map((note) => ({ note }))),
      this.workflows.fraisJustifs(idNote).pipe(map((frais) => ({ frais }))),
      this.workflows.etapes(idNote).pipe(map((workflow) => ({ workflow }))),
      this.limites.listeByIdNote(idNote).pipe(map((limites) => ({ limites }))),
    ).pipe(
      toArray(),
      map((parts) => Object.assign({}, ...parts) as NoteToSubmit),
      switchMap((model) =>
        this.circuit
          .withCandidates(idNote, model.workflow, preferred)
          .pipe(map((workflow) => ({ ...model, workflow }))),
      ),
    );
  }
}
