import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { url } from '@app/core/http/url';

/** What the directory says of a person. */
export interface Contact {
  nom: string;
  prenom: string;
  codeMatriculePersonne: string;
  email1: string;
  telephone: string;
  portable: string;
  societe?: [string, string];
  service?: [string, string];
  etablissement?: [string, string];
}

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
