import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { url } from '@app/core/http/url';
import type { ConsultationFrais } from './consultation-frais.records';

/** One expense in full. */
@Injectable({ providedIn: 'root' })
export class ExpenseCommonFraisService {
  private readonly api = inject(ApiService);

  /** For its owner. */
  getFraisConsultationSaisie(idNote: number, idFrais: number): Observable<ConsultationFrais> {
    return this.api.get(url`expense-common-frais/consultation-saisie/${idNote}/${idFrais}`);
  }

  /** For an approver. */
  getFraisConsultationControle(idNote: number, idFrais: number): Observable<ConsultationFrais> {
    return this.api.get(url`expense-common-frais/consultation-controle/${idNote}/${idFrais}`);
  }
}
