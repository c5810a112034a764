/*
 * Reads and changes a per diem through the back-end and builds the lodging choices that its form
 * offers. Loading and changing give the same kind of answer, so a caller can handle both alike,
 * refusals included.
 */
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { FormatService } from '@app/domain/format/format.service';
import { url } from '@app/core/http/url';
import { type ActionPerdiem, type ChoixLogement, type ReponsePerdiem, TypeIndemniteLogement } from './per-diem.records';

/** Daily allowances. The back-end holds the one that is being entered. */
@Injectable({ providedIn: 'root' })
export class PerdiemService {
  private readonly api = inject(ApiService);
  private readonly format = inject(FormatService);

  isPerdiem(): Observable<boolean> {
    return this.api.get('perdiem/isperdiem');
  }

  /** 0 for a new per diem. */
  getPerdiem(idNote: number, idPerdiem: number): Observable<ReponsePerdiem> {
    return this.api.get(url`perdiem/${idNote}/${idPerdiem}`);
  }

  /**
   * The changes travel in one request, in the order of the array.
   */
  change(idNote: number, changes: ActionPerdiem[]): Observable<ReponsePerdiem> {
    return this.api.post(url`perdiem/${idNote}/change`, changes);
  }

  /**
   * With true the list holds the ids 1 and 2, with false 1, 2 and 3. Undefined is left out of
   * both.
   */
  getTypesIndemniteLogement(withoutNoLodging: boolean): ChoixLogement[] {
    const { WithReceipt, WithoutReceipt, NoLodging } = TypeIndemniteLogement;
    const types = withoutNoLodging ? [WithReceipt, WithoutReceipt] : [WithReceipt, WithoutReceipt, NoLodging];
    return types.map((id) => ({ id, code: '', libelle: this.format.formatLodgingType(id) }));
  }
}
