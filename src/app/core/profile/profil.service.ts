import { Injectable, inject } from '@angular/core';
import { Observable, catchError, of } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { type ApiResult, emptyPage } from '@app/core/http/envelopes';
import type { CodeLibelle } from '@app/core/records';

/** What the camera button does: 0 puts the photo into the receipts, 1 into a note. */
export type ActionPhoto = 0 | 1;

@Injectable({ providedIn: 'root' })
export class ProfilService {
  private readonly api = inject(ApiService);

  getLangages(): Observable<CodeLibelle[] | ReturnType<typeof emptyPage>> {
    return this.api.get<CodeLibelle[]>('common/langue').pipe(
      catchError((error: unknown) => {
        console.error(error);
        return of(emptyPage());
      }),
    );
  }

  getActionPhoto(): Observable<ActionPhoto | null> {
    return this.api.get('users/get-action-photo');
  }

  setActionPhoto(actionPhoto: ActionPhoto): Observable<unknown> {
    return this.api.post('users/set-action-photo', { actionPhoto });
  }

  /** The four digits of the lock, empty while the user has not chosen any. */
  getCodeSecu(): Observable<string> {
    return this.api.get('common/profil/codesecu/saisie');
  }

  saveCodeSecu(code: string): Observable<ApiResult> {
    return this.api.post('common/profil/codesecu/save', code);
  }
}
