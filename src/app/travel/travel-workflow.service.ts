/*
 * Wraps the trip workflow endpoints of the back-end, one HTTP call per method, with nothing kept
 * between calls. A caller fetches the submission of a trip, may change it and posts the same
 * record back. Both posts answer with StatusMessages, which is passed on as it comes: a refusal is
 * for the caller to recognise.
 */
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { url } from '@app/core/http/url';
import type { InfoRemise, RemiseWorkflowVoyage, StatusMessages } from '@app/domain/travel/workflow.records';

/** Handing a trip in for approval. */
@Injectable({ providedIn: 'root' })
export class TravelWorkflowService {
  private readonly api = inject(ApiService);

  /** Why the trip cannot be handed in yet, if so. */
  isVoyageRemisableAuControle(infoRemise: InfoRemise): Observable<StatusMessages> {
    return this.api.post('travel/workflow/voyage/isremisableaucontrole', infoRemise);
  }

  getMissionWorkFlow(idVoyage: number | string): Observable<RemiseWorkflowVoyage> {
    return this.api.get(url`travel/workflow/voyage/${idVoyage}`);
  }

  /**
   * Expects the whole record as getMissionWorkFlow delivered it, not just what was changed.
   */
  remiseWorkflow(model: RemiseWorkflowVoyage): Observable<StatusMessages> {
    return this.api.post('travel/workflow/voyage/remiseauworkflow', model);
  }

  /**
   * Typed as unknown, so a caller has to narrow the answer before reading from it.
   */
  getWorkflowEtapesActivesByIdVoyage(idVoyage: number | string): Observable<unknown> {
    return this.api.get(url`travel/workflow/${idVoyage}/etapesactives`);
  }

  getWorkflowEtapesByIdVoyage(idVoyage: number | string): Observable<unknown> {
    return this.api.get(url`travel/workflow/${idVoyage}/etapes`);
  }
}
