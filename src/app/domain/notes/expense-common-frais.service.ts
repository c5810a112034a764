import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { url } from '@app/core/http/url';
import { type None, ifThere, whole } from '@app/core/http/whole';
import { MONTANT } from '@app/core/records';
import type { ConsultationFrais } from './consultation-frais.records';

const CONSULTATION: None<ConsultationFrais> = {
  frais: {
    justificatifs: [],
    devFrais: MONTANT.devise,
    montantRemboursableDevSaisie: MONTANT,
    montantForfait: ifThere(MONTANT),
    montantReel: ifThere(MONTANT),
  },
  fraisLight: {
    montantRemboursableDevSaisie: MONTANT,
    montantRemboursableDevSociete: MONTANT,
    mtDepasTotal: MONTANT,
  },
  saf: { safsSurNote: [], linkedGuids: [] },
  perdiem: ifThere({ lignes: [] }),
  limiteEnCumul: [],
};

/** One expense in full. */
@Injectable({ providedIn: 'root' })
export class ExpenseCommonFraisService {
  private readonly api = inject(ApiService);

  /** For its owner. */
  getFraisConsultationSaisie(idNote: number, idFrais: number): Observable<ConsultationFrais> {
    return this.api.get(url`expense-common-frais/consultation-saisie/${idNote}/${idFrais}`).pipe(whole(CONSULTATION));
  }

  /** For an approver. */
  getFraisConsultationControle(idNote: number, idFrais: number): Observable<ConsultationFrais> {
    return this.api.get(url`expense-common-frais/consultation-controle/${idNote}/${idFrais}`).pipe(whole(CONSULTATION));
  }
}
