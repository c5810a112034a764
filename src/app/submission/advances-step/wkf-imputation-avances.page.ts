/*
 * Runs the step of a submission in which advances are set against the note. The amounts live in a
 * signal of the shared WkfContext, not in the page: ticking or typing replaces its value with the
 * one the deduction rules return, and submitting goes through the same context. The mode read from
 * that signal decides whether advances are ticked, typed or just shown, and which alert greets the
 * user on entry. The answer to that alert may submit or go back at once.
 */
import { Component, computed, inject, signal, viewChildren } from '@angular/core';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { ContextService } from '@app/core/context/context.service';
import {
  type ImputationAvance,
  type ImputationAvancesContext,
  ModeImputation,
} from '@app/domain/approval/imputation.records';
import { WkfContext } from '@app/domain/approval/wkf-context';
import { SubmitFooterComponent } from '@app/ui-kit/approval/submit-footer.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { NoteToolbarComponent } from '@app/ui-kit/notes/note-toolbar.component';
import { CurrencyFormatPipe, DayPipe } from '@app/ui-kit/pipes/format.pipes';
import { LabelledPipe, TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { LoaderV2Component } from '../parts/loader-v2.component';
import { StepTitleComponent } from '../parts/step-title.component';
import { StillWhileLeavingDirective } from '../parts/still-while-leaving.directive';
import { StepBackService } from '../step-back.service';
import { AdvancesAlertService, type AnswerButton } from './advances-alert.service';
import { AvanceEntryComponent, type TypedAmount } from './avance-entry.component';
import { choose, dueOf, enter } from './deduction-rules';

const { AutomatiqueModifiable, Automatique, Choisie, Saisie } = ModeImputation;

/**
 * "modifier" has the role "cancel" because it does the same as a tap beside the alert: the user
 * stays on the page and edits.
 */
const BUTTONS: AnswerButton[] = [
  ['continuerSansModifier', 'submit'],
  ['modifier', 'cancel'],
  ['annuler', 'back'],
];

/** What the user's open advances pay of a note: as the company's rules say, as he ticks them, or as he types. */
@Component({
  selector: 'app-wkf-imputation-avances',
  templateUrl: './wkf-imputation-avances.page.html',
  styleUrl: './wkf-imputation-avances.page.scss',
  imports: [
    AvanceEntryComponent,
    BandeauTravaillerPourComponent,
    CurrencyFormatPipe,
    DayPipe,
    IonCheckbox,
    IonContent,
    IonHeader,
    LabelledPipe,
    LoaderV2Component,
    NoteToolbarComponent,
    StepTitleComponent,
    SubmitFooterComponent,
    TranslatePipe,
  ],
  hostDirectives: [StillWhileLeavingDirective],
})
export class WkfImputationAvancesPage {
  private readonly alerts = inject(AdvancesAlertService);
  /**
   * May be missing; the advances then keep the currency names they came with.
   */
  private readonly devises = inject(ContextService).state.devises;
  private readonly steps = inject(StepBackService);
  protected readonly context = inject(WkfContext);
  private readonly entries = viewChildren(AvanceEntryComponent);

  protected readonly loader = signal(false);
  protected readonly imputation = this.context.imputationAvancesContext;
  /**
   * Undefined as long as there is no context, which leaves the list empty and asks nothing.
   */
  private readonly mode = computed(
    () => this.imputation()?.droitUtilisateurSurAvancesGlobales as ModeImputation | undefined,
  );
  protected readonly isTicked = computed(() => this.mode() === Choisie);
  /**
   * Both modes let the user type amounts; they differ in the alert shown on entry.
   */
  protected readonly isTyped = computed(() => this.mode() === AutomatiqueModifiable || this.mode() === Saisie);
  /**
   * In a mode other than these four the list is empty, even if the context holds advances.
   */
  protected readonly avances = computed(() =>
    this.isTicked() || this.isTyped() || this.mode() === Automatique ? (this.imputation()?.avances ?? []) : [],
  );

  /**
   * Any answer but "back" and "submit", as well as no alert at all, leaves the user on the page.
   */
  async ionViewWillEnter(): Promise<void> {
    this.nameDevises();
    // Read after the currencies are named, since naming puts a new context into the signal.
    const imputation = this.imputation();
    const answer = imputation && (await this.ask(imputation));
    if (answer === 'back') await this.onBack();
    if (answer === 'submit') await this.onSoumettre();
  }

  protected onCheckAvance(box: HTMLIonCheckboxElement, avance: ImputationAvance): void {
    // The advances on the page come from this context, so there is one whenever a box can be
    // tapped.
    const imputation = this.imputation()!;
    // Refuses a tick when nothing is due any more. Unticking has to pass even then, as it is what
    // makes an amount due again. The box has already changed by itself at this point, which is why
    // it is set anew at the end.
    if (box.checked && !dueOf(imputation)) {
      void this.alerts.montantNoteAtteint();
    } else {
      // An advance with nothing left yields 0 here, and its box then goes back to unticked.
      this.imputation.set(choose(imputation, avance, box.checked));
    }
    // A box says whether its advance pays something, whatever was tapped.
    box.checked = !!this.imputation()?.avances.find(({ id }) => id === avance.id)?.montantImputAv;
  }

  protected onChangeMontant(avance: ImputationAvance, { amount, inNoteCurrency }: TypedAmount): void {
    // The rules look the advance up by its id, cut the amount to what the advance and the note
    // allow, and return a new context. Without a context the signal stays as it is.
    this.imputation.update((imputation) => imputation && enter(imputation, avance, amount, inNoteCurrency));
  }

  /**
   * Reached from the page and also from the alert on entry.
   */
  protected async onSoumettre(): Promise<void> {
    // A second tap while the first submission is under way does nothing.
    if (this.loader()) return;
    // The note would go on with the amount before.
    const mistyped = this.entries().find((entry) => entry.isRefused());
    // A refused text was not emitted by its entry, so the context still holds the former
    // deduction. The first such field gets the focus and nothing is sent.
    if (mistyped) return mistyped.focus();
    this.loader.set(true);
    await this.context.soumettreFromImputationAvances();
    this.loader.set(false);
  }

  protected onBack(): Promise<void> {
    return this.steps.back('imputation-avances');
  }

  /** As the user's own list of currencies does. */
  private nameDevises(): void {
    // Builds new objects instead of changing those in the signal. Only the label is replaced;
    // amounts and currency code stay.
    const named = ({ devise, ...avance }: ImputationAvance): ImputationAvance => {
      // Matched by code. Without a match, or where the match has no label, the advance keeps its
      // own.
      const known = this.devises?.find(({ code }) => code === devise.code);
      return { ...avance, devise: { ...devise, libelle: known?.libelle ?? devise.libelle } };
    };
    this.imputation.update((imputation) => imputation && { ...imputation, avances: imputation.avances.map(named) });
  }

  /**
   * Resolves to the answer of the alert, or to undefined where the mode calls for none.
   */
  private async ask(imputation: ImputationAvancesContext): Promise<unknown> {
    const codeDevise = this.context.note()?.codeDevise ?? '';
    switch (this.mode()) {
      case Choisie:
      case Saisie:
        return this.alerts.chosen(imputation, codeDevise, BUTTONS);
      case AutomatiqueModifiable:
        return this.alerts.automatic(imputation, codeDevise, BUTTONS);
      case Automatique:
        // Nothing was deducted, so there is nothing to announce.
        if (imputation.montantAvances <= 0) return undefined;
        // The deduction cannot be changed in this mode, so there is no "modifier". "continuer"
        // merely closes the alert and shows the page; submitting takes a further step there.
        return this.alerts.automatic(imputation, codeDevise, [
          ['annuler', 'back'],
          ['continuer', 'cancel'],
        ]);
      default:
        return undefined;
    }
  }
}
