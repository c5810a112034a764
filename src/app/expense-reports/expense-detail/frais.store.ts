/*
 * Holds one expense as signals, with the cause of its refusal when it is opened from the history.
 * A load picks its request by origin and, where the origin is under control, goes on to mark the
 * expense as seen; the marker that comes back is merged into the same model. The class names no
 * providedIn, so a component or route has to provide it, and the state lives as long as that
 * provider's injector.
 */
import { Injectable, inject, signal } from '@angular/core';
import { ContextService } from '@app/core/context/context.service';
import { Loaded } from '@app/core/http/loaded';
import { untilAnswered } from '@app/core/http/or-stored';
import { accepted } from '@app/core/http/refusal';
import { ActionService } from '@app/core/overlays/action.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { parseStored } from '@app/core/storage/json';
import { StorageService } from '@app/core/storage/storage.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { isUnderControl } from '@app/domain/approval/consultation-rules';
import { ExpenseControleFraisService } from '@app/domain/approval/expense-controle-frais.service';
import type { ConsultationFrais } from '@app/domain/notes/consultation-frais.records';
import { ExpenseCommonFraisService } from '@app/domain/notes/expense-common-frais.service';
import { isForApprover } from '@app/domain/notes/for-approver';
import { type CauseRefus, type MarqueurFrais, StatutMarqueur } from '@app/domain/notes/frais.records';
import { TypeAffichageNote } from '@app/domain/notes/notes.records';

/** The expense on screen. */
@Injectable()
export class FraisStore {
  private readonly actions = inject(ActionService);
  private readonly context = inject(ContextService);
  private readonly controle = inject(ExpenseControleFraisService);
  private readonly frais = inject(ExpenseCommonFraisService);
  private readonly storage = inject(StorageService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  /**
   * The writable signals stay in here; readers get read-only views, and a change to the model has
   * to go through load, leave or setMarqueur.
   */
  private readonly loaded = new Loaded<ConsultationFrais>();
  readonly model = this.loaded.value.asReadonly();
  readonly hasFailed = this.loaded.hasFailed.asReadonly();
  readonly dataRefus = signal<CauseRefus | null>(null);

  /** What was there before stays until the answer comes. */
  async load(idNote: number, idFrais: number, origin: TypeAffichageNote): Promise<void> {
    // The result is the name of a method of the frais service, called below with the same two ids,
    // so both methods must keep the same parameters.
    const reading = isForApprover(origin) ? 'getFraisConsultationControle' : 'getFraisConsultationSaisie';
    if (origin === TypeAffichageNote.NoteHistorique) {
      const stored = parseStored<CauseRefus | null>(await this.storage.get('cause-refus'), null);
      // The stored cause may belong to another expense: if it was kept for expense 5 and expense 8
      // is opened, the ids differ and the signal becomes null.
      this.dataRefus.set(stored?.idFrais === idFrais ? stored : null);
    }
    const model = await this.loaded.load(this.frais[reading](idNote, idFrais));
    // What is on screen may be out of date.
    if (!model && this.model()) this.toast.error(this.translate.translate('errHappen'));
    if (model && isUnderControl(origin)) await this.markAsSeen(idNote, model);
  }

  leave(): void {
    this.loaded.drop();
  }

  setMarqueur(marqueur: MarqueurFrais): void {
    // Copies both levels, so that the signal sees a new object and its readers update. Without a
    // model there is nothing to mark, and the value stays as it is.
    this.loaded.value.update((model) => model && { ...model, frais: { ...model.frais, marqueur } });
  }

  /** Who put the expense on hold, or looked at it last, remains. */
  private async markAsSeen(idNote: number, { frais }: ConsultationFrais): Promise<void> {
    // An expense without a marker counts as StatutMarqueur.Null and so gets marked.
    const { personne, statut = StatutMarqueur.Null } = frais.marqueur ?? {};
    const isOthers = personne?.id !== this.context.getUser()?.userUsed?.id;
    // Goes on in two cases: no status yet, or seen by someone other than the user in use. Seen by
    // that same user, or any other status such as a hold, ends here without a request, so a hold
    // is not overwritten by merely looking.
    if (statut !== StatutMarqueur.Null && !(statut === StatutMarqueur.Vu && isOthers)) return;
    try {
      const answer = await untilAnswered(this.controle.updateMarqueur(idNote, frais.id, StatutMarqueur.Vu));
      const marqueur = accepted(answer);
      if (marqueur) this.setMarqueur(marqueur);
    } catch (error) {
      // Caught here so that a failed marking does not make load fail: the expense is already on
      // screen by then.
      this.actions.tell(error);
    }
  }
}
