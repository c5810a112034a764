/*
 * Shows the amounts of the expense and sends the changes to its VAT lines. What is displayed is
 * derived from the frais input, so it follows each new state that the parent passes down. Changes
 * go the other way: a call built by the VAT service is run through the store's take, whose state
 * is shared with the page.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { Observable } from 'rxjs';
import { DialogService } from '@app/core/overlays/dialog.service';
import type { SaisieFrais } from '@app/domain/expense-form/saisie-frais.records';
import { ChampFrais } from '@app/domain/expense-form/saisie-frais.records';
import { TypeNature } from '@app/domain/reference/reference.records';
import { CurrencyFormatPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { FormControlsModule } from '../../../ui-kit/controls/form-controls.module';
import { ExpenseExitsService } from '../expense-exits.service';
import { ExpenseFormStore } from '../expense-form.store';
import { ExpenseReceiptsService } from '../expense-receipts.service';
import { ExpenseSaisieFraisTvaService } from '../expense-saisie-frais-tva.service';
import { FieldsInViewService } from '../fields-in-view.service';
import { conversionOf, showsRefund } from '../rules/refund';

/** What was paid, what is paid back, and the VAT in it. */
@Component({
  selector: 'app-amounts',
  templateUrl: './amounts.component.html',
  styleUrl: './amounts.component.scss',
  imports: [CurrencyFormatPipe, FormControlsModule, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AmountsComponent {
  private readonly dialogs = inject(DialogService);
  /**
   * Provided by the page, so it searches the whole page for a field and not just this component.
   */
  private readonly inView = inject(FieldsInViewService);
  protected readonly exits = inject(ExpenseExitsService);
  protected readonly receipts = inject(ExpenseReceiptsService);
  protected readonly store = inject(ExpenseFormStore);
  protected readonly tva = inject(ExpenseSaisieFraisTvaService);

  readonly frais = input.required<SaisieFrais>();

  protected readonly ChampFrais = ChampFrais;
  protected readonly showsRefund = computed(() => showsRefund(this.frais()));
  protected readonly conversion = computed(() => conversionOf(this.frais()));
  /** So much each, in a currency that stands by no amount. */
  protected readonly hasOwnCurrency = computed(() => {
    // For example, a visible flat rate with a hidden ticket amount and a nature counted by number
    // gives true; showing the ticket amount makes it false.
    const { montantForfaitField, montantDeviseTicketField, natureField } = this.frais();
    const isUnit = natureField?.typeNature === TypeNature.UnitaireParNombre;
    return !!montantForfaitField?.isVisible && !montantDeviseTicketField?.isVisible && isUnit;
  });

  /** The lines are told apart by their rates: nothing is entered in this one before it has the new one. */
  protected async changeRate({ newIdTaux, oldIdTaux }: { newIdTaux: number; oldIdTaux: number }): Promise<void> {
    const change = this.tva.changeTaux(this.store.idNote(), oldIdTaux, newIdTaux);
    // The call is started inside during, and the promise of send ends only once the store is done
    // with the answer.
    await this.dialogs.during(() => this.send(change));
  }

  protected async send(call: Observable<SaisieFrais>): Promise<void> {
    // The call was built beforehand with fixed ids, so the state that take offers to its callback
    // is not needed.
    await this.store.take(() => call);
    // This waits for take, so that the scroll is timed from the end of the change, whether or not
    // it succeeded.
    this.inView.followOnIos('tva');
  }
}
