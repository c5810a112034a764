/*
 * Loads one advance and, once it is there, its approval steps, and lets an approver accept or
 * refuse it. The origin input steers the page: it picks the request for the advance, the form of
 * the title, the flag sent with the workflow request and the list that the back button leads to.
 * Each entry into the view starts a new load, and leaving drops both results. A decision goes
 * through AvanceDecisionService, and if it succeeds the page ends in leave, which replaces the
 * navigation and shows a toast.
 */
import { Component, computed, inject, input, numberAttribute, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { NavController } from '@ionic/angular/nav-controller';
import { BackService } from '@app/core/navigation/back.service';
import { Loaded } from '@app/core/http/loaded';
import { ToastService } from '@app/core/overlays/toast.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { type Avance, type EtapeAvance, EtatAvance, OriginDetailAvance } from '@app/domain/advances/advances.records';
import { FormatService } from '@app/domain/format/format.service';
import { nomPrenom } from '@app/domain/people/nom-prenom';
import { ApprovalHistoryComponent } from '@app/ui-kit/approval/approval-history.component';
import { DecisionFooterComponent } from '@app/ui-kit/approval/decision-footer.component';
import { FormPlaceholderComponent } from '@app/ui-kit/forms/form-placeholder.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { AvanceDecisionService } from '../avance-decision.service';
import { ExpenseControleAvancesService } from '../expense-controle-avances.service';
import { AvanceInformationsComponent } from './avance-informations.component';
import { circuitOf } from './circuit';

/**
 * Taken out of the enum so that the members can serve as computed keys in LISTS and in the
 * comparisons with the origin below.
 */
const { AvanceAuControle, AvanceEnSaisie, AvanceHistorique } = OriginDetailAvance;

/** The list that leads to each view. */
const LISTS: Readonly<Record<OriginDetailAvance, string>> = {
  [AvanceEnSaisie]: '/mes-demandes-avances',
  [AvanceAuControle]: '/expense-controle/liste-avances',
  [AvanceHistorique]: '/expense-controle/liste-historique-avances',
};

/** Of what there is. */
const joined = (...parts: (string | null | undefined)[]) => parts.filter(Boolean).join(' - ');

/** An advance and its way through the approvers, as its requester or an approver sees it. */
@Component({
  selector: 'app-details-avance',
  templateUrl: './details-avance.page.html',
  styles: `
    ion-segment {
      width: auto;
      margin: var(--space-2) var(--space-4);
    }
  `,
  imports: [
    ApprovalHistoryComponent,
    AvanceInformationsComponent,
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    DecisionFooterComponent,
    FormPlaceholderComponent,
    IonContent,
    IonHeader,
    IonLabel,
    IonSegment,
    IonSegmentButton,
    TranslatePipe,
  ],
})
export class DetailsAvancePage {
  private readonly backs = inject(BackService);
  private readonly controle = inject(ExpenseControleAvancesService);
  private readonly decisions = inject(AvanceDecisionService);
  private readonly format = inject(FormatService);
  private readonly nav = inject(NavController);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  /**
   * Text that is no number becomes NaN here instead of failing.
   */
  readonly idAvance = input.required({ transform: numberAttribute });
  /**
   * The cast checks nothing at run time. The number has to be one of the three keys of LISTS, as
   * onBack looks its path up there.
   */
  readonly origin = input.required({ transform: (value: string) => Number(value) as OriginDetailAvance });

  protected readonly avance = new Loaded<Avance>();
  /**
   * Kept apart from the advance, so that the steps can be loaded again without loading the advance
   * anew.
   */
  protected readonly workflow = new Loaded<EtapeAvance[]>();
  protected readonly segmentSelected = signal('information');
  protected readonly isMine = computed(() => this.origin() === AvanceEnSaisie);
  protected readonly isAtControl = computed(() => this.origin() === AvanceAuControle);
  /**
   * Stays undefined until the steps have arrived. The translation is read inside the computed,
   * next to the steps that it is combined with.
   */
  protected readonly etapes = computed(() => {
    const etapes = this.workflow.value();
    return etapes && circuitOf(etapes, this.translate.translate('gestionnaireAvance'));
  });
  /**
   * Empty until the advance is loaded. The requester sees the state of the request, an approver at
   * control sees the requester's name, and the history shows name and amount joined by a dash. In
   * the history, a name or amount that comes out empty is left out together with its dash.
   */
  protected readonly titre = computed(() => {
    const avance = this.avance.value();
    if (!avance) return '';
    if (this.isMine()) return this.titreOfMine(avance);
    const { deviseDemande, montant, personneDemande } = avance;
    const name = nomPrenom(personneDemande);
    return this.isAtControl() ? name : joined(name, this.format.formatCurrency(montant, deviseDemande?.code));
  });

  /**
   * Ionic keeps pages alive in its stack, so this hook, unlike the constructor, runs at every
   * entry. Without it a page that is returned to would keep its old segment and have no data.
   */
  ionViewWillEnter(): void {
    this.segmentSelected.set('information');
    void this.load();
  }

  ionViewWillLeave(): void {
    this.avance.drop();
    this.workflow.drop();
  }

  /**
   * The requester's own advance has its own request; control and history share the other one. The
   * steps are asked for after the advance has come, so a failed load doesn't set off a second
   * request.
   */
  protected async load(): Promise<void> {
    const id = this.idAvance();
    const isThere = await this.avance.load(
      this.isMine() ? this.controle.getAvanceById(id) : this.controle.getControlledAvanceById(id),
    );
    if (isThere) this.loadWorkflow();
  }

  /**
   * Reads the inputs itself and needs nothing from load, so it can be called alone to repeat just
   * this request.
   */
  protected loadWorkflow(): void {
    const isHistorique = this.origin() === AvanceHistorique;
    void this.workflow.load(this.controle.getWorkflowAvanceById(this.idAvance(), isHistorique));
  }

  /**
   * Goes to the list that belongs to the origin, whichever page came before.
   */
  protected async onBack(): Promise<void> {
    await this.nav.navigateBack(LISTS[this.origin()]);
  }

  /**
   * Unless the decision service reports success, the page stays as it is and no toast appears.
   */
  protected async onApprouver(): Promise<void> {
    if (await this.decisions.approve(this.idAvance())) await this.leave('laDemandeAvanceAEteValidee');
  }

  protected async onRefuser({ personneDemande }: Avance): Promise<void> {
    if (await this.decisions.refuse(this.idAvance(), personneDemande)) await this.leave('laDemandeAvanceAEteRefusee');
  }

  /**
   * A validated advance with number 12 and label Lyon gives "12 - Lyon", and without a number just
   * "Lyon". Both waiting states share one text. A state that isn't listed, or none, gives an empty
   * title.
   */
  private titreOfMine({ libelleAvance, numeroAvance, statut }: Avance): string {
    switch (statut) {
      case EtatAvance.Validee:
        return joined(numeroAvance, libelleAvance);
      case EtatAvance.Refusee:
        return this.translate.translate('demandeRefusee');
      case EtatAvance.Attente:
      case EtatAvance.AttenteGestAvance:
        return this.translate.translate('demandeEnAttenteDeValidation');
      default:
        return '';
    }
  }

  /** The way back must not lead to what is decided. */
  private async leave(done: TextKey): Promise<void> {
    // Comes before the navigation. The toast comes last, after navigateRoot has resolved, so a
    // navigation that rejects shows no message of success.
    this.backs.leaveOut();
    await this.nav.navigateRoot('/expense-controle/liste-avances');
    this.toast.success(this.translate.translate(done));
  }
}
