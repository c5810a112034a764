import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { ToastService } from '@app/core/overlays/toast.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { EtatNote } from '@app/domain/notes/notes.records';
import {
  ControleResultStatus,
  type EtatFraisControle,
  type EtatNoteControle,
  type ReponseControle,
} from './control.records';

const { Success, Error, Refresh } = ControleResultStatus;
const LIST = '/expense-controle/liste-notes';

interface Refus {
  text: TextKey;
  /** Where the screen can no longer stay: the whole note is gone, or only the expense. */
  leaves?: 'note' | 'frais';
  result: ControleResultStatus;
}

/** Why a decision was refused, by the codes of the back-end. */
const REFUS: Readonly<Record<string, Refus>> = {
  LaNoteAPasEteValideNoteDejaControle: {
    text: 'laNoteAPasEteValideNoteDejaControle',
    leaves: 'note',
    result: Refresh,
  },
  LaNoteAPasEteRefuseNoteDejaControle: {
    text: 'laNoteAPasEteRefuseNoteDejaControle',
    leaves: 'note',
    result: Refresh,
  },
  LeFraisAPasEteRefuseNotePlusDispo: { text: 'leFraisAPasEteRefuseNotePlusDispo', leaves: 'note', result: Error },
  LeFraisAPasEteRefuseFraisPlusDispo: { text: 'leFraisAPasEteRefuseFraisPlusDispo', leaves: 'frais', result: Error },
  'AutoControle non autorisé': { text: 'erreurValideNoteAutoControle', result: Error },
  7783: { text: 'wkfDossierSupp', result: Error },
};

/**
 * Reads the answers to an approver's decisions. When somebody else decided first, it says so and leaves the screen: an
 * expense that is gone is left by one step back, or by the way out that the screen hands over.
 */
@Injectable({ providedIn: 'root' })
export class ExpenseControleErreurService {
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  /** After a note was approved or refused, or an expense rejected. */
  async gestionErreurControleNoteFrais(
    answer: ReponseControle,
    numero: number,
    leave?: () => unknown,
  ): Promise<ControleResultStatus> {
    if (answer.status === 'success') return Success;
    const message = answer.fData?.message ?? '';
    const refus = Object.hasOwn(REFUS, message) ? REFUS[message] : undefined;
    return refus ? this.refuse(refus, numero, leave) : this.fail(message);
  }

  /** Before an expense is rejected. */
  async gestionErreurControleEtatFrais(
    answer: ReponseControle<EtatFraisControle>,
    leave?: () => unknown,
  ): Promise<ControleResultStatus> {
    if (answer.status !== 'success' || !answer.sData) return this.fail(answer.fData?.message);
    const { etatNote, fraisRefuse, numeroPiece } = answer.sData;
    if (etatNote !== EtatNote.AuControle) {
      return this.refuse({ text: 'leFraisAPasEteRefuseNotePlusDispo', leaves: 'note', result: Refresh }, numeroPiece);
    }
    if (!fraisRefuse) return Success;
    const isGone: Refus = { text: 'leFraisAPasEteRefuseFraisPlusDispo', leaves: 'frais', result: Refresh };
    return this.refuse(isGone, numeroPiece, leave);
  }

  /** Before a note is refused. */
  async gestionErreurControleEtatNote(answer: ReponseControle<EtatNoteControle>): Promise<ControleResultStatus> {
    if (answer.status !== 'success' || !answer.sData) return this.fail(answer.fData?.message);
    const { etatNote, numeroPiece } = answer.sData;
    if (etatNote === EtatNote.AuControle) return Success;
    return this.refuse({ text: 'laNoteAPasEteRefuseNoteDejaControle', leaves: 'note', result: Refresh }, numeroPiece);
  }

  private async refuse(
    { text, leaves, result }: Refus,
    numero: number,
    leave: () => unknown = () => this.nav.back(),
  ): Promise<ControleResultStatus> {
    this.toast.error(this.translate.translate(text, numero));
    if (leaves === 'note') await this.router.navigateByUrl(LIST);
    if (leaves === 'frais') await leave();
    return result;
  }

  private fail(message?: string | null): ControleResultStatus {
    this.toast.error(message || this.translate.translate('errHappen'));
    return Error;
  }
}
