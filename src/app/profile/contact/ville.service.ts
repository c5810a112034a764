/*
 * Posts city searches to the back-end, by a term alone or by a term with a position, and passes
 * the answer on as an observable.
 */
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { whole } from '@app/core/http/whole';
import type { PagedResult } from '@app/core/http/envelopes';
import type { Ville } from '@app/domain/reference/reference.records';

@Injectable({ providedIn: 'root' })
export class VilleService {
  private readonly api = inject(ApiService);

  filter(term: string): Observable<PagedResult<Ville>> {
    // The page number is fixed at 1, so a caller cannot ask for later pages.
    return this.api.post('common/ville/filter', { numPage: 1, term }).pipe(whole({ data: [] }));
  }

  /** The cities of that name, the nearest to the position first. */
  selectnearest(term: string, latitude: number, longitude: number): Observable<Ville[]> {
    // Here term and page sit inside filtre, beside the coordinates; filter sends them at the top
    // level.
    return this.api
      .post('common/ville/selectnearest', { filtre: { numPage: 1, term }, latitude, longitude })
      .pipe(whole([]));
  }
}
