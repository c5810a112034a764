import { Injectable } from '@angular/core';

/** What the pages of the forgotten password hand on to one another; in memory only. */
@Injectable({ providedIn: 'root' })
export class MdpOublieService {
  login: string | null = null;
  token: string | null = null;
  code: string | null = null;
  question: string | null = null;

  clear(): void {
    this.login = this.token = this.code = null;
  }
}
