/*
 * Fetches, in one request by trip id, the people who travel together on that trip along with their
 * bookings.
 */
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { url } from '@app/core/http/url';
import { whole } from '@app/core/http/whole';
import type { Personne } from '@app/core/records';
import type { Prestation } from './prestation.records';

export interface VoyageurPersonne extends Pick<Personne, 'id' | 'nom' | 'prenom'> {
  libelleSociete?: string | null;
}

/** One of those who travel together, with his own bookings. */
export interface VoyageurGroupe {
  /** 1 for the organiser. */
  isOrganisateur: number;
  /**
   * Person and bookings can each be missing or null independently, so an entry that has one need
   * not have the other.
   */
  voyageur?: VoyageurPersonne | null;
  prestations?: Prestation[] | null;
}

@Injectable({ providedIn: 'root' })
export class VoyageEnGroupeService {
  private readonly api = inject(ApiService);

  /**
   * An empty array goes to `whole`, as callers expect a list to loop over.
   */
  getInfoVoyageGroupe(idVoyage: number | string): Observable<VoyageurGroupe[]> {
    return this.api.get(url`travel-common/voyageEnGroupe/infoVoyageGroupe/${idVoyage}`).pipe(whole([]));
  }
}
