/*
 * Reads the appointments of one trip from the back-end as a list.
 */
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { url } from '@app/core/http/url';
import { whole } from '@app/core/http/whole';
import type { Adresse } from '@app/domain/reference/reference.records';

/** A meeting that the traveller attends on his trip. */
export interface RendezVous {
  /**
   * The one field that is certain to be there; whoever shows the others must cope with null or
   * undefined.
   */
  id: number;
  libelle?: string | null;
  dateDebut?: string | null;
  dateFin?: string | null;
  /**
   * Narrowed to the single field of the address that is used for display.
   */
  adresse?: Pick<Adresse, 'formattedAddress'> | null;
  /** Where the appointment comes from. */
  libelleSource?: string | null;
  commentaire?: string | null;
}

@Injectable({ providedIn: 'root' })
export class RendezVousService {
  private readonly api = inject(ApiService);

  listeRendezVous(idVoyage: number): Observable<RendezVous[]> {
    // The request is handed on as an observable, and the page passes it to its Loaded.
    return this.api.get(url`travel/rendezvous/listeRdv/${idVoyage}`).pipe(whole([]));
  }
}
