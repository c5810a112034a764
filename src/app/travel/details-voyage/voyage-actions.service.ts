import { Injectable } from '@angular/core';
import type { Voyage } from '@app/domain/travel/travel.records';
import type { StatusMessages } from '@app/domain/travel/workflow.records';

/** What the traveller does with his trip from its page. */
@Injectable({ providedIn: 'root' })
export class VoyageActionsService {
  /** Hands the trip in for approval. The check is the one that the page made when it was entered. */
  onRemiseWkf(_idVoyage: string, _voyage: Voyage, _check: StatusMessages | null): Promise<void> {
    return Promise.resolve();
  }

  /** Shows the attachments; resolves as soon as they begin to close. */
  onPiecesJointes(_idVoyage: string, _voyage: Voyage): Promise<void> {
    return Promise.resolve();
  }

  /** True when a file was added. */
  onAjouterPieceJointe(_idVoyage: string): Promise<boolean> {
    return Promise.resolve(false);
  }

  /** Shows the steps of the approval. */
  onShowWorkflow(_idVoyage: string): Promise<void> {
    return Promise.resolve();
  }

  /** Shows the services and documents that the timeline leaves out. */
  onShowDocuments(_idVoyage: string): Promise<void> {
    return Promise.resolve();
  }
}
