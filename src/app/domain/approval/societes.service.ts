import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, map, of } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import type { ApiResponse } from '@app/core/http/envelopes';
import type { Societe, SocieteFiltree } from './control.records';

/** The companies whose employees the user approves. */
@Injectable({ providedIn: 'root' })
export class SocietesService {
  private readonly api = inject(ApiService);

  getSocietes(): Observable<ApiResponse<Societe[]>> {
    return this.api.get('societes/list/');
  }

  /** For a filter, none of them chosen. A filter without companies still has its other criteria. */
  offered(): Observable<SocieteFiltree[]> {
    return this.getSocietes().pipe(
      map(({ sData, status }) => (status === 'success' && sData) || []),
      catchError(() => of([])),
    );
  }
}
