/*
 * Lets the approver choose filters in a working copy, `localFilters`, and keeps them through
 * `ListChoicesService`. The kept choices are read at the start, while the four lists to pick from
 * load in a chain. Each list is shared, so a picker opened early waits for the same request
 * instead of sending another. Choices are saved as they are made; a trip number being typed is
 * saved with the next choice, or on applying.
 */
import { Component, inject, signal } from '@angular/core';
import { type Observable, defer, map, shareReplay, switchMap } from 'rxjs';
import type { PagedResult } from '@app/core/http/envelopes';
import { OwnWindow } from '@app/core/overlays/own-window';
import type { CodeLibelle, Personne } from '@app/core/records';
import { PickType } from '@app/domain/picking/picker-entry';
import { FilterDataService } from '@app/domain/reference/filter-data.service';
import { type FiltresVoyagesControle, NO_FILTER } from '@app/domain/travel/filtres-voyages';
import { Tcvs } from '@app/domain/travel/tcvs.service';
import { type Criterion, FilterWindowComponent } from '@app/ui-kit/lists/filter-window.component';
import { ListChoicesService } from './list-choices.service';

const personText = ({ code, nom, prenom }: Personne) => `${nom} ${prenom} (${code})`;
const fileText = ({ code, libelle }: CodeLibelle) => `${code} - ${libelle}`;
/**
 * A missing label becomes an empty text, since the picker needs a string.
 */
const labelText = ({ libelle }: CodeLibelle) => libelle ?? '';

/** What the approver narrows his list of trips to. The phone keeps every choice at once, and what is typed with it. */
@Component({
  selector: 'app-filter-controle-voyages',
  template: `
    <qel-filter-window
      [criteria]="criteria"
      [filter]="localFilters()"
      (filterChange)="onChange($event)"
      (back)="ownWindow.close(null, 'back')"
      (cleared)="onReinitialiser()"
      (applied)="onAppliquer()"
    />
  `,
  imports: [FilterWindowComponent],
})
export class FilterControleVoyagesComponent {
  private readonly choices = inject(ListChoicesService);
  private readonly filterData = inject(FilterDataService);
  protected readonly ownWindow = inject(OwnWindow);
  private readonly tcvs = inject(Tcvs);

  protected readonly localFilters = signal(NO_FILTER);

  // One list after the other; who is quicker waits for his. What failed is asked for again.
  private readonly voyageurs = after(null, () => this.tcvs.voyageursFilter());
  /**
   * The fields must stand in this order: `after` takes the earlier observable when the field is
   * set up, and an undefined one would make the list load without waiting.
   */
  private readonly typesVoyage = after(this.voyageurs, () => this.tcvs.typesVoyageFilter());
  private readonly groupeSignataires = after(this.typesVoyage, () => this.tcvs.groupSignatairesFilter());
  private readonly dossiers = after(this.groupeSignataires, () =>
    this.tcvs.dossiersFilter().pipe(map(({ data }) => data)),
  );

  /**
   * The trip number is typed and has `read`; the others are picked from a list and have `entry`,
   * with `text` to show the choice.
   */
  protected readonly criteria: readonly Criterion<FiltresVoyagesControle>[] = [
    { name: 'numeroVoyage', label: 'filterByNumVoyage', read: (typed) => typed },
    {
      name: 'voyageur',
      label: 'filterByVoyageur',
      // `search` ties the picker to the list, so a search made before the list has come is
      // answered once it is there.
      entry: () => ({
        type: PickType.Voyageur,
        optionalTitle: 'aucun',
        filterFn: search(this.voyageurs, (term, items) => this.filterData.filterPersonneControle(term, items)),
        formatterFn: personText,
      }),
      text: personText,
    },
    {
      name: 'typeVoyage',
      label: 'filterByMissionType',
      entry: () => ({
        type: PickType.TypeVoyage,
        optionalTitle: 'aucun',
        filterFn: search(this.typesVoyage, (term, items) => this.filterData.itemLibelleFilter(term, items)),
        formatterFn: labelText,
      }),
      text: labelText,
    },
    {
      name: 'groupeSignataire',
      label: 'filterByGroupSignataire',
      entry: () => ({
        type: PickType.GroupeDeSignataires,
        optionalTitle: 'aucun',
        filterFn: search(this.groupeSignataires, (term, items) => this.filterData.itemLibelleFilter(term, items)),
        formatterFn: labelText,
      }),
      text: labelText,
    },
    {
      name: 'dossier',
      label: 'filterByDossier',
      entry: () => ({
        type: PickType.Dossier,
        optionalTitle: 'aucun',
        filterFn: search(this.dossiers, (term, items) => this.filterData.itemCodeLibelleFilter(term, items)),
        formatterFn: fileText,
      }),
      text: fileText,
    },
  ];

  constructor() {
    // Null means that nothing usable was kept, and `NO_FILTER` stays.
    void this.choices.filtres().then((kept) => kept && this.localFilters.set(kept));
    // Subscribing to the last list pulls in the three before it; without this, nothing would load
    // until a picker searched.
    this.dossiers.subscribe({ error: (error: unknown) => console.error('filters not loaded', error) });
  }

  protected onChange(filters: FiltresVoyagesControle): void {
    // Must be compared before the signal is set, or the two numbers would always be equal.
    const isTyped = filters.numeroVoyage !== this.localFilters().numeroVoyage;
    this.localFilters.set(filters);
    if (!isTyped) void this.saveFilters();
  }

  protected onReinitialiser(): void {
    this.localFilters.set(NO_FILTER);
    void this.saveFilters();
  }

  protected async onAppliquer(): Promise<void> {
    // Saved before closing, so that whoever opened the window can read the new filters at once.
    await this.saveFilters();
    await this.ownWindow.close(null, 'select');
  }

  private saveFilters(): Promise<void> {
    return this.choices.keepFiltres(this.localFilters());
  }
}

/** Loads a list once, after another one. */
function after<T>(before: Observable<unknown> | null, load: () => Observable<T>): Observable<T> {
  // A completed list is replayed without a new request. An error is not kept: if the third list
  // fails, the next subscriber gets the first two from the replay and only the third is requested
  // again.
  return (before ? before.pipe(switchMap(load)) : defer(load)).pipe(shareReplay(1));
}

const search =
  <T>(list: Observable<T[]>, find: (term: string, items: T[]) => Observable<PagedResult<T>>) =>
  (term: string): Observable<PagedResult<T>> =>
    list.pipe(switchMap((items) => find(term, items)));
