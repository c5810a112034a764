import { Injectable, inject } from '@angular/core';
import { type Observable, defer, firstValueFrom } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import type { AvanceListeRequest, PagedResult } from '@app/core/http/envelopes';
import { orStored } from '@app/core/http/or-stored';
import { url } from '@app/core/http/url';
import { whole } from '@app/core/http/whole';
import type {
  Avance,
  DemandeAvance,
  EtatAvance,
  ResultatDemandeAvance,
  SaisieAvance,
  VoyageAvance,
} from '@app/domain/advances/advances.records';
import { demandeOf, isSameDemande } from './request/demande-rules';

/** The advances that the user asks for. */
@Injectable({ providedIn: 'root' })
export class AvancesService {
  private readonly api = inject(ApiService);

  getAvances(filter: AvanceListeRequest, typeAvance: readonly EtatAvance[]): Observable<PagedResult<Avance>> {
    return this.api.post('common/avance/filter', { filter, typeAvance }).pipe(whole({ data: [] }));
  }

  /** True for the request that was saved last and not yet handed in. */
  getDemandeAvanceSaisie(saved = false): Observable<SaisieAvance> {
    return this.api.get(url`common/avance/saisie/${saved}`).pipe(whole({ allowedModeReglement: [] }));
  }

  getVoyagesAvanceSaisie(): Observable<PagedResult<VoyageAvance>> {
    return this.api.get('expense/voyage/avance').pipe(whole({ data: [] }));
  }

  saveDemandeAvance(demande: DemandeAvance): Observable<ResultatDemandeAvance> {
    return defer(() =>
      orStored<ResultatDemandeAvance>(this.api.post('common/avance/saveDemandeAvance', demande), async () => {
        const held = await firstValueFrom(this.getDemandeAvanceSaisie(true));
        return isSameDemande(demandeOf(held), demande) ? { success: true } : undefined;
      }),
    );
  }
}
