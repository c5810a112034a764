import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { TypeFormatCodeLibelle, TypeTri } from '@app/core/session/user';
import { ApiService } from '@app/core/http/api.service';
import type { PagedResult, Tri } from '@app/core/http/envelopes';
import { url } from '@app/core/http/url';
import type { CodeLibelle, Personne } from '@app/core/records';
import type { PrestationControle, VoyageAControler, VoyageControle } from './controle.records';
import type { Prestation } from './prestation.records';
import type { StatusMessages, WorkflowVoyage } from './workflow.records';

/** What the list of trips to approve is narrowed to. */
export interface FiltreVoyagesControle {
  tri?: Tri;
  numeroVoyage?: string;
  personnes?: number[];
  missionTypes?: number[];
  groupSign?: number[];
  dossiers?: number[];
  isForValidation?: boolean;
  numPage?: number;
}

/** The trips that the user approves. */
@Injectable({ providedIn: 'root' })
export class Tcvs {
  private readonly api = inject(ApiService);

  /** The filter keeps the page that was asked for. */
  voyages(numPage: number, filtre: FiltreVoyagesControle): Observable<PagedResult<VoyageAControler>> {
    return this.api.post('travel-controle-voyages/voyages', Object.assign(filtre, { isForValidation: true, numPage }));
  }

  voyageursFilter(): Observable<Personne[]> {
    return this.api.post('common/personnes/voyageurs-a-controler', { numPage: 1 });
  }

  typesVoyageFilter(): Observable<CodeLibelle[]> {
    return this.api.post('travel-controle-voyages/mission-type/filter-by-signataire', {
      isHistorique: false,
      numPage: 1,
    });
  }

  groupSignatairesFilter(): Observable<CodeLibelle[]> {
    return this.api.post('common/personnes/filter-group-sign', { numPage: 1 });
  }

  dossiersFilter(): Observable<PagedResult<CodeLibelle>> {
    return this.api.post('travel-controle-voyages/dossiers/filter-by-signataire-travel', {
      numPage: 1,
      isHistorique: false,
      searchFields: TypeFormatCodeLibelle.CodeEtLibelle,
      term: '%',
      typeTri: TypeTri.Code,
    });
  }

  voyage(idVoyage: number): Observable<VoyageControle> {
    return this.api.get(url`travel-controle-voyages/voyage/${idVoyage}`);
  }

  prestations(idVoyage: number): Observable<Prestation[]> {
    return this.api.get(url`travel-controle-voyages/prestations/${idVoyage}`);
  }

  prestation(idPrestation: number | string): Observable<PrestationControle> {
    return this.api.get(url`travel-controle-voyages/prestation/${idPrestation}`);
  }

  workflow(idVoyage: number | string): Observable<WorkflowVoyage> {
    return this.api.get(url`travel-controle-voyages/workflow/${idVoyage}`);
  }

  /** The flag tells whether an approver asks, or the traveller himself. */
  documents(idVoyage: number | string, isControle: boolean): Observable<Prestation[]> {
    return this.api.get(url`travel-controle-voyages/documents/${idVoyage}/${isControle}`);
  }

  valider(idVoyage: number): Observable<StatusMessages> {
    return this.api.post('travel-controle-voyages/validation', idVoyage);
  }

  refuser(idVoyage: number, motif: string, numeroVoyage: string): Observable<StatusMessages> {
    return this.api.post('travel-controle-voyages/refus', { idVoyage, motif, numeroVoyage });
  }
}
