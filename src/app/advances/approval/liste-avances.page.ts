import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { Loaded } from '@app/core/http/loaded';
import { ActionService } from '@app/core/overlays/action.service';
import { type ModalResult, ModalService } from '@app/core/overlays/modal.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { SortState } from '@app/core/sort-state';
import { TranslateService } from '@app/core/texts/translate.service';
import { type Avance, OriginDetailAvance } from '@app/domain/advances/advances.records';
import { SocietesService } from '@app/domain/approval/societes.service';
import { FilterButtonComponent } from '@app/ui-kit/lists/filter-button.component';
import { growingList } from '@app/ui-kit/lists/growing-list';
import { HistoryButtonComponent } from '@app/ui-kit/lists/history-button.component';
import { NothingToDoComponent } from '@app/ui-kit/lists/nothing-to-do.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { NavBarComponent } from '@app/ui-kit/navigation/nav-bar/nav-bar.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { AvanceDecisionService } from '../avance-decision.service';
import { ExpenseControleAvancesService } from '../expense-controle-avances.service';
import { sortAvances } from '../sort-avances';
import { AvanceAControlerRowComponent } from './avance-a-controler-row.component';
import { AvanceSortHeaderComponent } from './avance-sort-header.component';
import { FiltresAvancesComponent, type FiltresAvances } from './filtres-avances.component';

/** The requests that wait for the approver, all at once. A swipe decides without opening. */
@Component({
  selector: 'app-liste-avances',
  templateUrl: './liste-avances.page.html',
  styles: `
    ion-skeleton-text {
      width: auto;
      height: 96px;
      margin: var(--space-3) var(--space-4) 0;
      border-radius: var(--radius-l);
    }
  `,
  imports: [
    AvanceAControlerRowComponent,
    AvanceSortHeaderComponent,
    BandeauTravaillerPourComponent,
    FilterButtonComponent,
    HistoryButtonComponent,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonSkeletonText,
    IonTitle,
    IonToolbar,
    LoadFailedComponent,
    NavBarComponent,
    NothingToDoComponent,
    TranslatePipe,
  ],
})
export class ListeAvancesPage {
  private readonly actions = inject(ActionService);
  private readonly controle = inject(ExpenseControleAvancesService);
  private readonly decisions = inject(AvanceDecisionService);
  private readonly modals = inject(ModalService);
  private readonly nav = inject(NavController);
  private readonly societes = inject(SocietesService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  private readonly content = viewChild.required(IonContent);

  protected readonly avances = new Loaded<Avance[]>();
  protected readonly sort = signal<SortState>({ active: 'date', direction: 'desc' });
  private readonly filtres = signal<FiltresAvances>({ societes: [] });
  private readonly chosen = computed(() =>
    this.filtres()
      .societes.filter(({ selected }) => selected)
      .map(({ id }) => id),
  );
  /** However many companies: it is one filter. */
  protected readonly nbFilters = computed(() => (this.chosen().length ? 1 : 0));
  private readonly avancesFiltre = computed(() => {
    const chosen = this.chosen();
    const avances = this.avances.value() ?? [];
    const filtered = chosen.length ? avances.filter(({ societe }) => societe && chosen.includes(societe.id)) : avances;
    return sortAvances(filtered, this.sort());
  });
  protected readonly shown = growingList(this.avancesFiltre);

  ionViewWillEnter(): void {
    this.loadAvances();
  }

  protected loadAvances(): void {
    void this.avances.load(this.controle.getAvances());
  }

  protected async onOpenAvance({ id }: Avance): Promise<void> {
    await this.nav.navigateForward(`/expense-common/details-avance/${id}/${OriginDetailAvance.AvanceAuControle}`);
  }

  protected async onOpenHistorique(): Promise<void> {
    await this.nav.navigateForward('/expense-controle/liste-historique-avances');
  }

  protected async onValider({ id }: Avance): Promise<void> {
    if (!(await this.decisions.approve(id))) return;
    this.loadAvances();
    this.toast.success(this.translate.translate('laDemandeAvanceAEteValidee'));
  }

  protected async onRefuser({ id, personne }: Avance): Promise<void> {
    if (!(await this.decisions.refuse(id, personne))) return;
    this.loadAvances();
    this.toast.success(this.translate.translate('laDemandeAvanceAEteRefusee'));
    await this.content().scrollToTop();
  }

  protected async presentFiltres(): Promise<void> {
    if (!this.filtres().societes.length) {
      const societes = await this.actions.run(() => this.societes.offered());
      if (!societes) return;
      this.filtres.set({ societes });
    }
    const { data, role }: ModalResult<FiltresAvances> = await this.modals.show(FiltresAvancesComponent, {
      filtres: this.filtres(),
    });
    if (role === 'select' && data) this.filtres.set(data);
  }
}
