import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import type { ApiResult } from '@app/core/http/envelopes';
import { url } from '@app/core/http/url';

/** Sends a note to its approvers. */
@Injectable({ providedIn: 'root' })
export class ExpenseSaisieWorkflowService {
  private readonly api = inject(ApiService);

  etapes<T>(idNote: number): Observable<T> {
    return this.api.get(url`expense-saisie-workflow/etapes/${idNote}`);
  }

  /** Who may approve the step of that number. */
  signataires<T>(idNote: number, numero: number): Observable<T[]> {
    return this.api.get(url`expense-saisie-workflow/signataires/${idNote}/${numero}`);
  }

  soumettre(idNote: number, model: unknown): Observable<ApiResult> {
    return this.api.post('expense-saisie-workflow/save', { idNote, model });
  }

  /** The expenses that may not go without a receipt. */
  fraisJustifs<T>(idNote: number): Observable<T[]> {
    return this.api.get(url`expense-saisie-workflow/fraisJustifs/${idNote}`);
  }

  /** refBanqueNOK is 1 when the user's bank details are missing. */
  isNoteBlockedBeforeSendingToControl(idNote: number): Observable<{ success: boolean; refBanqueNOK?: number }> {
    return this.api.get(url`expense-saisie-workflow/checkNoteBeforeControl/${idNote}`);
  }

  checkVehiculesPerso<T>(idNote: number): Observable<T> {
    return this.api.get(url`expense-saisie-workflow/check-vehicules-perso/${idNote}`);
  }

  compteursKm<T>(idNote: number): Observable<T> {
    return this.api.get(url`expense-saisie-workflow/checkNoteCompteursKm/${idNote}`);
  }
}
