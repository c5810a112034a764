/*
 * Builds the requests for card statements and sends them through ApiService. It keeps no state:
 * each method hands the observable of one request to its caller. Answers that are lists pass
 * through whole with an empty array, while a single expense, the count and the results of changes
 * are returned as ApiService gives them.
 */
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import type { JustifRapproche } from '@app/domain/receipts/documents.records';
import { url } from '@app/core/http/url';
import { whole } from '@app/core/http/whole';
import type { CartePaiement, FraisCarte, TypeFraisCarte } from './cartes.records';

export { TypeDebitCarte } from './cartes.records';

/** The user's payment cards and their statements. */
@Injectable({ providedIn: 'root' })
export class ExpenseSaisieReleveCarteService {
  private readonly api = inject(ApiService);

  cartes(): Observable<CartePaiement[]> {
    return this.api.get('expense-saisie-releve-carte/cartes').pipe(whole([]));
  }

  frais(idCarte: number): Observable<FraisCarte[]> {
    return this.api.get(url`expense-saisie-releve-carte/frais/${idCarte}`).pipe(whole([]));
  }

  fraisCarte(id: number): Observable<FraisCarte> {
    return this.api.get(url`expense-saisie-releve-carte/fraisCarte/${id}`);
  }

  /** The receipts of that amount. */
  correspondanceJustif(montant: number, idNote = 0): Observable<JustifRapproche[]> {
    const path = 'expense-saisie-releve-carte/correspondance-justif';
    // The amount alone is the body. The note is named in the path, and the default of 0 leaves
    // that last segment out, so 0 cannot stand for a note.
    return this.api.post(idNote ? `${path}/${url`${idNote}`}` : path, montant).pipe(whole([]));
  }

  /** The card expenses of that amount. */
  correspondanceFraisCarte(montant: number): Observable<FraisCarte[]> {
    return this.api.post('expense-saisie-releve-carte/correspondance-frais-carte', montant).pipe(whole([]));
  }

  /**
   * One request gives the same type to the whole list of ids: 0 for Perso, -1 for Pro.
   */
  switchFrais(fraisCarteToUpdate: number[], newType: TypeFraisCarte): Observable<{ status: string }> {
    return this.api.post('expense-saisie-releve-carte/changetype', { fraisCarteToUpdate, newType });
  }

  delete(ids: number[]): Observable<{ success: boolean }> {
    return this.api.post('expense-saisie-releve-carte/delete', ids);
  }

  count(): Observable<number> {
    return this.api.get('expense-saisie-releve-carte/count');
  }
}
