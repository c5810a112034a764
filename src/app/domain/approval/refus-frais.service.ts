/*
 * Rejects a single expense of a note. `refuse` reads the state of the expense, builds the note's
 * details from it and passes them to `ask`, which obtains the reason and sends the refusal; a
 * caller that already has those details can start at `ask`. Both go through the same `refusal`, so
 * an attempt left in doubt by either is recognised by the next `refuse`. The caller supplies
 * `leave`, as this service doesn't know which screen it serves.
 */
import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { Once } from '@app/core/http/or-stored';
import { ActionService } from '@app/core/overlays/action.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import type { ConsultationFrais } from '@app/domain/notes/consultation-frais.records';
import { ControleResultStatus, type ReponseControle } from './control.records';
import { ExpenseControleErreurService } from './expense-controle-erreur.service';
import { ExpenseControleFraisService } from './expense-controle-frais.service';
import type { NoteADecider } from './note-decision.service';
import { RefusalReasonService } from './refusal-reason.service';

const { Success } = ControleResultStatus;

/** An approver sends one expense back to its owner. */
@Injectable({ providedIn: 'root' })
export class RefusFraisService {
  private readonly actions = inject(ActionService);
  private readonly controle = inject(ExpenseControleFraisService);
  private readonly erreurs = inject(ExpenseControleErreurService);
  private readonly reasons = inject(RefusalReasonService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  /**
   * Goes by the expense's id and not the note's, so doubt about one expense doesn't touch the
   * others of the same note.
   */
  private readonly refusal = new Once<ReponseControle>();

  /** Leaves the screen once the expense is gone, whoever rejected it. */
  async refuse(idNote: number, { frais, personneDuFrais }: ConsultationFrais, leave: () => unknown): Promise<void> {
    const etat = await this.actions.run(() => this.controle.verifierEtatFrais(idNote, frais.id));
    // An earlier attempt had no clear outcome and the expense is now refused: success is told
    // without asking for a reason or sending again.
    if (this.refusal.isDoubtful(frais.id) && etat?.sData?.fraisRefuse) {
      this.tellDone();
      await leave();
      return;
    }
    // The error service receives `leave` for the cases that call for it, so nothing here calls it
    // after another status.
    if (!etat || (await this.erreurs.gestionErreurControleEtatFrais(etat, leave)) !== Success) return;
    // The explicit fields come after the spread and win over any of the same name. A missing
    // number becomes 0.
    const note = { ...personneDuFrais, idNote, numeroPiece: etat.sData?.numeroPiece ?? 0 };
    // After a success `ask` only returns true, and leaving is left to its caller.
    if (await this.ask(note, frais.id, leave)) await leave();
  }

  /** Asks for the reason and sends the expense back. When it is no longer there, `leave` takes the user away. */
  async ask(
    { idNote, nomPers, numeroPiece, prenomPers }: NoteADecider,
    idFrais: number,
    leave: () => unknown,
  ): Promise<boolean> {
    const motif = await this.reasons.ask({
      message: this.translate.translate('refusFrais', `${nomPers} ${prenomPers}`),
    });
    // False covers a missing reason as well as a refusal that failed; either way the caller has
    // nothing more to do.
    if (!motif) return false;
    const answer = await this.actions.run(() =>
      this.refusal.make(idFrais, this.controle.refus(idNote, idFrais, motif), () => this.refused(idNote, idFrais)),
    );
    if (!answer || (await this.erreurs.gestionErreurControleNoteFrais(answer, numeroPiece, leave)) !== Success)
      return false;
    this.tellDone();
    return true;
  }

  private tellDone(): void {
    this.toast.success(this.translate.translate('wugFraisRefuse'));
  }

  private async refused(idNote: number, idFrais: number): Promise<ReponseControle | undefined> {
    // A read that fails rejects, which keeps it distinct from an expense that is not refused.
    const { sData } = await firstValueFrom(this.controle.verifierEtatFrais(idNote, idFrais));
    return sData?.fraisRefuse ? { status: 'success' } : undefined;
  }
}
