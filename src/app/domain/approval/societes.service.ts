import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import type { ApiResponse } from '@app/core/http/envelopes';
import type { Societe } from './control.records';

/** The companies whose employees the user approves. */
@Injectable({ providedIn: 'root' })
export class SocietesService {
  private readonly api = inject(ApiService);

  getSocietes(): Observable<ApiResponse<Societe[]>> {
    return this.api.get('societes/list/');
  }
}
