/*
 * Lists the user's own advance requests, one group at a time, and leads to a new request or to the
 * details of one. The open group drives everything: show sets it and asks the back end for its
 * states, then rows filters the answer with the group's own test, and growingList takes those rows
 * for display. Entering the view closes whatever was open.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import type { PagedResult } from '@app/core/http/envelopes';
import { Loaded } from '@app/core/http/loaded';
import { type Avance, OriginDetailAvance } from '@app/domain/advances/advances.records';
import { growingList } from '@app/ui-kit/lists/growing-list';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { NavBarComponent } from '@app/ui-kit/navigation/nav-bar/nav-bar.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { EmptyStateComponent } from '@app/ui-kit/widgets/empty-state.component';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { AvancesService } from '../avances.service';
import { TOUTES } from '../toutes-avances';
import { AvanceDemandeeRowComponent } from './avance-demandee-row.component';
import { GROUPES, type Groupe } from './groupes';

/** What the user asked for, in groups of which one is open at a time. */
@Component({
  selector: 'app-mes-demandes-avances',
  templateUrl: './mes-demandes-avances.page.html',
  styleUrl: './mes-demandes-avances.page.scss',
  imports: [
    AvanceDemandeeRowComponent,
    BandeauTravaillerPourComponent,
    EmptyStateComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonSkeletonText,
    IonTitle,
    IonToolbar,
    LoadFailedComponent,
    NavBarComponent,
    TranslatePipe,
  ],
})
export class MesDemandesAvancesPage {
  private readonly avances = inject(AvancesService);
  private readonly nav = inject(NavController);

  /**
   * A template can read members of its class but no module constants, hence this copy of the
   * reference.
   */
  protected readonly GROUPES = GROUPES;
  protected readonly open = signal<Groupe | null>(null);
  protected readonly answer = new Loaded<PagedResult<Avance>>();
  /**
   * The back end selects by state, and Validee belongs to two groups, so the rest is sorted out
   * here. A validated advance with 0 left comes with the answer for 'avancesDispo' too, and is
   * dropped. Undefined until there is an answer.
   */
  private readonly rows = computed(() => this.answer.value()?.data.filter((avance) => this.open()?.shows(avance)));
  protected readonly shown = growingList(this.rows);

  ionViewWillEnter(): void {
    this.show(null);
  }

  protected avancesGroupChange(groupe: Groupe): void {
    // Compares by reference, which works because the groups are the constant objects of GROUPES.
    // Choosing the open group again closes it.
    this.show(this.open() === groupe ? null : groupe);
  }

  /** Each group is asked for anew whenever it opens. */
  protected show(groupe: Groupe | null): void {
    // Set before the load, because rows tests the answer with whichever group is open.
    this.open.set(groupe);
    this.answer.clear();
    if (groupe) void this.answer.load(this.avances.getAvances(TOUTES, groupe.etats));
  }

  protected async onAddAvance(): Promise<void> {
    // The final 0 stands for a fresh start; the page of the signatories comes back with 1 instead.
    await this.nav.navigateForward('/expense-saisie/avance/0');
  }

  protected async onSelect({ id }: Avance): Promise<void> {
    await this.nav.navigateForward(`/expense-common/details-avance/${id}/${OriginDetailAvance.AvanceEnSaisie}`);
  }
}
