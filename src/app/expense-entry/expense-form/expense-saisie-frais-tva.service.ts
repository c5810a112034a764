/*
 * Builds the back-end calls that add, re-rate, re-price or remove a VAT line, and hands back each
 * call's observable as it came. It keeps no state of its own: the caller applies the answer to the
 * form.
 */
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { url } from '@app/core/http/url';
import type { SaisieFrais } from '@app/domain/expense-form/saisie-frais.records';

/** The VAT lines of the expense in the form; every answer is the form's new state. */
@Injectable({ providedIn: 'root' })
export class ExpenseSaisieFraisTvaService {
  private readonly api = inject(ApiService);

  addTaux(idNote: number): Observable<SaisieFrais> {
    return this.api.get(url`expense-saisie-frais-tva/add-taux/${idNote}`);
  }

  /** The amount comes as it was typed. */
  changeMontant(
    idNote: number,
    montant: string | number | null | undefined,
    idLigneMontant: number,
  ): Observable<SaisieFrais> {
    // Only the first comma becomes a point: '12,5' goes out as 12.5, while null, undefined and ''
    // go out as 0.
    const value = Number(String(montant ?? 0).replace(',', '.'));
    return this.api.post('expense-saisie-frais-tva/change-montant', { idNote, value, idLigneMontant });
  }

  changeTaux(idNote: number, oldIdTaux: number, newIdTaux: number): Observable<SaisieFrais> {
    // The path takes the new rate first, the reverse of the parameters.
    return this.api.get(url`expense-saisie-frais-tva/change-taux/${idNote}/${newIdTaux}/${oldIdTaux}`);
  }

  deleteTaux(idTaux: number): Observable<SaisieFrais> {
    return this.api.get(url`expense-saisie-frais-tva/delete-taux/${idTaux}`);
  }
}
