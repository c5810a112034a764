import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { url } from '@app/core/http/url';
import { whole } from '@app/core/http/whole';
import type { DetailLimiteCumul, LimiteCumul } from './limits.records';

/** Limits that hold for a period and not for one expense. */
@Injectable({ providedIn: 'root' })
export class LimitesEnCumulService {
  private readonly api = inject(ApiService);

  detailsByIdVal(idLimiteVal: number): Observable<DetailLimiteCumul> {
    return this.api
      .get(url`expense-limites/${idLimiteVal}`)
      .pipe(whole({ listeFraisOuFactures: [], listeNatures: [] }));
  }

  /** Those that the note exceeds. */
  listeByIdNote(idNote: number): Observable<LimiteCumul[]> {
    return this.api.get(url`expense-limites/note/${idNote}`).pipe(whole([]));
  }
}
