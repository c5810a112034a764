/*
 * Lists the trips that wait for a decision, page by page, and lets the approver sort, filter,
 * open, approve or refuse them. Each entry reads the stored choices and puts them into the list's
 * signals before the list is entered. A new sort is stored and applied at once, while filters are
 * read back from storage after the modal closes. The answer to a decision tells whether its row
 * goes away, the list starts again or nothing changes.
 */
import { Component, computed, inject, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { ModalService } from '@app/core/overlays/modal.service';
import type { SortState } from '@app/core/sort-state';
import { ListReturnService } from '@app/domain/approval/list-return.service';
import { ReturningList } from '@app/domain/approval/returning-list';
import type { VoyageAControler } from '@app/domain/travel/controle.records';
import { type FiltresVoyagesControle, countOf, requestOf } from '@app/domain/travel/filtres-voyages';
import { Tcvs } from '@app/domain/travel/tcvs.service';
import type { StatusMessages } from '@app/domain/travel/workflow.records';
import { FilterButtonComponent } from '@app/ui-kit/lists/filter-button.component';
import { NothingToDoComponent } from '@app/ui-kit/lists/nothing-to-do.component';
import { PagedListComponent } from '@app/ui-kit/lists/paged-list.component';
import { ReturnedRowDirective } from '@app/ui-kit/lists/returned-row.directive';
import { SortBarComponent, type SortColumn } from '@app/ui-kit/lists/sort-bar.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { NavBarComponent } from '@app/ui-kit/navigation/nav-bar/nav-bar.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { ValidationService } from '../validation.service';
import { FilterControleVoyagesComponent } from './filter-controle-voyages.component';
import { ListChoicesService } from './list-choices.service';
import { VoyageControleRowComponent } from './voyage-controle-row.component';

const COLUMNS: readonly SortColumn[] = [
  // The nearest deadline comes first.
  { id: 'dateLimiteApprobation', label: 'dateLimiteDApprobationCtrlVoyage', kept: 'desc' },
  { id: 'voyageur', label: 'voyageur' },
  { id: 'dateDebut', label: 'debutDuVoyage' },
  { id: 'numero', label: 'numeroLibelle' },
];
/**
 * Serves twice: as the sort that the list is built with, and as the usual sort that is stored when
 * none was kept.
 */
const BY_DEADLINE: SortState = { active: 'dateLimiteApprobation', direction: 'desc' };

/** The trips that wait for the approver. A swipe decides without opening. */
@Component({
  selector: 'app-liste-voyages',
  templateUrl: './liste-voyages-controle.page.html',
  imports: [
    BandeauTravaillerPourComponent,
    FilterButtonComponent,
    IonContent,
    IonFooter,
    IonHeader,
    IonTitle,
    IonToolbar,
    NavBarComponent,
    NothingToDoComponent,
    PagedListComponent,
    ReturnedRowDirective,
    SortBarComponent,
    TranslatePipe,
    VoyageControleRowComponent,
  ],
})
export class ListeVoyagesControlePage {
  private readonly choices = inject(ListChoicesService);
  /**
   * The page and its list share this one object, so clearing it on entry reaches the list too.
   */
  private readonly memory = inject(ListReturnService).voyagesAControler;
  private readonly modals = inject(ModalService);
  private readonly nav = inject(NavController);
  private readonly tcvs = inject(Tcvs);
  private readonly validation = inject(ValidationService);

  private readonly content = viewChild.required(IonContent);

  protected readonly COLUMNS = COLUMNS;
  /**
   * The list starts with BY_DEADLINE and no filters. Both are only placeholders until
   * ionViewWillEnter has read the stored choices.
   */
  protected readonly list = new ReturningList<VoyageAControler, FiltresVoyagesControle | null>({
    idOf: ({ id }) => id,
    load: (page, sort, filtres) => this.tcvs.voyages(page, requestOf(sort, filtres)),
    sort: BY_DEADLINE,
    filtres: null,
    memory: this.memory,
    // Wrapped in a function because a required view query throws when it is read before the view
    // exists, and this object is built with the class.
    scrollToTop: () => this.content().scrollToTop(),
  });
  protected readonly nbFilters = computed(() => countOf(this.list.filtres()));

  /**
   * Ionic calls this each time the page comes to the front, so also on the way back from a trip,
   * when the component may still be the same one.
   */
  async ionViewWillEnter(): Promise<void> {
    const sort = await this.choices.sort(BY_DEADLINE);
    // This object is parsed anew on each entry and is never the one the list holds, hence the
    // comparison by JSON text. With nothing stored and none set, both sides read "null" and the
    // memory stays.
    const filtres = await this.choices.filtres();
    // Other filters were chosen without being applied: now they are.
    if (JSON.stringify(filtres) !== JSON.stringify(this.list.filtres())) this.memory.clear();
    // Both signals have to be set before enter(), or the list would start from the choices of the
    // last visit.
    this.list.sort.set(sort);
    this.list.filtres.set(filtres);
    await this.list.enter();
  }

  protected async onTri(sort: SortState): Promise<void> {
    // Storing and sorting start together, so the list does not wait for the storage.
    await Promise.all([this.choices.keepSort(sort), this.list.onSort(sort)]);
  }

  protected async presentFiltres(): Promise<void> {
    const { role } = await this.modals.show(FilterControleVoyagesComponent);
    // Only the role is taken from the modal; the filters come from storage. Any other role leaves
    // the list as it is.
    if (role === 'select') await this.list.filter(await this.choices.filtres());
  }

  protected async onSelectVoyage(voyage: VoyageAControler): Promise<void> {
    // The list is told which trip is being left for before the navigation starts.
    this.list.leave(voyage);
    // These two travel as navigation state and stay out of the address, which holds only the id of
    // the trip.
    const data = { nbVoyageurs: voyage.nbVoyageurs, idVoyageur: voyage.voyageur.id };
    await this.nav.navigateForward(`/travel-controle/details-voyage/${voyage.id}`, { state: { data } });
  }

  protected async onValider(voyage: VoyageAControler): Promise<void> {
    this.conclude(voyage, await this.validation.valider(voyage.id, voyage.numero, voyage.voyageur.id));
  }

  protected async onRefuser(voyage: VoyageAControler): Promise<void> {
    this.conclude(voyage, await this.validation.refuser(voyage.id, voyage.numero, voyage.voyageur.id));
  }

  /** A trip that could not be decided shows what has become of it, or is gone. */
  private conclude(voyage: VoyageAControler, answer?: StatusMessages): void {
    // Status 0 removes the row without loading anything. A positive status, such as 3, loads the
    // list from its first page. No answer, as when the approver turned back, changes nothing.
    if (answer?.status === 0) void this.list.rows.delete(voyage);
    else if (answer && answer.status > 0) void this.list.first();
  }
}
