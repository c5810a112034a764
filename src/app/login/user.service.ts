import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';

/** The terms of use in one language, as the back-end sends them: markup, two buttons and the title. */
export type TraductionsCgu = [html: string, accept: string, refuse: string, title: string];

@Injectable({ providedIn: 'root' })
export class UserService {
  private readonly api = inject(ApiService);

  getCGU(language: string): Observable<TraductionsCgu> {
    return this.api.post('authconnected/cgu', { value: language }, { session: false });
  }
}
