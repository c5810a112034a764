/*
 * Carries the requests for favourite addresses: read them, add one, remove one. It keeps no list,
 * so a caller must read again after a change to see its effect.
 */
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import type { ApiResult } from '@app/core/http/envelopes';
import { url } from '@app/core/http/url';
import type { Adresse, AdresseFavorite, AdressesUtilisateur } from '@app/domain/reference/reference.records';

/** The user's favourite addresses. */
@Injectable({ providedIn: 'root' })
export class FavService {
  private readonly api = inject(ApiService);

  /** Answers the identifier of the new favourite. */
  save(adresse: Adresse): Observable<ApiResult<number>> {
    // The record for the back-end names its parts differently: `commune` goes out as `ville`,
    // `geoPoint` as `coordGPS`. The address's own `formattedAddress` and `type` are not sent.
    const favorite: AdresseFavorite = {
      id: 0,
      ligneAdresse: adresse.adresseLine,
      codePostal: adresse.codePostal,
      ville: adresse.commune,
      pays: adresse.pays,
      idAdresseVM: adresse.idVM,
      idPers: 0,
      coordGPS: adresse.geoPoint,
      libelleGMAPS: '',
    };
    return this.api.post('adresses/favoris', favorite);
  }

  /**
   * Takes the identifier of the favourite as found in the list, which an address picked elsewhere
   * may lack.
   */
  delete(idFavoris: number): Observable<ApiResult> {
    return this.api.delete(url`adresses/favoris/${idFavoris}`);
  }

  getFavoris(): Observable<AdressesUtilisateur> {
    return this.api.get('users/fav-adresses');
  }
}
