import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { url } from '@app/core/http/url';

/** Level of a security alert. */
export enum NiveauAlerte {
  information = 0,
  niveau1 = 1,
  niveau2 = 2,
  niveau3 = 3,
}

/** From whose side the shared pages of a trip are opened. */
export enum OrigineUserTravel {
  Voyageur = 0,
  Valideur = 1,
}

/** A warning about a place of the trip. */
export interface AlerteSecurite {
  id: number;
  libelle: string;
  niveau: NiveauAlerte;
  /** One blank stands for the whole world. */
  zone: string;
  /** Markup from outside. */
  message: string;
  dateApplication?: string | null;
  dateCloture?: string | null;
  isLectureExigee: boolean;
  isLue: boolean;
  dateLecture?: string | null;
}

/** The security alerts of a trip. Traveller and approver confirm them each for himself. */
@Injectable({ providedIn: 'root' })
export class AlertesSecuriteService {
  private readonly api = inject(ApiService);

  alertesSecuriteVoyage(idVoyage: number | string, originUserTravel: OrigineUserTravel): Observable<AlerteSecurite[]> {
    return this.api.get(url`travel-common/alertes-securite-voyage/${idVoyage}/${originUserTravel}`);
  }

  confirmationLectureAlertesMission(
    idVoyage: string,
    id: number,
    originUserTravel: OrigineUserTravel,
  ): Observable<unknown> {
    return this.api.post('travel-common/confirmation-lecture', {
      idVoyage,
      listAlertesToSave: [id],
      typeUser: originUserTravel,
    });
  }
}
