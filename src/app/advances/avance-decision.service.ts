import { Injectable, inject } from '@angular/core';
import { type Observable, firstValueFrom, map } from 'rxjs';
import { orStored } from '@app/core/http/or-stored';
import { ActionService } from '@app/core/overlays/action.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import type { Personne } from '@app/core/records';
import { TranslateService } from '@app/core/texts/translate.service';
import { RefusalReasonService } from '@app/domain/approval/refusal-reason.service';
import { ExpenseControleAvancesService } from './expense-controle-avances.service';

/** How long the words of a back-end that said no can be read. */
const TOLD = 5000;

/** An approver's decision on an advance, from his question on. Resolves with true when it was taken. */
@Injectable({ providedIn: 'root' })
export class AvanceDecisionService {
  private readonly actions = inject(ActionService);
  private readonly controle = inject(ExpenseControleAvancesService);
  private readonly dialogs = inject(DialogService);
  private readonly reasons = inject(RefusalReasonService);
  private readonly translate = inject(TranslateService);

  async approve(id: number): Promise<boolean> {
    const header = this.translate.translate('validation');
    const message = this.translate.translate('avanceConfirmerValidation');
    const isSure = await this.dialogs.confirm({ header, message, approving: true }, 'approuver');
    return isSure && this.send(id, this.controle.validationAvance(id));
  }

  async refuse(id: number, personne?: Pick<Personne, 'nom' | 'prenom'> | null): Promise<boolean> {
    const name = `${personne?.nom ?? ''} ${personne?.prenom ?? ''}`.trim();
    const message = this.translate.translate('alerteDemandeVerificationAvanceRefusee', name);
    const motif = await this.reasons.ask({ message }, 'leChampMotifDuRefusEstObligatoire');
    return !!motif && this.send(id, this.controle.refusAvance(id, motif));
  }

  private async send(id: number, decision: Observable<unknown>): Promise<boolean> {
    const isTaken = async () => {
      const waiting = await firstValueFrom(this.controle.getAvances());
      return waiting.every((avance) => avance.id !== id) || undefined;
    };
    const decided = decision.pipe(map(() => true as const));
    return !!(await this.actions.run(() => orStored(decided, isTaken), undefined, TOLD));
  }
}
