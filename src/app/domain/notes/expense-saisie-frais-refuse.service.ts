import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, of } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { ResultStatus } from '@app/core/http/envelopes';
import { type PagedResult, type StatusResult, type TriFiltreRequest, emptyPage } from '@app/core/http/envelopes';
import { url } from '@app/core/http/url';
import type { FraisRefuse, ResumeFraisRefuse } from './frais-refuse.records';

/** Expenses that an approver sent back. */
@Injectable({ providedIn: 'root' })
export class ExpenseSaisieFraisRefuseService {
  private readonly api = inject(ApiService);

  /** An empty page when the call fails. */
  getFrais(request: TriFiltreRequest): Observable<PagedResult<FraisRefuse>> {
    return this.api.post<PagedResult<FraisRefuse>>('expense/fraisrefuse/filter-pagination', request).pipe(
      catchError((error: unknown) => {
        console.error('rejected expenses', error);
        return of(emptyPage<FraisRefuse>());
      }),
    );
  }

  delete(id: number): Observable<StatusResult> {
    return this.api
      .delete<StatusResult>(url`expense/fraisrefuse/${id}`)
      .pipe(catchError(() => of({ status: ResultStatus.Error })));
  }

  getDetail(id: number): Observable<ResumeFraisRefuse> {
    return this.api.get(url`expense/fraisrefuse/detail/${id}`);
  }

  getNbFraisRefuse(): Observable<number> {
    return this.api.get('expense/fraisrefuse/count');
  }

  resume(id: number): Observable<ResumeFraisRefuse> {
    return this.api.get(url`expense/fraisrefuse/resume/${id}`);
  }
}
