import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';

/** The assistance that the company offers to its travellers. */
export interface SosInfo {
  isActive: boolean;
  /** May hold markup and line breaks. */
  message?: string | null;
  telephone?: string | null;
  mail?: string | null;
}

@Injectable({ providedIn: 'root' })
export class SosService {
  private readonly api = inject(ApiService);

  getSosInfo(): Observable<SosInfo> {
    return this.api.get('sos/detail');
  }
}
