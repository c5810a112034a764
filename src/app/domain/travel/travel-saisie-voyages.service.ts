/*
 * Sends requests about trips, their bookings and the next booking or hotel to the
 * `travel-saisie-voyages` endpoints, and returns each response as a typed observable. The service
 * keeps no state, so a result depends only on the arguments and the back-end. Ids enter the paths
 * through the `url` tag. Calls that return a list, or an object built around one, also pass
 * through `whole` with an empty list; the others hand the response on as it comes.
 */
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService, type CallOptions } from '@app/core/http/api.service';
import type { PagedResult } from '@app/core/http/envelopes';
import { url } from '@app/core/http/url';
import { whole } from '@app/core/http/whole';
import type { Prestation, PrestationDetails, ProchainHotel, ProchainePresta } from './prestation.records';
import type { EtatVoyage, ProchainsVoyages, Voyage, VoyageResume } from './travel.records';

/** The traveller's own trips. */
@Injectable({ providedIn: 'root' })
export class TravelSaisieVoyagesService {
  private readonly api = inject(ApiService);

  /**
   * The order is fixed here, latest start first, so a caller chooses only the page and the states.
   * Without `status` the body still carries an empty array.
   */
  voyages(numPage: number, status: EtatVoyage[] = [], options?: CallOptions): Observable<PagedResult<VoyageResume>> {
    const tri = { champ: 'dateDebut', sens: 'desc' };
    return this.api.post('travel-saisie-voyages/voyages', { numPage, tri, status }, options).pipe(whole({ data: [] }));
  }

  voyage(idVoyage: number | string): Observable<Voyage> {
    return this.api.get(url`travel-saisie-voyages/voyage/${idVoyage}`);
  }

  timeLine(idVoyage: number | string): Observable<unknown> {
    return this.api.get(url`travel-saisie-voyages/time-line/${idVoyage}`);
  }

  listePresta(idVoyage: number | string): Observable<Prestation[]> {
    return this.api.get(url`travel-saisie-voyages/time-line/listeprestations/${idVoyage}`).pipe(whole([]));
  }

  detailsPresta(idPrestation: number): Observable<PrestationDetails> {
    return this.api.get(url`travel-saisie-voyages/time-line/details/${idPrestation}`);
  }

  nextPresta(): Observable<ProchainePresta> {
    return this.api.get('travel-saisie-voyages/next-presta');
  }

  /**
   * Only the list is given to `whole`; `prochainVoyage` can be null and has to be checked by the
   * caller.
   */
  nextVoyages(numPage: number, nombreLignes: number): Observable<ProchainsVoyages> {
    return this.api
      .post('travel-saisie-voyages/nextvoyages', { type: 1, numPage, nombreLignes })
      .pipe(whole({ listeProchainsVoyages: [] }));
  }

  /**
   * Null is part of the result, so check it before reading the hotel.
   */
  nextHotel(idVoyage: number | string): Observable<ProchainHotel | null> {
    return this.api.get(url`travel-saisie-voyages/hotel/${idVoyage}`);
  }
}
