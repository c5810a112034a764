import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';

/** What waits for the user, and what he may do. */
export interface HomeModel {
  nom: string;
  prenom: string;
  notesAController: number;
  missionsAController: number;
  nbAvances: number;
  nbJustificatifs: number;
  nbFraisCarte: number;
  nbCartes: number;
  notesActives: number;
  /** The note in entry, when there is exactly one. */
  uneNoteActive: number;
  droits: { expVisa: boolean; traVisa: boolean; expSaisie: boolean; traSaisie: boolean };
}

@Injectable({ providedIn: 'root' })
export class HomeService {
  private readonly api = inject(ApiService);

  getHome(): Observable<HomeModel> {
    return this.api.get('expense/home');
  }
}
