import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { url } from '@app/core/http/url';
import { whole } from '@app/core/http/whole';
import type { Montant } from '@app/core/records';
import type { Signataire } from '@app/domain/approval/workflow.records';
import type { EtapeSaisieAvance } from '@app/domain/advances/advances.records';

/** Hands in the advance that was saved last, which no call needs to name. */
@Injectable({ providedIn: 'root' })
export class AvanceValidationService {
  private readonly api = inject(ApiService);

  etapes(): Observable<{ etapes: EtapeSaisieAvance[] }> {
    return this.api.get('expense/avance/validation/workflow/etapes').pipe(whole({ etapes: [] }));
  }

  /** Who may approve the step of that number. */
  signataires(numero: number): Observable<Signataire[]> {
    return this.api.get(url`expense/avance/validation/workflow/signataires/${numero}`).pipe(whole([]));
  }

  montantSaisieAvanceEnCours(): Observable<Montant> {
    return this.api.get('expense/avance/validation/montantSaisieAvanceEnCours');
  }

  save(etapes: EtapeSaisieAvance[]): Observable<{ success: boolean }> {
    return this.api.post('expense/avance/validation/workflow/save', { etapes });
  }
}
