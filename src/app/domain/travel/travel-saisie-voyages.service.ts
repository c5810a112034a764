import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import type { EtatVoyage } from './travel.records';
import { ApiService } from '@app/core/http/api.service';
import type { PagedResult } from '@app/core/http/envelopes';
import { url } from '@app/core/http/url';
import type { ProchainePresta, ProchainsVoyages } from './home.records';

/** The traveller's own trips. */
@Injectable({ providedIn: 'root' })
export class TravelSaisieVoyagesService {
  private readonly api = inject(ApiService);

  voyages<T = unknown>(numPage: number, status: EtatVoyage[] = []): Observable<PagedResult<T>> {
    const tri = { champ: 'dateDebut', sens: 'desc' };
    return this.api.post('travel-saisie-voyages/voyages', { numPage, tri, status });
  }

  voyage<T>(idVoyage: number): Observable<T> {
    return this.api.get(url`travel-saisie-voyages/voyage/${idVoyage}`);
  }

  timeLine<T>(idVoyage: number): Observable<T> {
    return this.api.get(url`travel-saisie-voyages/time-line/${idVoyage}`);
  }

  listePresta<T>(idVoyage: number): Observable<T[]> {
    return this.api.get(url`travel-saisie-voyages/time-line/listeprestations/${idVoyage}`);
  }

  detailsPresta<T>(idPrestation: number): Observable<T> {
    return this.api.get(url`travel-saisie-voyages/time-line/details/${idPrestation}`);
  }

  nextPresta(): Observable<ProchainePresta> {
    return this.api.get('travel-saisie-voyages/next-presta');
  }

  nextVoyages(numPage: number, nombreLignes: number): Observable<ProchainsVoyages> {
    return this.api.post('travel-saisie-voyages/nextvoyages', { type: 1, numPage, nombreLignes });
  }

  nextHotel<T>(idVoyage: number): Observable<T | null> {
    return this.api.get(url`travel-saisie-voyages/hotel/${idVoyage}`);
  }
}
