/*
 * Supplies pickers with rows in one common shape, a page of data with its pagination. One group of
 * methods posts a term and a page number to the back-end, mostly through search(). The other works
 * on a list that the caller or the context already holds: it filters with containing() or
 * matching(), may sort, and wraps the result with onePage(), so both kinds can be used alike. The
 * user's display formats decide which texts are searched, and his sort settings the order. Both
 * are read from the context at each call, so nothing is cached here.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, map, of } from 'rxjs';
import { ContextService } from '@app/core/context/context.service';
import {
  type FormatSettings,
  type TrisSettings,
  FormatPersonne,
  TypeFormatCodeLibelle,
  TypeTri,
} from '@app/core/session/user';
import { FormatService } from '@app/domain/format/format.service';
import { ApiService } from '@app/core/http/api.service';
import type { FilterRequest, PagedResult } from '@app/core/http/envelopes';
import { url } from '@app/core/http/url';
import { type None, whole } from '@app/core/http/whole';
import type { CodeLibelle, Devise, Personne } from '@app/core/records';
import { fold } from '@app/core/texts/fold';
import { TranslateService } from '@app/core/texts/translate.service';
import type { ZonePerdiem } from '@app/domain/per-diem/per-diem.records';
import { containing, matching, onePage, sorted } from './local-filters';
import type {
  Adresse,
  AdressesUtilisateur,
  FiltresControle,
  FiltresHistoriqueControle,
  Lieu,
  Nature,
  TrajetType,
  ValeurZu,
  Vehicule,
  Ville,
  VoyageNote,
} from './reference.records';

type Page<T> = Observable<PagedResult<T>>;

/**
 * Rows asked for per page. devises() and modeReglementAvance() also report it as the page size,
 * although they hand out the whole list at once.
 */
const PAGE = 20;
/** Countries and places come whole, and are then searched on the phone. */
const ALL = 600;
/**
 * One object serves every call of filterNotesControle(), so its lists must not be changed.
 */
const FILTRES: None<FiltresControle> = { typesNote: [], services: [], personnes: [], dossiers: [] };

/** The lists behind the pickers: searched by the back-end, or on the phone in a list that is already there. */
@Injectable({ providedIn: 'root' })
export class FilterDataService {
  private readonly api = inject(ApiService);
  private readonly context = inject(ContextService);
  private readonly format = inject(FormatService);
  private readonly translate = inject(TranslateService);

  /**
   * Without a user or his settings this is an empty object. Each format is then undefined, and
   * matching() searches label and code.
   */
  private get formats(): Partial<FormatSettings> {
    return this.context.getUser()?.formatSettings ?? {};
  }

  /**
   * Falls back in the same way. An undefined order makes sorted() go by label.
   */
  private get tris(): Partial<TrisSettings> {
    return this.context.getUser()?.trisSettings ?? {};
  }

  filterNatures(term: string, idNote: number, numPage: number, dateCloture?: string | null): Page<Nature> {
    return this.search(url`expense/frais/natures/${idNote}`, { term, numPage, nombreLignes: PAGE, dateCloture });
  }

  /**
   * The term is trimmed here, while search() sends it as it was typed. The answer is an object
   * with all its natures and has no pagination.
   */
  filterNature(term: string, idNote: number, filterByOCRCode: string | null = null): Observable<{ natures: Nature[] }> {
    return this.api
      .post(url`expense/nature/filter/${idNote}`, { term: term.trim(), filterByOCRCode })
      .pipe(whole({ natures: [] }));
  }

  filterTypesNote(): Observable<CodeLibelle[]> {
    return this.api.get('expense-saisie-notes/types-note').pipe(whole([]));
  }

  filterNotesControle(): Observable<FiltresControle> {
    return this.api.get('expense-controle-notes/filters').pipe(whole(FILTRES));
  }

  /**
   * The answer does not pass through whole(), as named() itself turns a null list into an empty
   * one. It does need the answer to be an object.
   */
  filterHistoriqueNotesControle(): Observable<FiltresHistoriqueControle> {
    return this.api
      .get<FiltresHistoriqueControle>('expense-controle-notes/controleesBy/filters')
      .pipe(map((filtres) => this.named(filtres)));
  }

  getVehicules(date: string | null, typeVehicule: number): Observable<Vehicule[]> {
    return this.api.post('common/vehicule/filterensaisiefrais', { date, typeVehicule }).pipe(whole([]));
  }

  /**
   * Posts to the same path as getVehicules(), but with a term and a page, and reads the answer as
   * a page and not as a bare array. Flags that the caller leaves out are sent as false.
   */
  getVehiculesPagination(
    term: string,
    numPage: number,
    typeVehicule: number,
    date: string | null,
    escapePersitExpense = false,
    ignoreDate = false,
  ): Page<Vehicule> {
    return this.search('common/vehicule/filterensaisiefrais', {
      date,
      ignoreDate,
      escapePersitExpense,
      nombreLignes: PAGE,
      numPage,
      term,
      typeVehicule,
    });
  }

  /**
   * Asks for up to 600 rows, which filterAndTriPays() can then search and sort without another
   * request.
   */
  filterPays(term: string, date: string | null, numPage: number): Page<CodeLibelle> {
    return this.search('common/pays/filter', { term, date, numPage, nombreLignes: ALL });
  }

  filterLieu(
    term: string,
    date: string | null,
    numPage: number,
    idNote: number,
    idPays = 0,
  ): Observable<CodeLibelle[]> {
    // The answer is a bare array, not a page. Without a country the path still ends in a number:
    // note 7 gives common/lieu/filter/7/0.
    const request: FilterRequest = { term, date, numPage, nombreLignes: ALL };
    return this.api.post(url`common/lieu/filter/${idNote}/${idPays}`, request).pipe(whole([]));
  }

  /**
   * The page number is accepted but not used: each call asks for page 1 with up to 600 rows.
   */
  filterDestinationPerdiem(term: string, _page?: number): Page<ZonePerdiem> {
    return this.search('perdiem/zones/DE', { numPage: 1, term, nombreLignes: ALL });
  }

  /**
   * Goes on from a zone instead of a page: only lastZone tells the back-end where the caller
   * stands, and the page number is not sent.
   */
  filterDestinationPerdiemPol(term: string, _page?: number, lastZone = ''): Page<ZonePerdiem> {
    return this.search('perdiem/zones/POL', { term, lastZone });
  }

  filterDestinationPerdiemAT(term: string, _page?: number, lastZone = ''): Page<ZonePerdiem> {
    return this.search('perdiem/zones/AT', { term, lastZone });
  }

  filterService(term: string, numPage: number): Page<CodeLibelle> {
    return this.search('expense-saisie-notes/services', this.serviceRequest(term, numPage));
  }

  filterAllService(term: string, numPage: number): Page<CodeLibelle> {
    return this.search('expense-saisie-notes/services/filterAll', this.serviceRequest(term, numPage));
  }

  filterTypeNote(term: string, numPage: number): Page<CodeLibelle> {
    return this.search('common/typenote/valeurs/filterAll', {
      numPage,
      term,
      nombreLignes: PAGE,
      typeTri: this.tris.serviceTris,
      searchFields: this.formats.typeNoteFormat,
    });
  }

  filterTrajetsType(term: string, numPage: number): Page<TrajetType> {
    return this.search('expense/saisie-frais/trajetType/filter', { numPage, term, nombreLignes: PAGE });
  }

  filterVoyages(term: string, numPage: number): Page<VoyageNote> {
    return this.search('expense-saisie-notes/voyages', { numPage, term, nombreLignes: 100 });
  }

  filterDossier1(term: string, numPage: number): Page<CodeLibelle> {
    return this.search('common-dossier-1/filter', { numPage, term, nombreLignes: PAGE, ...this.dossierOrder() });
  }

  /**
   * A second-level file is looked for under its parent. The page is fixed at 1 and goes under the
   * name pageNumber, unlike in filterDossier1().
   */
  filterDossier2(term: string, parentId: number): Page<CodeLibelle> {
    return this.search('common-dossier-2/filter', { pageNumber: 1, term, parentId, ...this.dossierOrder() });
  }

  filterDossier3(term: string, parentId: number): Page<CodeLibelle> {
    return this.search('common-dossier-3/filter', { pageNumber: 1, term, parentId, ...this.dossierOrder() });
  }

  filterLangue(): Observable<CodeLibelle[]> {
    return this.api.post('common/langue/filter', { term: '', numPage: 1, nombreLignes: 100 }).pipe(whole([]));
  }

  getListeValeursPossibleByNumZu(numeroZu: number): Observable<ValeurZu[]> {
    // With session set to false the request goes out without credentials, unlike the other calls
    // here.
    return this.api
      .get(url`common/zuvalcontrole/getlistevaleurspossible/${numeroZu}`, { session: false })
      .pipe(whole([]));
  }

  filterZu(term: string, numPage: number, numeroZu: number): Page<ValeurZu> {
    return this.search('expense/zu/getlistevaleurspaginer', { numPage, numeroZu, term });
  }

  zu(numeroZu: number): Observable<ValeurZu[]> {
    return this.api.get(url`expense/zu/valeurs/${numeroZu}`).pipe(whole([]));
  }

  getUserAdresses(): Observable<AdressesUtilisateur> {
    return this.api.get('users/fav-adresses').pipe(whole({ favorites: [], last10From: [], last10To: [] }));
  }

  /**
   * The back-end sends a bare array, which becomes a single page: three places give nombreLignes 3
   * and nbRecordsTotal 3. whole() has to come before map(), since onePage() reads the length of
   * the list.
   */
  getPlaces(chaine: string): Page<Lieu> {
    return this.api.post('common/gmaps/places/filter', { chaine }).pipe(
      whole<Lieu[]>([]),
      map((places) => onePage(places)),
    );
  }

  getPlaceDetailAsAdresse(id: string): Observable<Adresse> {
    return this.api.get(url`common/gmaps/places/${id}`);
  }

  getLocalisation(chaine: string): Observable<Adresse> {
    return this.api.post('common/gmaps/places/getLocalisation', { chaine });
  }

  getDelegationRemplacant(term: string, numPage: number): Page<Personne> {
    return this.search('common/profil/filterdeleguespossibles', { numPage, term });
  }

  filterVille(term: string, _page?: number): Page<Ville> {
    return this.search('common/ville/filter', { numPage: 1, term });
  }

  filterPersonneVehicule(term: string, numPage: number): Page<Personne> {
    return this.search('common/personnes/filter/active', { numPage, term, nombreLignes: PAGE });
  }

  filterPersonne(term: string, numPage: number): Page<Personne> {
    return this.search('common/personnes/getAllPersonnes', { term, numPage, nombreLignes: PAGE });
  }

  filterSociete(term: string, numPage: number): Page<CodeLibelle> {
    return this.search('common/societes/filterAll', { term, numPage, nombreLignes: PAGE });
  }

  filterEtablissement(term: string, numPage: number): Page<CodeLibelle> {
    return this.search('common/etablissements/filterAll', { term, numPage, nombreLignes: PAGE });
  }

  /**
   * The currencies come from the context, so no request is made, and as long as they are not there
   * the page is empty.
   */
  filterDevises(term: string): Page<Devise> {
    return this.devises(matching(this.context.state.devises ?? [], term, this.formats.deviseFormat));
  }

  favorisDevise(): Page<Devise> {
    return this.devises((this.context.state.devises ?? []).filter((devise) => devise.isFavorite));
  }

  /**
   * Returns a plain array in the order given. No fold() is passed, so accents count: "hotel" does
   * not find "Hôtel".
   */
  filterNaturesLocal(term: string, natures: Nature[]): Nature[] {
    return matching(natures, term, this.formats.natureFormat);
  }

  filterAndTriPays(term: string, pays: CodeLibelle[]): Page<CodeLibelle> {
    // fold() must go to the search and to the sort alike. With it "etats" finds "États-Unis", and
    // the key for sorting starts with a plain letter; a raw É would come after Z.
    const found = matching(pays, term, this.formats.paysFormat, fold);
    return of(onePage(sorted(found, this.tris.paysTris, fold)));
  }

  favorisPays(pays: CodeLibelle[]): Page<CodeLibelle> {
    return this.filterAndTriPays(
      '',
      pays.filter((each) => each.isFavorite),
    );
  }

  filterAndTriLieu(term: string, lieux: CodeLibelle[]): Page<CodeLibelle> {
    // Places are compared with their accents, in the search and in the order, unlike countries.
    return of(onePage(sorted(matching(lieux, term, this.formats.lieuFormat), this.tris.lieuTris)));
  }

  filterServiceControle(term: string, services: CodeLibelle[]): Page<CodeLibelle> {
    // Not sorted: the rows found keep the order of the list they came from.
    return of(onePage(matching(services, term, this.formats.serviceFormat)));
  }

  filterTypeNoteControle(term: string, typesNote: CodeLibelle[]): Page<CodeLibelle> {
    return of(onePage(matching(typesNote, term, this.formats.typeNoteFormat)));
  }

  filterDossierControle(term: string, dossiers: CodeLibelle[]): Page<CodeLibelle> {
    // The entry for notes without a file is recognised only in first place, by id 0 together with
    // a null codeSoc. It is copied before it gets its name, so the caller's list stays as it was.
    const sansDossier = this.translate.translate('sansDossier');
    // The back-end sends the notes without a file as a file without a name, the first.
    const none = dossiers
      .slice(0, 1)
      .filter(({ id, codeSoc }) => id === 0 && codeSoc === null)
      .map((each) => ({ ...each, code: sansDossier, libelle: sansDossier }));
    // none holds one entry or is empty, so its length is exactly what must be skipped. A list that
    // starts with a real file is searched from its first row.
    const found = matching(dossiers.slice(none.length), term, this.formats.dossierFormat);
    // Put in front after the sort, so that neither the term nor the order can move it. From the
    // nameless entry, P2 and P1, the term "p2" gives the nameless entry and P2.
    return of(onePage([...none, ...sorted(found, this.tris.dossierTris)]));
  }

  filterPersonneControle(term: string, personnes: Personne[]): Page<Personne> {
    // Each name is compared by itself, so "martin" finds Alice Martin but "martin alice" does not.
    return of(onePage(containing(personnes, term, ({ nom, prenom }) => [nom, prenom])));
  }

  filterAndTriDelegationRemplacant(term: string, remplacants: Personne[]): Page<Personne> {
    return of(onePage(containing(remplacants, term, ({ nom, prenom, code }) => [nom, prenom, code])));
  }

  itemLibelleFilter<T extends Pick<CodeLibelle, 'libelle'>>(term: string, items: T[]): Page<T> {
    return of(onePage(containing(items, term, ({ libelle }) => [libelle])));
  }

  itemCodeLibelleFilter<T extends Pick<CodeLibelle, 'code' | 'libelle'>>(term: string, items: T[]): Page<T> {
    return of(onePage(containing(items, term, ({ code, libelle }) => [code, libelle])));
  }

  filterAndTriZu(term: string, valeurs: ValeurZu[]): Page<ValeurZu> {
    const found = containing(valeurs, term, ({ value, libelleBase }) => [value, libelleBase]);
    // Sorting in place is harmless to the caller, as containing() returns a new array. A null
    // value is compared as an empty text.
    const inOrder = found.sort((a, b) => (a.value ?? '').localeCompare(b.value ?? ''));
    // Both counts are those of the searched list, not of the rows found: two hits among three
    // values give two rows and twice the number 3.
    return of(onePage(inOrder, valeurs.length, valeurs.length));
  }

  modeReglementAvance<T>(modes: T[]): Page<T> {
    // Only the page size is fixed: three modes are reported as nombreLignes 20 and nbRecordsTotal
    // 3.
    return of(onePage(modes, PAGE));
  }

  /**
   * The path is sent as given, so a caller with an id in it builds it with the url tag first.
   */
  private search<T>(path: string, request: FilterRequest): Page<T> {
    return this.api.post(path, request).pipe(whole({ data: [] }));
  }

  private serviceRequest(term: string, numPage: number): FilterRequest {
    const { serviceTris: typeTri } = this.tris;
    return { numPage, term, nombreLignes: PAGE, typeTri, searchFields: this.formats.serviceFormat };
  }

  /**
   * Lets the back-end sort and search files by the same settings that filterDossierControle()
   * applies to a local list.
   */
  private dossierOrder(): FilterRequest {
    return { typeTri: this.tris.dossierTris, searchFields: this.formats.dossierFormat };
  }

  private devises(devises: Devise[]): Page<Devise> {
    // Any setting other than Code, even none, means by label.
    const byLabel = this.tris.deviseTris !== TypeTri.Code;
    // Labels are compared with localeCompare, so that "dollar" comes before "Euro". sorted()
    // compares character codes, which would put lower case last; it serves here for the codes. The
    // list is copied because sort() works in place.
    const inOrder = byLabel
      ? [...devises].sort((a, b) => a.libelle.localeCompare(b.libelle))
      : sorted(devises, TypeTri.Code);
    return of(onePage(inOrder, PAGE));
  }

  private named(filtres: FiltresHistoriqueControle): FiltresHistoriqueControle {
    // Copies each item and adds its fullName, so the answer's own objects are not changed. A null
    // list becomes an empty one.
    const name = <T extends CodeLibelle | Personne>(items: T[] | null, text: (item: T) => string) =>
      (items ?? []).map((item) => ({ ...item, fullName: text(item) }));
    // Note types are always shown with code and label, and people with surname, first name and
    // number. The other lists leave the form to their formatter. People also get the name as
    // libelle, the field that itemLibelleFilter() searches.
    return {
      typesNote: name(filtres.typesNote, (type) =>
        this.format.formatCodeLibelle(type, TypeFormatCodeLibelle.CodeEtLibelle),
      ),
      etablissements: name(filtres.etablissements, (each) => this.format.formatAuditCodeLibelleCodeSoc(each)),
      societes: name(filtres.societes, (societe) => this.format.formatSociete(societe)),
      services: name(filtres.services, (service) => this.format.formatService(service)),
      personnes: name(filtres.personnes, (personne) =>
        this.format.formatPersonne(personne, FormatPersonne.NomPrenomMatricule),
      ).map((personne) => ({ ...personne, libelle: personne.fullName })),
      dossiers: name(filtres.dossiers, (dossier) => this.format.formatDossier(dossier)),
    };
  }
}
