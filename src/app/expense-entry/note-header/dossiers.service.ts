import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { url } from '@app/core/http/url';
import type { CodeLibelle } from '@app/core/records';

/** The file code that the back-end proposes under the one chosen a level above. */
@Injectable({ providedIn: 'root' })
export class DossiersService {
  private readonly api = inject(ApiService);

  defaultDossier2(idParent: number): Observable<{ data?: CodeLibelle | null }> {
    return this.api.get(url`common-dossier-2/getDefault/${idParent}`);
  }

  defaultDossier3(idParent: number): Observable<{ data?: CodeLibelle | null }> {
    return this.api.get(url`common-dossier-3/getDefault/${idParent}`);
  }
}
