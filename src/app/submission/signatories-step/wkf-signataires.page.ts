/*
 * Shows the approval circuit of the note, lets the user choose signatories and switch mails on or
 * off, and sends the note. The circuit lives in the workflow signal of WkfContext: load() replaces
 * it with one completed by candidates, change() alters single steps of it, and the computed values
 * follow. Entering the page starts the load and leaving it ends the request. Submitting is offered
 * only after the candidates have arrived.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToggle } from '@ionic/angular/ion-toggle';
import type { Subscription } from 'rxjs';
import { ToastService } from '@app/core/overlays/toast.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { evident, hasSignataire, isDropped, isRepeated } from '@app/domain/approval/circuit-rules';
import { WkfContext } from '@app/domain/approval/wkf-context';
import type { EtapeSaisieWorkflow } from '@app/domain/approval/workflow.records';
import { CircuitRowComponent } from '@app/ui-kit/approval/circuit-row.component';
import { SubmitFooterComponent } from '@app/ui-kit/approval/submit-footer.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { DetailsNoteHeaderComponent } from '@app/ui-kit/notes/details-note-header.component';
import { NoteToolbarComponent } from '@app/ui-kit/notes/note-toolbar.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { CircuitService, withEtape } from '../circuit.service';
import { NoteSendingService } from '../note-sending.service';
import { LoaderV2Component } from '../parts/loader-v2.component';
import { SignatoryChoiceService } from '../parts/signatory-choice.service';
import { StepTitleComponent } from '../parts/step-title.component';
import { StillWhileLeavingDirective } from '../parts/still-while-leaving.directive';
import { StepBackService } from '../step-back.service';

/** The last step of a submission: who approves the note, and off it goes. */
@Component({
  selector: 'app-wkf-signataires',
  templateUrl: './wkf-signataires.page.html',
  styleUrl: './wkf-signataires.page.scss',
  imports: [
    BandeauTravaillerPourComponent,
    CircuitRowComponent,
    DetailsNoteHeaderComponent,
    IonContent,
    IonHeader,
    IonToggle,
    LoadFailedComponent,
    LoaderV2Component,
    NoteToolbarComponent,
    StepTitleComponent,
    SubmitFooterComponent,
    TranslatePipe,
  ],
  hostDirectives: [StillWhileLeavingDirective],
})
export class WkfSignatairesPage {
  private readonly circuit = inject(CircuitService);
  private readonly sending = inject(NoteSendingService);
  private readonly signatories = inject(SignatoryChoiceService);
  private readonly steps = inject(StepBackService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);
  protected readonly context = inject(WkfContext);

  /** Of the candidates. */
  protected readonly loading = signal<'pending' | 'failed' | 'done'>('pending');
  protected readonly etapes = computed(() => this.context.workflow()?.etapes ?? []);
  /**
   * One step without a signatory is enough to make this false. An empty circuit passes, since
   * every() is true on an empty list. Repeated signatories are not looked at here;
   * checkBeforeSoumettre stops those.
   */
  protected readonly displayBtnSoumettre = computed(
    () => this.loading() === 'done' && this.etapes().every(hasSignataire),
  );

  /**
   * Kept so that leaving the page can end it. A late answer would otherwise write a workflow into
   * the shared context after the user has gone elsewhere.
   */
  private request?: Subscription;

  ionViewWillEnter(): void {
    this.load();
  }

  ionViewWillLeave(): void {
    this.request?.unsubscribe();
  }

  protected load(): void {
    const [note, workflow] = [this.context.note(), this.context.workflow()];
    // Without a note and a workflow there is nothing to complete: no request starts and loading
    // keeps its value.
    if (!note || !workflow) return;
    // Set on a retry as well, so 'failed' gives way and submitting stays closed until the new
    // answer is in.
    this.loading.set('pending');
    // Starts from the workflow in the context, which already holds the choices made on an earlier
    // visit to this page.
    this.request = this.circuit.withCandidates(note.idNote, workflow, evident).subscribe({
      next: (complete) => {
        this.context.workflow.set(complete);
        this.loading.set('done');
      },
      error: (error: unknown) => {
        console.error('candidates', error);
        this.loading.set('failed');
      },
    });
  }

  /**
   * Both conditions count: a modifiable step with no candidates has nothing to choose from, and a
   * fixed one is not the user's to change.
   */
  protected canChoose({ isModifiable, signataires }: EtapeSaisieWorkflow): boolean {
    return isModifiable && !!signataires?.length;
  }

  /**
   * Each check yields its text or false, and the filter keeps the texts in this order. The last
   * two exclude each other: a modifiable step without a signatory is for the user to fill in,
   * while a fixed step with no signataires is reported as an error in the setup.
   */
  protected problems(etape: EtapeSaisieWorkflow): string[] {
    const text = (key: TextKey, ...args: string[]) => this.translate.translate(key, ...args);
    const { isModifiable, signataires } = etape;
    return [
      isDropped(etape, this.etapes()) && text('etapeNonConservee'),
      isRepeated(etape, this.etapes()) && text('select2FoisMemeSignWkf'),
      isModifiable && !hasSignataire(etape) && text('leChampXestObligatoire', text('signataire')),
      !isModifiable && !signataires?.length && text('erreurDeParametrageEtapeObligatoireSansSignataire'),
    ].filter((problem) => problem !== false);
  }

  protected async selectSignataire(etape: EtapeSaisieWorkflow): Promise<void> {
    const signataire = await this.signatories.choose(etape.signataires);
    // Turning back gives undefined, and the step keeps the signatory it had.
    if (signataire) this.change(etape, { signataire });
  }

  protected switchChangeNotif(etape: EtapeSaisieWorkflow): void {
    this.change(etape, { eMailActive: !etape.eMailActive });
  }

  protected onBack(): Promise<void> {
    return this.steps.back('signataires');
  }

  protected async checkBeforeSoumettre(): Promise<void> {
    const [note, workflow] = [this.context.note(), this.context.workflow()];
    // Tests for repeats again at the tap, because displayBtnSoumettre doesn't cover them;
    // problems() is what tells the user about them.
    if (!note || !workflow || workflow.etapes.some((etape) => isRepeated(etape, workflow.etapes))) return;
    const refusal = await this.sending.soumettre(note, workflow);
    // The error code doubles as the text key. A refusal without a code, or no refusal at all,
    // shows no toast here.
    if (refusal?.errorCode) this.toast.error(this.translate.translate(refusal.errorCode));
  }

  private change({ numero }: EtapeSaisieWorkflow, changes: Partial<EtapeSaisieWorkflow>): void {
    // Names the step by its numero and works on the workflow as it is now, not as it was when the
    // picker opened, so a change made in between is kept. Without a workflow the signal stays as
    // it is.
    this.context.workflow.update((workflow) => workflow && withEtape(workflow, numero, changes));
  }
}
