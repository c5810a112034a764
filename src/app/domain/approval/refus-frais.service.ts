import { Injectable, inject } from '@angular/core';
import { ActionService } from '@app/core/overlays/action.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import type { ConsultationFrais } from '@app/domain/notes/consultation-frais.records';
import { ControleResultStatus } from './control.records';
import { ExpenseControleErreurService } from './expense-controle-erreur.service';
import { ExpenseControleFraisService } from './expense-controle-frais.service';
import { RefusalReasonService } from './refusal-reason.service';

const { Success } = ControleResultStatus;
import type { NoteADecider } from './note-decision.service';

/** An approver sends one expense back to its owner. */
@Injectable({ providedIn: 'root' })
export class RefusFraisService {
  private readonly actions = inject(ActionService);
  private readonly controle = inject(ExpenseControleFraisService);
  private readonly erreurs = inject(ExpenseControleErreurService);
  private readonly reasons = inject(RefusalReasonService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  /** Leaves the screen once the expense is gone, whoever rejected it. */
  async refuse(idNote: number, { frais, personneDuFrais }: ConsultationFrais, leave: () => unknown): Promise<void> {
    const etat = await this.actions.run(() => this.controle.verifierEtatFrais(idNote, frais.id));
    if (!etat || (await this.erreurs.gestionErreurControleEtatFrais(etat, leave)) !== Success) return;
    const note = { ...personneDuFrais, idNote, numeroPiece: etat.sData?.numeroPiece ?? 0 };
    await this.ask(note, frais.id, leave);
  }

  /** Asks for the reason and rejects the expense, without asking first whether it is still there. */
  async ask(
    { idNote, nomPers, numeroPiece, prenomPers }: NoteADecider,
    idFrais: number,
    leave: () => unknown,
    leaveGone = leave,
  ): Promise<void> {
    const message = `${this.translate.translate('refusFrais')}${nomPers} ${prenomPers} ?`;
    const motif = await this.reasons.ask({ message });
    if (!motif) return;

    const answer = await this.actions.run(() => this.controle.refus(idNote, idFrais, motif));
    if (!answer || (await this.erreurs.gestionErreurControleNoteFrais(answer, numeroPiece, leaveGone)) !== Success)
      return;
    await leave();
    this.toast.success(this.translate.translate('wugFraisRefuse'));
  }
}
