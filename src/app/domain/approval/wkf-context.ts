import { Injectable, computed, inject, signal } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { EmptyError, type Observable, Subject, filter, firstValueFrom, merge, takeUntil } from 'rxjs';
import { ContextService } from '@app/core/context/context.service';
import { accepted } from '@app/core/http/refusal';
import { ActionService } from '@app/core/overlays/action.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { ExpenseSaisieDetailsNoteService } from '@app/domain/notes/expense-saisie-details-note.service';
import type { Frais } from '@app/domain/notes/frais.records';
import type { Note } from '@app/domain/notes/notes.records';
import { ExpenseSaisieNoteAvanceService } from './expense-saisie-note-avance.service';
import { ExpenseSaisieWorkflowService } from './expense-saisie-workflow.service';
import type { ImputationAvancesContext } from './imputation.records';
import { LimitesEnCumulService } from './limites-en-cumul.service';
import type { LimiteCumul } from './limits.records';
import type { SaisieWorkflow } from './workflow.records';

/** The odometers are verified when the note is submitted. */
const COMPTEURS_VERIFIES = 2;
const ODOMETERS = '/expense-common/note-context-compteurs-vehicules-societes/erreur/1';

/** The pages that a submission may lead through, in their order. */
export const ETAPES_REMISE = [
  'liste-frais-justificatif-obligatoire',
  'limites-en-cumul',
  'imputation-avances',
  'signataires',
] as const;
export type EtapeRemise = (typeof ETAPES_REMISE)[number];

/** Asks the back-end one thing; ends the run when the user has gone elsewhere. */
type Ask = <T>(answer: Observable<T>) => Promise<T>;

/**
 * The submission of a note: the checks before it, in their order, and what they found for the pages that show it. The
 * first check that needs the user opens its page or says why the note has to wait, and nothing more is asked.
 */
@Injectable({ providedIn: 'root' })
export class WkfContext {
  private readonly actions = inject(ActionService);
  private readonly avances = inject(ExpenseSaisieNoteAvanceService);
  private readonly dialogs = inject(DialogService);
  private readonly limites = inject(LimitesEnCumulService);
  private readonly notes = inject(ExpenseSaisieDetailsNoteService);
  private readonly router = inject(Router);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);
  private readonly workflows = inject(ExpenseSaisieWorkflowService);

  readonly note = signal<Note | null>(null);
  /** The expenses that hold the note up until they have their receipt. */
  readonly fraisJustifObligatoire = signal<Frais[]>([]);
  readonly limitesSurNote = signal<LimiteCumul[]>([]);
  readonly imputationAvancesContext = signal<ImputationAvancesContext | null>(null);
  readonly workflow = signal<SaisieWorkflow | null>(null);

  /** The user has a say in what his advances pay of this note. */
  readonly hasAvancesAImputer = computed(() => {
    const context = this.imputationAvancesContext();
    return !!context?.avances.length && context.droitUtilisateurSurAvancesGlobales > 1;
  });

  private readonly cleared = new Subject<void>();
  private isRunning = false;

  constructor() {
    inject(ContextService).userChange$.subscribe(() => this.clear());
  }

  soumettreFromNote(idNote: number): Promise<void> {
    return this.run(idNote, async (ask) => {
      const note = await ask(this.notes.note(idNote));
      this.note.set(note);
      if (note.typeNote.typeDisplayCompteurVehicule === COMPTEURS_VERIFIES) {
        const compteurs = await ask(this.workflows.compteursKm(idNote));
        accepted(compteurs);
        if (!compteurs.result) return void this.askForReadings();
      }
      const vehicules = await ask(this.workflows.checkVehiculesPerso(idNote));
      if (!vehicules.success) return this.refuseVehicules(idNote, vehicules.customMessage);

      const frais = await ask(this.workflows.fraisJustifs(idNote));
      this.fraisJustifObligatoire.set(frais);
      if (frais.length) return this.openStep('liste-frais-justificatif-obligatoire');

      const limites = await ask(this.limites.listeByIdNote(idNote));
      this.limitesSurNote.set(limites);
      if (limites.length) return this.openStep('limites-en-cumul');

      await this.afterLimites(ask, idNote);
    });
  }

  soumettreFromLimite(): Promise<void> {
    return this.run(this.note()?.idNote, (ask, idNote) => this.afterLimites(ask, idNote));
  }

  /** Sets aside what the user takes from his advances; it counts once the note is submitted. */
  soumettreFromImputationAvances(): Promise<void> {
    return this.run(this.note()?.idNote, async (ask, idNote) => {
      await ask(this.avances.imputationAvances(idNote, this.imputationAvancesContext()?.avances ?? []));
      this.note.set(await ask(this.notes.note(idNote)));
      await this.afterAvances(ask, idNote);
    });
  }

  /** Gives up the submission in progress and what it set aside of the advances; for the pages that open the note. */
  async enterNote(idNote: number): Promise<void> {
    this.clear();
    await firstValueFrom(this.avances.annulerAvancesGlobalesEnCours(idNote));
  }

  clear(): void {
    this.cleared.next();
    this.note.set(null);
    this.fraisJustifObligatoire.set([]);
    this.limitesSurNote.set([]);
    this.imputationAvancesContext.set(null);
    this.workflow.set(null);
  }

  private async afterLimites(ask: Ask, idNote: number): Promise<void> {
    this.imputationAvancesContext.set(await ask(this.avances.imputationAvancesContext(idNote)));
    if (this.hasAvancesAImputer()) return this.openStep('imputation-avances');
    await this.afterAvances(ask, idNote);
  }

  private async afterAvances(ask: Ask, idNote: number): Promise<void> {
    const bank = await ask(this.workflows.isNoteBlockedBeforeSendingToControl(idNote));
    if (!bank.success && bank.refBanqueNOK === 1) {
      await this.openNote(idNote);
      return this.toast.confirm(this.translate.translate('ndfCtrlImpossibleRefBqNokKestrin'), 15_000);
    }
    this.workflow.set(await ask(this.workflows.etapes(idNote)));
    await this.openStep('signataires');
  }

  /** One run at a time. A call that fails ends it where it stands. */
  private async run(idNote: number | undefined, steps: (ask: Ask, idNote: number) => Promise<void>): Promise<void> {
    if (!idNote || this.isRunning) return;
    this.isRunning = true;
    const left = merge(this.cleared, this.router.events.pipe(filter((event) => event instanceof NavigationStart)));
    try {
      await steps((answer) => firstValueFrom(answer.pipe(takeUntil(left))), idNote);
    } catch (error) {
      if (!(error instanceof EmptyError)) this.actions.tell(error);
    } finally {
      this.isRunning = false;
    }
  }

  private async askForReadings(): Promise<void> {
    const isAccepted = await this.dialogs.confirm(
      {
        header: this.translate.translate('zephSaisirCompteursNOK'),
        message: this.translate.translate('zephMessageCompteursNOK'),
      },
      'zephReleverMonCompteur',
    );
    if (isAccepted) await this.router.navigateByUrl(ODOMETERS);
  }

  private async refuseVehicules(idNote: number, reason?: string | null): Promise<void> {
    await this.openNote(idNote);
    void this.dialogs.alert({
      header: this.translate.translate('remiseControleNonAutorisee'),
      message: reason || this.translate.translate('defaultMessageErrVehiclePerso'),
    });
  }

  private async openStep(step: EtapeRemise): Promise<void> {
    await this.router.navigateByUrl(`/expense-workflow/${step}`);
  }

  /** Nothing happens when the note is the present page. */
  private async openNote(idNote: number): Promise<void> {
    await this.router.navigateByUrl(`/expense-saisie/note/${idNote}`);
  }
}
