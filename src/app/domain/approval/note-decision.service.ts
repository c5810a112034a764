/*
 * Takes an approver's decision on a note from the question to the final toast. `approve` and
 * `refuse` both send through `ActionService` and a `Once`, along with a callback that reads the
 * note's state to find out whether a decision without an answer got through. `conclude` turns the
 * real or inferred answer into a status and announces success. The `Once` objects live as long as
 * the service, which lets a later `refuse` recognise an earlier one left in doubt. `leaveDecided`
 * waits for either decision and changes page only on success.
 */
import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { firstValueFrom } from 'rxjs';
import { Once } from '@app/core/http/or-stored';
import { BackService } from '@app/core/navigation/back.service';
import { ActionService } from '@app/core/overlays/action.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { EtatNote } from '@app/domain/notes/notes.records';
import { ControleResultStatus, type EtatNoteControle, type ReponseControle } from './control.records';
import { ExpenseControleErreurService } from './expense-controle-erreur.service';
import { ExpenseControleNotesService } from './expense-controle-notes.service';
import { RefusalReasonService } from './refusal-reason.service';

/** A note to decide on, and its owner. */
export interface NoteADecider {
  idNote: number;
  numeroPiece: number;
  nomPers: string;
  prenomPers: string;
}

/**
 * Stands in for the back-end's answer when the note's state proves that the decision was made.
 */
const DONE: ReponseControle = { status: 'success' };
/**
 * An answer without `sData` counts as not refused.
 */
const isRefused = ({ sData }: ReponseControle<EtatNoteControle>) => sData?.etatNote === EtatNote.RefuseControle;

/**
 * An approver's decision on a whole note, from his question to his answer. Resolves with what became of it, which the
 * user has been told, or with nothing when there is no decision.
 */
@Injectable({ providedIn: 'root' })
export class NoteDecisionService {
  private readonly backs = inject(BackService);
  private readonly actions = inject(ActionService);
  private readonly controle = inject(ExpenseControleNotesService);
  private readonly dialogs = inject(DialogService);
  private readonly erreurs = inject(ExpenseControleErreurService);
  private readonly nav = inject(NavController);
  private readonly reasons = inject(RefusalReasonService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  /**
   * Approvals and refusals are kept apart because both go by `idNote`; with a single `Once`, doubt
   * about one would pass for doubt about the other.
   */
  private readonly approval = new Once<ReponseControle>();
  private readonly refusal = new Once<ReponseControle>();

  async approve({ idNote, numeroPiece }: NoteADecider): Promise<ControleResultStatus | undefined> {
    const [header, message] = [
      this.translate.translate('validation'),
      this.translate.translate('confirmValidationNote'),
    ];
    if (!(await this.dialogs.confirm({ header, message, approving: true }, 'approuver'))) return undefined;
    const answer = await this.actions.run(() =>
      this.approval.make(idNote, this.controle.valider(idNote), async () => {
        const isWaiting = await firstValueFrom(this.controle.isWaiting(idNote, numeroPiece));
        // No longer waiting is not proof enough, since somebody else may have refused the note
        // meanwhile. Not waiting and `AuControle` gives `DONE`, as the next approver has it; not
        // waiting and `RefuseControle` gives nothing. The second read is skipped while the note
        // still waits.
        return isWaiting || (await this.isRefused(idNote)) ? undefined : DONE;
      }),
    );
    return answer && this.conclude(answer, numeroPiece, 'noteValidee');
  }

  async refuse({ idNote, nomPers, numeroPiece, prenomPers }: NoteADecider): Promise<ControleResultStatus | undefined> {
    // The state is read before the reason is asked, so that nobody writes one for a note that
    // can't be refused.
    const etat = await this.actions.run(() => this.controle.verifierEtatNote(idNote));
    if (!etat) return undefined;
    // Must precede the general check of the state. Both conditions count: a refusal without doubt
    // may be somebody else's, and doubt without a refusal means that the request has to be made
    // again.
    if (this.refusal.isDoubtful(idNote) && isRefused(etat)) return this.conclude(DONE, numeroPiece, 'noteRefusee');
    const status = await this.erreurs.gestionErreurControleEtatNote(etat);
    if (status !== ControleResultStatus.Success) return status;
    const message = this.translate.translate('refusNote', `${nomPers} ${prenomPers}`);
    const motif = await this.reasons.ask({ message });
    if (!motif) return undefined;
    const answer = await this.actions.run(() =>
      this.refusal.make(idNote, this.controle.refuser(idNote, motif), async () =>
        (await this.isRefused(idNote)) ? DONE : undefined,
      ),
    );
    return answer && this.conclude(answer, numeroPiece, 'noteRefusee');
  }

  /** From the page of the note, which gives way to the list. */
  async leaveDecided(decision: Promise<ControleResultStatus | undefined>): Promise<void> {
    // No decision and a failed one both keep the user on the note.
    if ((await decision) !== ControleResultStatus.Success) return;
    this.backs.leaveOut();
    await this.nav.navigateRoot('/expense-controle/liste-notes');
  }

  private async isRefused(idNote: number): Promise<boolean> {
    // A failed read rejects instead of giving false, so "could not find out" is never taken for
    // "not refused".
    return isRefused(await firstValueFrom(this.controle.verifierEtatNote(idNote)));
  }

  private async conclude(answer: ReponseControle, numeroPiece: number, done: TextKey): Promise<ControleResultStatus> {
    const status = await this.erreurs.gestionErreurControleNoteFrais(answer, numeroPiece);
    if (status === ControleResultStatus.Success) this.toast.success(this.translate.translate(done, numeroPiece));
    return status;
  }
}
