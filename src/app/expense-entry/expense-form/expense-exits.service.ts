import { DestroyRef, Injectable, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { firstValueFrom } from 'rxjs';
import { BackService } from '@app/core/navigation/back.service';
import { ContextService } from '@app/core/context/context.service';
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

/** The ways out of the form: the expense is saved, deleted, or given up. */
@Injectable()
export class ExpenseExitsService {
  private readonly backs = inject(BackService);
  private readonly compteurs = inject(ReleveCompteurService);
  private readonly context = inject(ContextService);
  private readonly deletion = inject(FraisDeletionService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly dialogs = inject(DialogService);
  private readonly format = inject(FormatService);
  private readonly inView = inject(FieldsInViewService);
  private readonly nav = inject(NavController);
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

  /** A new visit: what the back-end refused in the last one counts no more. */
  reset(): void {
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
    this.saving = this.send().finally(() => this.isSaving.set(false));
    await this.saving;
  }

  async delete(): Promise<void> {
    const [origin, idNote] = [this.store.origin(), this.store.idNote()];
    const outcome = await this.deletion.askAndDelete(idNote, this.store.frais()!.idFrais, 'errHappen');
    if (outcome !== 'deleted') return;
    void this.compteurs.update().catch((error: unknown) => console.warn('odometers', error));
    await this.leaveFor(pathAfterDeletion(origin, idNote));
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
      await this.store.changes.settled();
      const last = this.store.context();
      this.store.leave();
      if (last) await firstValueFrom(this.service.backEditFrais(last));
    };
    await this.dialogs.during(work).catch((error: unknown) => console.warn('receipts not put back', error));
  }

  private async send(): Promise<void> {
    // Who went on typing has his last word sent first.
    (document.activeElement as HTMLElement | null)?.blur();
    await Promise.resolve();
    if (!(await this.store.changes.settled())) return;
    let answer: SaveFrais;
    try {
      answer = await firstValueFrom(this.service.save());
    } catch (error) {
      console.error('expense not saved', error);
      this.tellLater(this.translate.translate('errSaveExpense'), 'error');
      await this.leaveFor('/home');
      return;
    }
    if (answer.success) await this.onSaved();
    else if (!answer.cacheMissing) this.onRefused(answer);
  }

  private async onSaved(): Promise<void> {
    const { idFrais, montantRemboursableField } = this.store.frais()!;
    const refund = montantRemboursableField?.value;
    const amount = refund && this.format.formatCurrency(refund.value, refund.devise?.code);
    const text = amount
      ? this.translate.translate('confirmFraisMontant', amount)
      : this.translate.translate('confirmFraisEnregistre');
    this.tellLater(text, 'success');
    await this.leaveFor(pathAfterSave(this.store.origin(), this.store.idNote(), idFrais));
  }

  /** The message finds its place on the page that is in sight by then. */
  private tellLater(text: string, look: 'success' | 'error'): void {
    this.destroyRef.onDestroy(() => this.toast[look](text));
  }

  private onRefused({ debugMessages, errorMessages }: SaveFrais): void {
    if (debugMessages?.some(({ champ }) => champ === 'TVA')) this.inView.show('tva');
    if (debugMessages?.some(({ description }) => description === 'MONTANT_NEGATIF')) {
      this.isFraisNegatifsForbidden.set(true);
    }
    const texts = errorMessages?.length ? errorMessages : [this.translate.translate('errSaveExpense')];
    void this.toast.errors(texts, UNTIL_CLOSED);
  }

  private async leaveFor(path: string): Promise<void> {
    this.isDone = true;
    this.store.leave();
    this.preload.clear();
    this.backs.leaveOut();
    await this.nav.navigateRoot(path);
  }
}
