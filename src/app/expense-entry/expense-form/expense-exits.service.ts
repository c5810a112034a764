import { Injectable, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { defer, firstValueFrom, from, of, race, retry, switchMap, tap, timeout, timer } from 'rxjs';
import { SOON } from '@app/core/http/api.service';
import { AT_WORK, Once, Unanswered } from '@app/core/http/or-stored';
import { isRefused } from '@app/core/http/refusal';
import { BackService } from '@app/core/navigation/back.service';
import { ContextService } from '@app/core/context/context.service';
import { NetworkService } from '@app/core/network/network.service';
import { ActionService } from '@app/core/overlays/action.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { ExpenseSaisieFraisService } from '@app/domain/expense-form/expense-saisie-frais.service';
import { PreloadSaisieFraisService } from '@app/domain/expense-form/preload-saisie-frais.service';
import type { SaveFrais } from '@app/domain/expense-form/saisie-frais.records';
import { FormatService } from '@app/domain/format/format.service';
import { FraisDeletionService } from '@app/domain/notes/frais-deletion.service';
import { ReleveCompteurService } from '@app/domain/vehicles/releve-compteur.service';
import { ExpenseFormStore } from './expense-form.store';
import { FieldsInViewService } from './fields-in-view.service';
import { isPrefilled } from './rules/prefilled-remark';
import { pathAfterDeletion, pathAfterSave } from './rules/return-path';

const UNTIL_CLOSED = 9_999_999;

type Visit = ReturnType<ExpenseExitsService['visit']>;

/** The ways out of the form: the expense is saved, deleted, or given up. */
@Injectable()
export class ExpenseExitsService {
  private readonly actions = inject(ActionService);
  private readonly backs = inject(BackService);
  private readonly compteurs = inject(ReleveCompteurService);
  private readonly context = inject(ContextService);
  private readonly deletion = inject(FraisDeletionService);
  private readonly dialogs = inject(DialogService);
  private readonly format = inject(FormatService);
  private readonly inView = inject(FieldsInViewService);
  private readonly nav = inject(NavController);
  private readonly network = inject(NetworkService);
  private readonly preload = inject(PreloadSaisieFraisService);
  private readonly service = inject(ExpenseSaisieFraisService);
  private readonly store = inject(ExpenseFormStore);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  readonly isSaving = signal(false);
  readonly isFraisNegatifsForbidden = signal(false);
  private saving?: Promise<void>;
  private leaving?: Promise<void>;
  /** The expense is saved or deleted, and its next page on the way. */
  private isDone = false;
  private saves = new Once<SaveFrais>();
  /** When the last try to save had no answer. */
  private broken = 0;

  /** A new visit: what became of the last one counts no more. */
  reset(): void {
    this.saving = undefined;
    this.isSaving.set(false);
    this.saves = new Once();
    this.isDone = false;
    this.isFraisNegatifsForbidden.set(!!this.context.getUser()?.isFraisNegatifsForbidden);
  }

  /** Once every change has its answer. */
  async save(): Promise<void> {
    if (this.isSaving()) return;
    this.toast.clearErrors();
    if (isPrefilled(this.store.frais()?.remarqueField)) {
      this.store.tellRemark('vousDevezRenseignerLaZone');
      return;
    }
    this.isSaving.set(true);
    const saving = this.send().finally(() => {
      if (this.saving === saving) this.isSaving.set(false);
    });
    await (this.saving = saving);
  }

  async delete(): Promise<void> {
    const visit = this.visit();
    const { frais, idNote, origin } = visit;
    const outcome = await this.deletion.askAndDelete(idNote, frais.idFrais, 'errHappen');
    if (outcome !== 'deleted') return;
    void this.compteurs.update().catch((error: unknown) => console.warn('odometers', error));
    await this.finish(visit, pathAfterDeletion(origin, idNote));
  }

  /**
   * The user goes back: the expense stays as it was, and its receipts too. However often he asks, once. False when it
   * was saved after all, which leads to another page.
   */
  async giveUp(): Promise<boolean> {
    await this.saving;
    if (this.isDone) return false;
    await (this.leaving ??= this.putBack().finally(() => (this.leaving = undefined)));
    return true;
  }

  private async putBack(): Promise<void> {
    const context = this.store.context();
    if (!context && !this.store.changes.isWaiting) return this.store.leave();
    const work = async () => {
      // Where the back-end is silent he does not wait for it: what he has entered counts no more.
      await firstValueFrom(race(this.store.changes.answered(), timer(SOON.timeout)));
      const [frais, last] = [this.store.frais(), this.store.context()];
      this.store.leave();
      if (!frais || !last) return;
      // This fails where the expense was saved after all, which then keeps its receipts.
      const isOpen = this.saves.isDoubtful() ? this.store.ask(frais) : of(true);
      // Told again at once where the answer is lost: once he is gone, another form may be open.
      const answer = from(isOpen).pipe(switchMap(() => this.service.backEditFrais(last).pipe(retry(1))));
      await firstValueFrom(answer.pipe(timeout(SOON.timeout)));
    };
    await this.dialogs.during(work).catch((error: unknown) => console.warn('receipts not put back', error));
  }

  private async send(): Promise<void> {
    const isOpen = this.store.changes.watch();
    // Who went on typing has his last word sent first.
    (document.activeElement as HTMLElement | null)?.blur();
    await Promise.resolve();
    if (!(await this.store.changes.settled())) return;
    if (!isOpen()) {
      this.toast.error(this.translate.translate('errSaveExpense'));
      return;
    }
    const visit = this.visit();
    let answer: SaveFrais;
    try {
      answer = await this.saveOnce(visit.isOpen);
    } catch (error) {
      this.actions.tell(error, 'errSaveExpense');
      return;
    }
    if (answer.success) await this.onSaved(visit);
    else if (!answer.cacheMissing) this.onRefused(answer, isOpen());
  }

  /** Where the answer was lost, the next try tells: what is saved is no longer held. */
  private saveOnce(isOpen: () => boolean): Promise<SaveFrais> {
    const save = defer(async () => {
      await this.store.known();
      await this.network.connected();
      // Another form may be open by now, and would be saved in its place.
      if (!isOpen()) throw new Unanswered();
      return firstValueFrom(this.service.save());
    }).pipe(tap({ error: () => (this.broken = Date.now()) }));
    return this.saves.make(save, async () => {
      // While the back-end is at work on a new one, it would be there twice.
      const rest = this.store.isNew ? this.broken + AT_WORK - Date.now() : 0;
      if (rest > 0) await new Promise((resolve) => setTimeout(resolve, rest));
      const answer = await firstValueFrom(save).catch((error: unknown) => {
        // A new session would hold nothing either.
        throw isRefused(error) ? new Unanswered() : error;
      });
      if (!answer.cacheMissing) return answer;
      // Another form may be open by now.
      if (!isOpen()) throw new Unanswered();
      return (await this.store.isStored()) ? { ...answer, success: true } : undefined;
    });
  }

  private async onSaved(visit: Visit): Promise<void> {
    const { idFrais, montantRemboursableField } = visit.frais;
    const refund = montantRemboursableField?.value;
    const amount = refund && this.format.formatCurrency(refund.value, refund.devise?.code);
    await this.finish(visit, pathAfterSave(visit.origin, visit.idNote, idFrais));
    this.toast.success(
      amount
        ? this.translate.translate('confirmFraisMontant', amount)
        : this.translate.translate('confirmFraisEnregistre'),
    );
  }

  private onRefused({ debugMessages, errorMessages }: SaveFrais, isOpen: boolean): void {
    if (debugMessages?.some(({ champ }) => champ === 'TVA')) this.inView.show('tva');
    if (debugMessages?.some(({ description }) => description === 'MONTANT_NEGATIF')) {
      this.isFraisNegatifsForbidden.set(true);
    }
    // On another page the reasons alone would say nothing.
    const texts = isOpen && errorMessages?.length ? errorMessages : [this.translate.translate('errSaveExpense')];
    void this.toast.errors(texts, UNTIL_CLOSED);
  }

  /** What an answer is about, whatever is open by the time it comes. */
  private visit() {
    const { changes, frais, idNote, origin } = this.store;
    return {
      isOpen: changes.watch(),
      frais: frais()!,
      idNote: idNote(),
      origin: origin(),
      preparations: this.preload.preparations,
    };
  }

  /** No way back leads to the form again. Who has followed a link meanwhile stays where he is. */
  private async finish({ isOpen, preparations }: Visit, path: string): Promise<void> {
    if (preparations === this.preload.preparations) this.preload.clear();
    if (!isOpen()) return;
    this.isDone = true;
    this.store.leave();
    this.backs.leaveOut();
    await this.nav.navigateRoot(path);
  }
}
