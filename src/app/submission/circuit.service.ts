import { Injectable, inject } from '@angular/core';
import { type Observable, concatMap, from, map, toArray } from 'rxjs';
import { hasSignataire, signatoryOf } from '@app/domain/approval/circuit-rules';
import { ExpenseSaisieWorkflowService } from '@app/domain/approval/expense-saisie-workflow.service';
import type { EtapeSaisieWorkflow, SaisieWorkflow, Signataire } from '@app/domain/approval/workflow.records';

/** Finds a signatory for each step of a note's approval. */
@Injectable({ providedIn: 'root' })
export class CircuitService {
  private readonly workflows = inject(ExpenseSaisieWorkflowService);

  /** Asks for the candidates of one step after the other. Where nobody is named yet, `choose` may name one of them. */
  withCandidates(
    idNote: number,
    workflow: SaisieWorkflow,
    choose: (candidates: readonly Signataire[]) => Signataire | undefined,
  ): Observable<SaisieWorkflow> {
    const complete = (etape: EtapeSaisieWorkflow) =>
      this.workflows.signataires(idNote, etape.numero).pipe(
        map((signataires) => {
          const chosen = hasSignataire(etape) ? undefined : choose(signataires);
          return { ...etape, signataires, ...(chosen && { signataire: signatoryOf(chosen) }) };
        }),
      );
    return from(workflow.etapes).pipe(
      concatMap(complete),
      toArray(),
      map((etapes) => ({ ...workflow, etapes })),
    );
  }
}

/** The workflow with another step in the place of the one with that number. */
export const withEtape = (
  workflow: SaisieWorkflow,
  numero: number,
  changes: Partial<EtapeSaisieWorkflow>,
): SaisieWorkflow => ({
  ...workflow,
  etapes: workflow.etapes.map((etape) => (etape.numero === numero ? { ...etape, ...changes } : etape)),
});
