import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import type { PagedResult } from '@app/core/http/envelopes';
import type { SortState } from '@app/core/sort-state';
import type { Avance } from '@app/domain/advances/advances.records';
import { PAGE_SIZE, tris } from '@app/domain/approval/returning-list';

/** The advances that the approver has decided on. */
@Injectable({ providedIn: 'root' })
export class ExpenseControleHistoriqueAvancesService {
  private readonly api = inject(ApiService);

  readonly pageSize = PAGE_SIZE;

  getDernieresAvancesControlees(page: number, sort: SortState | null): Observable<PagedResult<Avance>> {
    return this.api.post('expense-controle-avances/history', {
      numPage: page,
      nombreLignes: this.pageSize,
      tris: tris(sort),
    });
  }
}
