/*
 * Asks the back-end for its findings on one expense, each time by a POST. Each answer goes through
 * whole with an empty list under the name that its record uses for the findings.
 */
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { url } from '@app/core/http/url';
import { whole } from '@app/core/http/whole';
import type { IncoherencesJustificatif, SafDetail, SafDoublonFraisViewModel } from './saf.records';

/** What the back-end's own check of receipts found: duplicates, and receipts that do not fit their expense. */
@Injectable({ providedIn: 'root' })
export class SafService {
  private readonly api = inject(ApiService);

  /**
   * The expense is named in the path, and the links are the body itself, as a bare array.
   */
  getSafDetailByLinkedGuid(idFrais: number, links: string[]): Observable<SafDetail> {
    return this.api
      .post(url`saf/doublon-justificatif/frais/${idFrais}`, links)
      .pipe(whole({ doublonsJustifSurAutreFrais: [] }));
  }

  getSafIncohernecesByLinkedGuid(
    idFrais: number,
    idJustif: number,
    idNote: number,
  ): Observable<IncoherencesJustificatif> {
    return this.api.post('saf/incoherence', { idFrais, idJustif, idNote }).pipe(whole({ liste: [] }));
  }

  /**
   * The body holds linkedGuid and idFrais, and no number of a note.
   */
  getSafDoublonFraisViewModelByIdNote(linkedGuid: string, idFrais: number): Observable<SafDoublonFraisViewModel> {
    return this.api.post('saf/doublonfrais', { linkedGuid, idFrais }).pipe(whole({ doublonsAutreFrais: [] }));
  }
}
