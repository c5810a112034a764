/*
 * Puts the question to the approver, sends his decision while the traveller's record is held, and
 * tells him the outcome. Approving and refusing share one path: a dialog, then holding() around
 * decide(), then conclude(). Whatever is thrown while the record is held ends in the action
 * runner, which leaves no answer, so conclude() sees only real ones. The caller gets the answer
 * back to update its list.
 */
import { Injectable, inject } from '@angular/core';
import { type Observable, firstValueFrom } from 'rxjs';
import { orStored } from '@app/core/http/or-stored';
import { Refusal, isAnswer } from '@app/core/http/refusal';
import { ActionService } from '@app/core/overlays/action.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { Tcvs } from '@app/domain/travel/tcvs.service';
import type { StatusMessages } from '@app/domain/travel/workflow.records';
import { PortalService, TypeVerrou } from './portal.service';
import { SwitchModuleMetier } from './switch-module-metier.service';

/**
 * An approver's decision on a trip, from his question to his answer, which the user has been told. While it is being
 * recorded the traveller's record is his, so that nobody changes the trip meanwhile. Resolves with nothing when the
 * back-end was not asked to decide, or did not answer.
 */
@Injectable({ providedIn: 'root' })
export class ValidationService {
  private readonly actions = inject(ActionService);
  private readonly dialogs = inject(DialogService);
  private readonly portal = inject(PortalService);
  private readonly switchModule = inject(SwitchModuleMetier);
  private readonly tcvs = inject(Tcvs);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  async valider(idVoyage: number, numero: string, idVoyageur: number): Promise<StatusMessages | undefined> {
    const header = this.translate.translate('validation');
    const message = this.translate.translate('confirmezVousValidationVoyageNumero', numero);
    if (!(await this.dialogs.confirm({ header, message, approving: true }, 'approuver'))) return undefined;
    // The decision is passed as a function, so its request is not even built before the record has
    // been taken.
    const answer = await this.holding(idVoyageur, () => this.decide(this.tcvs.valider(idVoyage), idVoyage, numero));
    return answer && this.conclude(answer, 'voyageNumeroAEteApprouve', numero);
  }

  async refuser(idVoyage: number, numero: string, idVoyageur: number): Promise<StatusMessages | undefined> {
    const header = this.translate.translate('refus');
    const message = this.translate.translate('confirmezVousRefusVoyageNumero', numero);
    const motif = await this.dialogs.askText({ header, message, destructive: true }, 'motifRefus', 'rejeter');
    // Undefined means that the dialog was left. An empty text goes on and is turned down inside
    // the action.
    if (motif === undefined) return undefined;
    const answer = await this.holding(idVoyageur, () => {
      // Thrown inside the action so that it is told like any other refusal, and so that the
      // finally block of holding() still releases the record.
      if (!motif) throw new Refusal(this.translate.translate('wugAucunMotifRefus'));
      return this.decide(this.tcvs.refuser(idVoyage, motif, numero), idVoyage, numero);
    });
    return answer && this.conclude(answer, 'voyageNumeroAEteRefuse', numero);
  }

  /** One action from the taking of the record to its release: a release would also drop the next traveller's. */
  private holding<T>(idVoyageur: number, decide: () => Promise<T>): Promise<T | undefined> {
    return this.actions.run(async () => {
      // Stands outside the try: when taking fails, the finally block is not reached, and take()
      // itself releases where that is needed.
      await this.take(idVoyageur);
      try {
        // The await matters: without it the finally block would release the record while the
        // decision was still under way.
        return await decide();
      } finally {
        await this.release();
      }
    });
  }

  /** What is decided waits for the approver no more. */
  private decide(decision: Observable<StatusMessages>, idVoyage: number, numero: string): Promise<StatusMessages> {
    // The second argument settles a decision that got no answer, by looking for the trip among
    // those that still wait. Found, it gives undefined, as nothing was decided; not found, it
    // gives status 0 as if the back-end had said yes.
    return orStored(decision, async () => {
      const filtre = { tri: { champ: 'numero', sens: 'asc' }, numeroVoyage: numero };
      const { data } = await firstValueFrom(this.tcvs.voyages(1, filtre));
      // Compares the id, because the request could only narrow the list by number.
      return data.some(({ id }) => id === idVoyage) ? undefined : { status: 0 };
    });
  }

  /**
   * A failed release is logged and goes no further. It runs in a finally block, where an error
   * would replace the answer or the original failure.
   */
  private async release(): Promise<void> {
    await firstValueFrom(this.portal.clearUserModuleMetier()).catch((error: unknown) =>
      console.error('record not released', error),
    );
  }

  private async take(idVoyageur: number): Promise<void> {
    const taken = await firstValueFrom(this.switchModule.switchUserModuleMetier(idVoyageur)).catch(
      async (error: unknown) => {
        // It may have been taken all the same.
        if (!isAnswer(error)) await this.release();
        // Thrown again after the release, so that the decision is not sent and the user learns of
        // the first failure.
        throw error;
      },
    );
    if (taken?.result) return;
    // No result means that the reply did not say what became of the record, so the refusal has no
    // text of its own.
    if (!taken) throw new Refusal();
    const isTravelDesk = taken.typeVerrou === TypeVerrou.UserModuleMetier;
    const text = isTravelDesk ? 'messageZephleUserModuleMetier' : 'messageZephleVoyageurConnecte';
    // An empty name counts as unknown too, since || also replaces an empty text.
    throw new Refusal(this.translate.translate(text, taken.nomPrenom || this.translate.translate('quelquUn')));
  }

  private conclude(answer: StatusMessages, done: TextKey, numero: string): StatusMessages {
    // The messages may be absent, in which case reason is undefined.
    const [reason] = answer.messages ?? [];
    // Success is told with the trip's number. With a positive status the first message is told, so
    // 'Closed.' and 'Late.' give 'Closed.'.
    if (answer.status === 0) this.toast.success(this.translate.translate(done, numero));
    else if (answer.status > 0 && reason) this.toast.error(reason.message);
    return answer;
  }
}
