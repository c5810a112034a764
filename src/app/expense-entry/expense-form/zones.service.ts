/*
 * Sends what the user enters in a company's own fields, and merges each answer into the expense
 * that the form store holds. A value above its cap is first lowered in the form and the user is
 * told; the lowered value is then what gets sent. While such a message is showing, `isTellingCap`
 * is true.
 */
import { Injectable, inject } from '@angular/core';
import { map } from 'rxjs';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import type { Zone } from '@app/domain/expense-form/champs.records';
import { ExpenseSaisieFraisService } from '@app/domain/expense-form/expense-saisie-frais.service';
import type { SaisieFrais } from '@app/domain/expense-form/saisie-frais.records';
import { ExpenseFormStore } from './expense-form.store';
import { exceededCap } from './rules/zone-cap';

const CAP_SHOWN = 10_000;

/** The fields that the company added to the expense. Each answer counts for its own zone only. */
@Injectable()
export class ZonesService {
  private readonly service = inject(ExpenseSaisieFraisService);
  private readonly store = inject(ExpenseFormStore);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  /**
   * A count rather than a flag, because messages can overlap: with two showing it is 2, and when
   * the first goes it is 1, so the user still counts as being told.
   */
  private capToasts = 0;

  /** The user is being told that a value of his was lowered: he must not save it unseen. */
  get isTellingCap(): boolean {
    return this.capToasts > 0;
  }

  onChangeZu({ zu, value }: { zu: Zone; value: unknown }): void {
    const exceeded = exceededCap(zu, value);
    if (exceeded) {
      this.store.form.controls.zu.get(`${zu.numero}`)?.setValue(exceeded.cap);
      void this.tellCap(exceeded.text);
    }
    // With a cap of 50 and an entry of 80, the control is set to 50 and 50 is sent. The `??`
    // matters for a cap of 0, which `||` would replace by the value that was refused.
    this.send(zu.numero, exceeded?.cap ?? value);
  }

  onResetZu(numero: number): void {
    this.send(numero, null);
  }

  private send(numero: number, value: unknown): void {
    // An answer holds a whole expense, but just the zone with this number is taken from it.
    // Otherwise an answer could put back older values of other zones.
    const zoneOf = ({ zuFields }: SaisieFrais) => zuFields?.find((each) => each.numero === numero);
    void this.store.changes.run(() =>
      this.service
        .onChangeZu(this.store.idNote(), { zu: { numero }, value })
        .pipe(map((answer) => (known) => withZone(known, zoneOf(answer)))),
    );
  }

  private async tellCap(cap: string): Promise<void> {
    this.capToasts++;
    await this.toast.untilGone(this.translate.translate('vousNePouvezPasSaisirSup', cap), CAP_SHOWN);
    this.capToasts--;
  }
}

/**
 * If the answer lacks the zone, no number matches and the zones keep their values. The result is a
 * new object, and `frais` is left untouched.
 */
const withZone = (frais: SaisieFrais, zone: Zone | undefined): SaisieFrais => ({
  ...frais,
  zuFields: frais.zuFields?.map((each) => (each.numero === zone?.numero ? zone : each)),
});
