import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { url } from '@app/core/http/url';

/** Limits that hold for a period and not for one expense. */
@Injectable({ providedIn: 'root' })
export class LimitesEnCumulService {
  private readonly api = inject(ApiService);

  detailsByIdVal<T>(idLimiteVal: number): Observable<T> {
    return this.api.get(url`expense-limites/${idLimiteVal}`);
  }

  /** Those that the note exceeds. */
  listeByIdNote<T>(idNote: number): Observable<T[]> {
    return this.api.get(url`expense-limites/note/${idNote}`);
  }
}
