import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { url } from '@app/core/http/url';

/** What the back-end's own check of receipts found: duplicates, and receipts that do not fit their expense. */
@Injectable({ providedIn: 'root' })
export class SafService {
  private readonly api = inject(ApiService);

  getSafDetailByLinkedGuid<T>(idFrais: number, links: unknown[]): Observable<T> {
    return this.api.post(url`saf/doublon-justificatif/frais/${idFrais}`, links);
  }

  getSafIncohernecesByLinkedGuid<T>(idFrais: number, idJustif: number, idNote: number): Observable<T> {
    return this.api.post('saf/incoherence', { idFrais, idJustif, idNote });
  }

  getSafDoublonFraisViewModelByIdNote<T>(linkedGuid: unknown[], idFrais: number): Observable<T> {
    return this.api.post('saf/doublonfrais', { linkedGuid, idFrais });
  }
}
