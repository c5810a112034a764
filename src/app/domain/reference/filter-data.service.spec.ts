/*
 * Checks the local searches of FilterDataService, their order and paging, and two of its requests.
 * The user's formats and sort orders are put into the real ContextService by settings(), and the
 * service reads them again at each call, so a test can change them halfway. HTTP goes to the
 * testing backend, where a test must pick up the request itself. The translation stub returns the
 * key, which is why keys appear among the expected values.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { type Observable, firstValueFrom } from 'rxjs';
import { ContextService } from '@app/core/context/context.service';
import {
  type FormatSettings,
  type TrisSettings,
  type User,
  TypeFormatCodeLibelle,
  TypeTri,
} from '@app/core/session/user';
import type { PagedResult } from '@app/core/http/envelopes';
import type { CodeLibelle } from '@app/core/records';
import { TranslateService } from '@app/core/texts/translate.service';
import { FilterDataService } from './filter-data.service';

const { Code, Libelle, CodeEtLibelle } = TypeFormatCodeLibelle;

/**
 * The id defaults to 1, so that an item is not taken for the entry without a file, which needs id
 * 0 and a null codeSoc.
 */
const item = (code: string, libelle: string, id = 1) => ({ id, code, libelle, codeSoc: null });
const COUNTRIES = [item('DE', 'Allemagne'), item('US', 'États-Unis'), item('ES', 'Espagne'), item('EE', 'Estonie')];

describe('FilterDataService', () => {
  let service: FilterDataService;

  // Puts a new user in place of the former one, so a setting left out of the call is undefined and
  // not kept from before.
  const settings = (formatSettings: Partial<FormatSettings>, trisSettings: Partial<TrisSettings> = {}) =>
    TestBed.inject(ContextService).set({ user: { formatSettings, trisSettings } as User });
  const codes = async (page: Observable<PagedResult<{ code?: string | null }>>) =>
    (await firstValueFrom(page)).data.map(({ code }) => code);

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: TranslateService, useValue: { translate: (key: string) => key } },
      ],
    });
    service = TestBed.inject(FilterDataService);
  });

  // With "es", the format decides: the code alone finds ES, while code and label also find EE
  // through Estonie. Without a format both texts are searched, and without a sort order the label
  // decides.
  it.each([
    ['', Libelle, TypeTri.Libelle, ['DE', 'ES', 'EE', 'US']],
    ['', Libelle, TypeTri.Code, ['DE', 'EE', 'ES', 'US']],
    ['etats', Libelle, TypeTri.Libelle, ['US']],
    ['ÉT', Libelle, TypeTri.Libelle, ['US']],
    ['es', Code, TypeTri.Libelle, ['ES']],
    ['es', CodeEtLibelle, TypeTri.Libelle, ['ES', 'EE']],
    ['es', undefined, undefined, ['ES', 'EE']],
  ])('finds countries by %j', async (term, paysFormat, paysTris, expected) => {
    settings({ paysFormat }, { paysTris });
    expect(await codes(service.filterAndTriPays(term, COUNTRIES))).toEqual(expected);
  });

  it('minds accents among natures, and never the case', () => {
    settings({ natureFormat: Libelle });
    const natures = [item('H', 'Hôtel'), item('T', 'Train')];
    // Natures are searched without fold(), unlike countries, so "hotel" is not contained in
    // "hôtel".
    expect(service.filterNaturesLocal('hotel', natures)).toEqual([]);
    expect(service.filterNaturesLocal('HÔT', natures)).toEqual([natures[0]]);
  });

  it('sorts the currencies by code or by label, and offers the favourites', async () => {
    const devise = (code: string, libelle: string, isFavorite = false) => ({
      id: 1,
      code,
      libelle,
      nbDecimales: 2,
      isFavorite,
    });
    // The label "dollar" is in lower case on purpose for the order: compared by character codes it
    // would come after Euro and Franc, but localeCompare puts it first.
    TestBed.inject(ContextService).set({
      devises: [devise('USD', 'dollar'), devise('CHF', 'Franc', true), devise('EUR', 'Euro')],
    });
    settings({ deviseFormat: Code }, { deviseTris: TypeTri.Code });
    expect(await codes(service.filterDevises(''))).toEqual(['CHF', 'EUR', 'USD']);
    settings({ deviseFormat: Code }, { deviseTris: TypeTri.Libelle });
    expect(await codes(service.filterDevises(''))).toEqual(['USD', 'EUR', 'CHF']);
    expect(await codes(service.favorisDevise())).toEqual(['CHF']);
  });

  it('keeps the entry for notes without a file on top, and searches the others', async () => {
    settings({ dossierFormat: Code }, { dossierTris: TypeTri.Code });
    // The list and its first entry are frozen, so sorting in place or renaming that entry directly
    // would throw.
    const dossiers = Object.freeze([
      Object.freeze(item('', '', 0)),
      item('P2', 'Borealis', 6),
      item('P1', 'Atlas', 5),
    ]) as CodeLibelle[];
    // The nameless entry stays first whatever the term, and only P2 and P1 are searched and
    // sorted.
    expect(await codes(service.filterDossierControle('', dossiers))).toEqual(['sansDossier', 'P1', 'P2']);
    expect(await codes(service.filterDossierControle('p2', dossiers))).toEqual(['sansDossier', 'P2']);
    // Without the nameless entry the list begins with P2, whose id is 6, so nothing is put on top
    // and an unknown term finds nothing.
    expect(await codes(service.filterDossierControle('zzz', dossiers.slice(1)))).toEqual([]);
  });

  it('reports the size of the whole list for the values of a field', async () => {
    const valeurs = [
      { value: 'b', libelleBase: 'Fair' },
      { value: 'a', libelleBase: 'fairy' },
      { value: 'c', libelleBase: null },
    ];
    const { data, pagination } = await firstValueFrom(service.filterAndTriZu('FAIR', valeurs));
    expect(data.map(({ value }) => value)).toEqual(['a', 'b']);
    // Two values are found, yet both counts give the three of the list that was searched.
    expect(pagination).toEqual({ numPage: 1, nombreLignes: 3, nbRecordsTotal: 3 });
  });

  it('asks for the possible values of a field without the session', () => {
    // The request leaves only on subscription, so without this expectOne() would find none.
    service.getListeValeursPossibleByNumZu(3).subscribe();
    const call = TestBed.inject(HttpTestingController).expectOne(({ url }) => url.endsWith('possible/3'));
    expect(call.request.withCredentials).toBe(false);
  });

  it('gives the filters of the history their names', async () => {
    settings({ serviceFormat: Code, dossierFormat: Libelle });
    // firstValueFrom() subscribes at once, so the request is waiting for flush(). Awaiting the
    // promise here would never end.
    const answer = firstValueFrom(service.filterHistoriqueNotesControle());
    const personne = { id: 1, nom: 'Martin', prenom: 'Alice', matricule: '10001' };
    const of = (each: object) => [each];
    TestBed.inject(HttpTestingController)
      .expectOne(({ url }) => url.endsWith('/controleesBy/filters'))
      .flush({
        typesNote: of(item('STD', 'Standard')),
        etablissements: of({ ...item('PAR', 'Paris'), codeSoc: 'LUM' }),
        societes: of(item('LUM', 'Lumen')),
        services: of(item('IT', 'Computers')),
        personnes: of(personne),
        dossiers: of(item('P1', 'Atlas')),
      });
    // Reduces each list to the fullName of its first item. The promise can be awaited again below
    // without a second request.
    const names = Object.entries(await answer).map(([key, [first]]) => [key, (first as { fullName: string }).fullName]);
    expect(Object.fromEntries(names)).toEqual({
      typesNote: 'STD - Standard',
      etablissements: 'PAR - Paris (LUM)',
      societes: 'Lumen (LUM)',
      services: 'IT',
      personnes: 'Martin Alice (10001)',
      dossiers: 'Atlas',
    });
    // People carry the name in libelle as well as in fullName.
    expect((await answer).personnes[0]?.libelle).toBe('Martin Alice (10001)');
  });
});
