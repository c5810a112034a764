/*
 * Carries an approver's reading, checking, rejecting and marking of one expense to the back-end,
 * and each call needs the ids of both the note and the expense. Answers are handed on unread, so a
 * refused decision has to be recognised by the caller.
 */
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import type { ApiResult } from '@app/core/http/envelopes';
import { url } from '@app/core/http/url';
import type { ConsultationFrais } from '@app/domain/notes/consultation-frais.records';
import type { MarqueurFrais, StatutMarqueur } from '@app/domain/notes/frais.records';
import type { EtatFraisControle, ReponseControle } from './control.records';

/** What an approver does with one expense of a note. */
@Injectable({ providedIn: 'root' })
export class ExpenseControleFraisService {
  private readonly api = inject(ApiService);

  getFrais(idNote: number, idFrais: number): Observable<ConsultationFrais> {
    return this.api.get(url`expense-controle-frais/note/${idNote}/frais/${idFrais}`);
  }

  /**
   * Meant to be asked before refus: gestionErreurControleEtatFrais takes this answer and tells
   * whether the rejection may still go ahead.
   */
  verifierEtatFrais(idNote: number, idFrais: number): Observable<ReponseControle<EtatFraisControle>> {
    return this.api.get(url`expense-controle-notes/verifier-etat-frais/${idNote}/${idFrais}`);
  }

  refus(idNote: number, idFrais: number, motif: string): Observable<ReponseControle> {
    // The body names expenses as a list, so the single id is wrapped in one.
    const refusal = { idFrais: [idFrais], messageRetour: motif };
    return this.api.post(url`expense-controle-frais/refuser-frais/note/${idNote}`, refusal);
  }

  updateMarqueur(idNote: number, idFrais: number, statut: StatutMarqueur): Observable<ApiResult<MarqueurFrais>> {
    return this.api.post(url`expense-controle-frais/${idNote}/frais/${idFrais}/updatemarqueur`, statut);
  }
}
