/*
 * Reads the security alerts of a trip and records that one of them was read, with
 * `originUserTravel` telling on whose behalf. The confirmation leans on the reading: its fallback
 * loads the same list again and looks there for the alert.
 */
import { Injectable, inject } from '@angular/core';
import { type Observable, defer, firstValueFrom } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { orStored } from '@app/core/http/or-stored';
import { url } from '@app/core/http/url';
import { whole } from '@app/core/http/whole';
import type { AlerteSecurite, OrigineUserTravel } from './alertes.records';

/** The security alerts of a trip. Traveller and approver confirm them each for himself. */
@Injectable({ providedIn: 'root' })
export class AlertesSecuriteService {
  private readonly api = inject(ApiService);

  alertesSecuriteVoyage(idVoyage: number | string, originUserTravel: OrigineUserTravel): Observable<AlerteSecurite[]> {
    return this.api.get(url`travel-common/alertes-securite-voyage/${idVoyage}/${originUserTravel}`).pipe(whole([]));
  }

  confirmationLectureAlertesMission(
    idVoyage: string,
    id: number,
    originUserTravel: OrigineUserTravel,
  ): Observable<unknown> {
    const body = { idVoyage, listAlertesToSave: [id], typeUser: originUserTravel };
    return defer(() =>
      orStored(this.api.post('travel-common/confirmation-lecture', body), async () => {
        const alertes = await firstValueFrom(this.alertesSecuriteVoyage(idVoyage, originUserTravel));
        // An alert that is missing or still unread makes `some` give false, which `|| undefined`
        // turns into undefined, so the fallback ends in true or undefined, never in false.
        return alertes.some((alerte) => alerte.id === id && alerte.isLue) || undefined;
      }),
    );
  }
}
