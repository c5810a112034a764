/*
 * Gives an approver the trips that wait for him, the choices to filter them by, the details of one
 * trip, and the two decisions, approval and refusal. Reading usually goes through `whole` with the
 * defaults declared above the class, so that pages find the nested lists and records they expect.
 * The service keeps no state of its own, but `voyages` writes into the filter it is given.
 */
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { TypeFormatCodeLibelle, TypeTri } from '@app/core/session/user';
import { ApiService } from '@app/core/http/api.service';
import type { PagedResult, Tri } from '@app/core/http/envelopes';
import { url } from '@app/core/http/url';
import { type None, ifThere, whole } from '@app/core/http/whole';
import { type CodeLibelle, MONTANT, type Personne } from '@app/core/records';
import type { PrestationControle, VoyageAControler, VoyageControle } from './controle.records';
import type { Prestation } from './prestation.records';
import type { StatusMessages, WorkflowVoyage } from './workflow.records';

/** What the list of trips to approve is narrowed to. */
export interface FiltreVoyagesControle {
  tri?: Tri;
  numeroVoyage?: string;
  /**
   * `requestOf` puts at most one number into each of these lists: an empty list when nothing is
   * chosen, and no list at all when there was never a filter.
   */
  personnes?: number[];
  missionTypes?: number[];
  groupSign?: number[];
  dossiers?: number[];
  /**
   * Whatever a caller sets here or in `numPage` is overwritten by `voyages`.
   */
  isForValidation?: boolean;
  numPage?: number;
}

/**
 * In these defaults, members that may be missing by their type are wrapped in `ifThere`, while
 * required ones such as `voyageur` or `segments` stand bare. Keep to that when a type changes.
 */
const PRESTATION: None<Prestation> = { prix: ifThere(MONTANT) };
const PRESTATION_CONTROLE: None<PrestationControle> = {
  prix: ifThere(MONTANT),
  meilleurPrixOnline: ifThere(MONTANT),
};
const VOYAGE_A_CONTROLER: None<VoyageAControler> = {
  voyageur: { id: 0 },
  budgetVoyage: ifThere(MONTANT),
  missionType: { libelle: '' },
};
const VOYAGE_CONTROLE: None<VoyageControle> = {
  accompagnants: [],
  segments: [],
  budgetEstime: ifThere(MONTANT),
  dossier1Eclate: ifThere({ value: [] }),
  serviceEclate: ifThere({ value: [] }),
  listZu: [],
};

/** The trips that the user approves. */
@Injectable({ providedIn: 'root' })
export class Tcvs {
  private readonly api = inject(ApiService);

  /** The filter keeps the page that was asked for. */
  voyages(numPage: number, filtre: FiltreVoyagesControle): Observable<PagedResult<VoyageAControler>> {
    // Changes the caller's own object instead of a copy: page 2 with `{ numeroVoyage: '24' }`
    // leaves that object with `isForValidation: true` and `numPage: 2` as well. A frozen filter
    // would throw here.
    const request = Object.assign(filtre, { isForValidation: true, numPage });
    return this.api.post('travel-controle-voyages/voyages', request).pipe(whole({ data: [VOYAGE_A_CONTROLER] }));
  }

  voyageursFilter(): Observable<Personne[]> {
    return this.api.post('common/personnes/voyageurs-a-controler', { numPage: 1 }).pipe(whole([]));
  }

  typesVoyageFilter(): Observable<CodeLibelle[]> {
    return this.api
      .post('travel-controle-voyages/mission-type/filter-by-signataire', {
        isHistorique: false,
        numPage: 1,
      })
      .pipe(whole([]));
  }

  groupSignatairesFilter(): Observable<CodeLibelle[]> {
    return this.api.post('common/personnes/filter-group-sign', { numPage: 1 }).pipe(whole([]));
  }

  dossiersFilter(): Observable<PagedResult<CodeLibelle>> {
    // The page is fixed at 1, so one call brings one page of dossiers, sorted by code. The list
    // stays in its paged envelope, where the other filters give a bare list.
    return this.api
      .post('travel-controle-voyages/dossiers/filter-by-signataire-travel', {
        numPage: 1,
        isHistorique: false,
        searchFields: TypeFormatCodeLibelle.CodeEtLibelle,
        term: '%',
        typeTri: TypeTri.Code,
      })
      .pipe(whole({ data: [] }));
  }

  voyage(idVoyage: number): Observable<VoyageControle> {
    return this.api.get(url`travel-controle-voyages/voyage/${idVoyage}`).pipe(whole(VOYAGE_CONTROLE));
  }

  prestations(idVoyage: number): Observable<Prestation[]> {
    return this.api.get(url`travel-controle-voyages/prestations/${idVoyage}`).pipe(whole([PRESTATION]));
  }

  prestation(idPrestation: number | string): Observable<PrestationControle> {
    return this.api.get(url`travel-controle-voyages/prestation/${idPrestation}`).pipe(whole(PRESTATION_CONTROLE));
  }

  workflow(idVoyage: number | string): Observable<WorkflowVoyage> {
    // No defaults are applied here, so members absent from the answer stay absent for the caller.
    return this.api.get(url`travel-controle-voyages/workflow/${idVoyage}`);
  }

  /** The flag tells whether an approver asks, or the traveller himself. */
  documents(idVoyage: number | string, isControle: boolean): Observable<Prestation[]> {
    // The flag becomes part of the path: trip 12 for an approver ends in `documents/12/true`.
    return this.api.get(url`travel-controle-voyages/documents/${idVoyage}/${isControle}`).pipe(whole([PRESTATION]));
  }

  valider(idVoyage: number): Observable<StatusMessages> {
    // Sends the bare number as the body, whereas a refusal needs a record for its reason and the
    // trip's number.
    return this.api.post('travel-controle-voyages/validation', idVoyage);
  }

  refuser(idVoyage: number, motif: string, numeroVoyage: string): Observable<StatusMessages> {
    return this.api.post('travel-controle-voyages/refus', { idVoyage, motif, numeroVoyage });
  }
}
