/*
 * Takes a note through its whole submission on one page, showing one of three views: missing
 * receipts, exceeded limits, or signatories. The view is computed from the loaded model and from
 * `isPastLimits`, so loading, going back and submitting only change that state. One button serves
 * all views: `onSoumettre` alerts, moves on or sends, depending on what still stands in the way.
 * Choosing a signatory edits the loaded model, and that edited model is what `submit` hands to
 * `NoteSendingService`.
 */
import { Component, computed, inject, input, numberAttribute, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { Loaded } from '@app/core/http/loaded';
import { ActionService } from '@app/core/overlays/action.service';
import { SecondTapsService } from '@app/core/overlays/second-taps.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { isDroppedOnOnePage } from '@app/domain/approval/circuit-rules';
import { ExpenseSaisieNoteAvanceService } from '@app/domain/approval/expense-saisie-note-avance.service';
import { TypeDepassement } from '@app/domain/approval/type-depassement';
import type { EtapeSaisieWorkflow } from '@app/domain/approval/workflow.records';
import { CircuitRowComponent } from '@app/ui-kit/approval/circuit-row.component';
import { SubmitFooterComponent } from '@app/ui-kit/approval/submit-footer.component';
import { DetailsNoteHeaderComponent } from '@app/ui-kit/notes/details-note-header.component';
import { NoteToolbarComponent } from '@app/ui-kit/notes/note-toolbar.component';
import { TranslateOneOrManyPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { AdvancesAlertService } from '../advances-step/advances-alert.service';
import { withEtape } from '../circuit.service';
import { NoteSendingService } from '../note-sending.service';
import { BlockingReceiptsService } from '../parts/blocking-receipts.service';
import { LimitGroupsComponent } from '../parts/limit-groups.component';
import { LimitsService } from '../parts/limits.service';
import { MissingReceiptsComponent } from '../parts/missing-receipts.component';
import { SignatoryChoiceService } from '../parts/signatory-choice.service';
import { StepTitleComponent } from '../parts/step-title.component';
import { StepBackService } from '../step-back.service';
import { type NoteToSubmit, NoteToSubmitService } from './note-to-submit.service';

/** A whole submission on one page, which a link opens: missing receipts, then limits, then who approves. */
@Component({
  selector: 'app-workflow',
  templateUrl: './workflow.page.html',
  imports: [
    CircuitRowComponent,
    DetailsNoteHeaderComponent,
    IonContent,
    IonHeader,
    IonProgressBar,
    LimitGroupsComponent,
    LoadFailedComponent,
    MissingReceiptsComponent,
    NoteToolbarComponent,
    StepTitleComponent,
    SubmitFooterComponent,
    TranslateOneOrManyPipe,
    TranslatePipe,
  ],
})
export class WorkflowPage {
  /**
   * A route parameter arrives as text, so it is turned into a number here; text that is not a
   * number becomes NaN.
   */
  readonly idNote = input.required({ transform: numberAttribute });

  private readonly actions = inject(ActionService);
  private readonly advances = inject(AdvancesAlertService);
  private readonly avances = inject(ExpenseSaisieNoteAvanceService);
  private readonly loading = inject(NoteToSubmitService);
  private readonly receipts = inject(BlockingReceiptsService);
  private readonly secondTaps = inject(SecondTapsService);
  private readonly sending = inject(NoteSendingService);
  private readonly signatories = inject(SignatoryChoiceService);
  private readonly steps = inject(StepBackService);
  private readonly translate = inject(TranslateService);
  protected readonly limits = inject(LimitsService);

  /**
   * Holds the user's choices as well as the answer: a chosen signatory is written into this value,
   * so loading again or dropping it loses the choice.
   */
  protected readonly loaded = new Loaded<NoteToSubmit>();
  /** The limits have been seen. */
  private readonly isPastLimits = signal(false);
  /**
   * Receipts come before limits. Two expenses and one limit give 'receipts'; no expense and one
   * limit give 'limits' until `isPastLimits` is set, then 'signatories'. Without a model the
   * result is 'signatories' too, so this value alone does not prove that anything is loaded.
   */
  protected readonly view = computed(() => {
    const model = this.loaded.value();
    if (model?.frais.length) return 'receipts';
    return model?.limites.length && !this.isPastLimits() ? 'limits' : 'signatories';
  });
  protected readonly rows = computed(() => this.limits.ofNote(this.loaded.value()?.limites ?? []));

  /**
   * Runs at each entry, because `ionViewWillLeave` drops the model and a page shown again would
   * have none.
   */
  ionViewWillEnter(): void {
    void this.load();
  }

  ionViewWillLeave(): void {
    this.loaded.drop();
  }

  protected async load(): Promise<void> {
    // The limits are shown afresh only after a load that succeeded in bringing a new model;
    // otherwise the user stays at the view reached.
    if (await this.loaded.load(this.loading.load(this.idNote()))) this.isPastLimits.set(false);
  }

  protected async onBack(): Promise<void> {
    const hasLimits = !!this.loaded.value()?.note.limitesEnCumulSurNote?.length;
    // Goes back within the page only from signatories reached through the limits. `isPastLimits`
    // has to be tested too, since a note without limits starts at 'signatories' and must then
    // leave for the note.
    if (hasLimits && this.view() === 'signatories' && this.isPastLimits()) this.isPastLimits.set(false);
    else await this.steps.toNote(this.idNote());
  }

  /**
   * Both messages can apply to the same step, and an empty array means there is nothing to say. A
   * missing list of signatories counts as an empty one.
   */
  protected problems(etape: EtapeSaisieWorkflow, etapes: readonly EtapeSaisieWorkflow[]): string[] {
    return [
      ...(isDroppedOnOnePage(etape, etapes) ? [this.translate.translate('etapeNonConservee')] : []),
      ...(etape.signataires?.length
        ? []
        : [this.translate.translate('erreurDeParametrageEtapeObligatoireSansSignataire')]),
    ];
  }

  protected async selectSignataire({ numero, signataires }: EtapeSaisieWorkflow): Promise<void> {
    const signataire = await this.signatories.choose(signataires);
    // Closing the choice without a signatory leaves the workflow as it was.
    if (!signataire) return;
    // Writes a new model instead of changing the old one, since a signal only notifies when its
    // value is another object. The guard covers a model dropped while the choice was open.
    this.loaded.value.update(
      (model) => model && { ...model, workflow: withEtape(model.workflow, numero, { signataire }) },
    );
  }

  /**
   * The order of the tests is the order of the obstacles: receipts first, then blocking limits,
   * then limits not yet seen. With one blocking limit and two warnings the alert says 1 and the
   * page stays; with two warnings the first tap shows the signatories and the next one submits.
   */
  protected async onSoumettre(): Promise<void> {
    const model = this.loaded.value();
    const bloquantes = this.rows().filter(({ type }) => type === TypeDepassement.Bloquant).length;
    if (!model) return;
    // A single expense gets its own wording here, which `alert` does not use by default.
    if (this.view() === 'receipts') await this.receipts.alert(model.frais.length, 'fraisBloquantsMessageSingle');
    else if (bloquantes) await this.limits.alertBloquantes(bloquantes);
    else if (this.view() === 'limits') this.showSignatories();
    else await this.submit(model);
  }

  private showSignatories(): void {
    this.isPastLimits.set(true);
    // The same button now hands the note in.
    this.secondTaps.changed();
  }

  private async submit({ note, workflow }: NoteToSubmit): Promise<void> {
    const context = await this.actions.run(() => this.avances.imputationAvancesContext(note.idNote));
    // Without the context of the advances nothing is sent.
    if (!context) return;
    // Sends without a question if either condition holds: an amount of 0 is enough, whatever the
    // right, and so is a right of 1, whatever the amount. An amount of 120 with a right of 2 leads
    // to the question.
    if (context.montantAvances <= 0 || context.droitUtilisateurSurAvancesGlobales <= 1) {
      // The result is not looked at, as the service shows a refusal itself.
      await this.sending.soumettre(note, workflow);
      return;
    }
    // Each pair is the text key of a button and the answer it gives.
    const answer = await this.advances.automatic(context, note.codeDevise, [
      ['annuler', 'cancel'],
      ['continuer', 'submit'],
    ]);
    // Only an explicit 'submit' sends; any other answer leaves the note where it is. The advances
    // go into a copy, so the loaded workflow stays without them.
    if (answer === 'submit') await this.sending.soumettre(note, { ...workflow, avances: context.avances });
  }
}
