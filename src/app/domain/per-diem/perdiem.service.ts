import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { type CodeChampPerdiem, TypeIndemniteLogement } from './per-diem.records';
import { FormatService } from '@app/domain/format/format.service';
import { url } from '@app/core/http/url';
import type { CodeLibelle } from '@app/core/records';

/** One change of the per diem form. */
export interface ChangementPerdiem {
  action: string;
  customAction?: string | null;
  fieldKeyName: CodeChampPerdiem | string;
  value: unknown;
}

/** Daily allowances. The state T of their form is the back-end's. */
@Injectable({ providedIn: 'root' })
export class PerdiemService {
  private readonly api = inject(ApiService);
  private readonly format = inject(FormatService);

  isPerdiem(): Observable<boolean> {
    return this.api.get('perdiem/isperdiem');
  }

  /** 0 for a new per diem. */
  getPerdiem<T>(idNote: number, idPerdiem: number): Observable<{ data: T }> {
    return this.api.get(url`perdiem/${idNote}/${idPerdiem}`);
  }

  change<T>(idNote: number, changes: ChangementPerdiem[]): Observable<{ data: T }> {
    return this.api.post(url`perdiem/${idNote}/change`, changes);
  }

  save<T>(perdiem: unknown): Observable<T> {
    return this.api.post('perdiem/save', perdiem);
  }

  getTypesIndemniteLogement(withoutNoLodging: boolean): CodeLibelle[] {
    const { WithReceipt, WithoutReceipt, NoLodging } = TypeIndemniteLogement;
    const types = withoutNoLodging ? [WithReceipt, WithoutReceipt] : [WithReceipt, WithoutReceipt, NoLodging];
    return types.map((id) => ({ id, code: '', libelle: this.format.formatLodgingType(id) }));
  }
}
