import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { url } from '@app/core/http/url';
import type { Contact } from '@app/domain/receipts/documents.records';

/** The company's directory. */
@Injectable({ providedIn: 'root' })
export class ContactService {
  private readonly api = inject(ApiService);

  getInfoContact(idPersonne: number): Observable<Contact | null> {
    return this.api.get(url`common/contact/${idPersonne}`);
  }

  /** Whether the company lets its people see one another's contact sheet. */
  displayed(): Observable<boolean> {
    return this.api.get('common/contact/displayed');
  }
}
