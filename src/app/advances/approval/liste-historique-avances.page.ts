import { Component, inject, viewChild } from '@angular/core';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { NavController } from '@ionic/angular/nav-controller';
import { type Avance, OriginDetailAvance } from '@app/domain/advances/advances.records';
import { ListReturnService } from '@app/domain/approval/list-return.service';
import { ReturningList } from '@app/domain/approval/returning-list';
import { NothingToDoComponent } from '@app/ui-kit/lists/nothing-to-do.component';
import { PagedListComponent } from '@app/ui-kit/lists/paged-list.component';
import { ReturnedRowDirective } from '@app/ui-kit/lists/returned-row.directive';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { AvanceControleeRowComponent } from './avance-controlee-row.component';
import { AvanceSortHeaderComponent } from './avance-sort-header.component';
import { ExpenseControleHistoriqueAvancesService } from './expense-controle-historique-avances.service';

/** The advances that the approver has decided on. */
@Component({
  selector: 'app-liste-historique-avances',
  templateUrl: './liste-historique-avances.page.html',
  imports: [
    AvanceControleeRowComponent,
    AvanceSortHeaderComponent,
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    IonContent,
    IonHeader,
    IonRefresher,
    IonRefresherContent,
    NothingToDoComponent,
    PagedListComponent,
    ReturnedRowDirective,
    TranslatePipe,
  ],
})
export class ListeHistoriqueAvancesPage {
  private readonly historique = inject(ExpenseControleHistoriqueAvancesService);
  private readonly nav = inject(NavController);

  private readonly content = viewChild.required(IonContent);

  protected readonly list = new ReturningList<Avance>({
    idOf: ({ id }) => id,
    load: (page, sort) => this.historique.getDernieresAvancesControlees(page, sort),
    sort: { active: 'date', direction: 'desc' },
    filtres: null,
    memory: inject(ListReturnService).historiqueAvances,
    scrollToTop: () => this.content().scrollToTop(),
  });

  ionViewWillEnter(): void {
    void this.list.enter();
  }

  protected async refresh({ target }: RefresherCustomEvent): Promise<void> {
    await this.list.first();
    await target.complete();
  }

  protected async onOpenAvance(avance: Avance): Promise<void> {
    this.list.leave(avance);
    const { AvanceHistorique } = OriginDetailAvance;
    await this.nav.navigateForward(`/expense-common/details-avance/${avance.id}/${AvanceHistorique}`);
  }

  protected async onBack(): Promise<void> {
    await this.nav.navigateBack('/expense-controle/liste-avances');
  }
}
