import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, map, of } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { type PagedResult, type StatusResult, type TriFiltreRequest, emptyPage } from '@app/core/http/envelopes';
import { url } from '@app/core/http/url';
import { type None, ifThere, whole } from '@app/core/http/whole';
import { MONTANT } from '@app/core/records';
import type { FraisRefuse, ResumeFraisRefuse } from './frais-refuse.records';

const REFUS: None<FraisRefuse> = {
  justificatifs: [],
  groupeSignataire: '',
  montantRemboursableDevSaisie: MONTANT,
  montantRemboursableDevSociete: ifThere(MONTANT),
};
const NOBODY = { id: 0, nom: '', prenom: '' };
const RESUME: None<ResumeFraisRefuse> = {
  justificatifs: [],
  infosRefus: {
    idPersLogRef: 0,
    persLogRefPrenom: '',
    persLogRefNom: '',
    idPersRef: 0,
    persRefPrenom: '',
    persRefNom: '',
    messageRefus: '',
  },
};

/** Expenses that an approver sent back. */
@Injectable({ providedIn: 'root' })
export class ExpenseSaisieFraisRefuseService {
  private readonly api = inject(ApiService);

  /** An empty page when the call fails. */
  getFrais(request: TriFiltreRequest): Observable<PagedResult<FraisRefuse>> {
    return this.api.post('expense/fraisrefuse/filter-pagination', request).pipe(
      whole<PagedResult<FraisRefuse>>({ data: [REFUS] }),
      map((page) => ({ ...page, data: page.data.map(withSignatories) })),
      catchError((error: unknown) => {
        console.error('rejected expenses', error);
        return of(emptyPage<FraisRefuse>());
      }),
    );
  }

  delete(id: number): Observable<StatusResult> {
    return this.api.delete(url`expense/fraisrefuse/${id}`);
  }

  getDetail(id: number): Observable<ResumeFraisRefuse> {
    return this.api.get(url`expense/fraisrefuse/detail/${id}`).pipe(whole(RESUME));
  }

  getNbFraisRefuse(): Observable<number> {
    return this.api.get('expense/fraisrefuse/count');
  }

  resume(id: number): Observable<ResumeFraisRefuse> {
    return this.api.get(url`expense/fraisrefuse/resume/${id}`).pipe(whole(RESUME));
  }
}

/** Where one of those who may have sent it back is left out, he is the one who is told. */
function withSignatories(frais: FraisRefuse): FraisRefuse {
  const used = frais.signataireUsed ?? frais.signataireLogged ?? { ...NOBODY, ...frais.signataire };
  return {
    ...frais,
    signataire: frais.signataire ?? used,
    signataireLogged: frais.signataireLogged ?? used,
    signataireUsed: used,
  };
}
