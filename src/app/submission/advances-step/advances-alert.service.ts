/*
 * Builds the alerts that explain how advances reduce what a note pays out. The two explaining
 * alerts turn the context into labelled amounts, put an introduction above them and hand both to
 * one shared method, which resolves to whatever the dialog gives back. The caller supplies the
 * buttons and interprets the answer. The service keeps no state and changes no amounts.
 */
import { Injectable, inject } from '@angular/core';
import { DialogService } from '@app/core/overlays/dialog.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import type { ImputationAvancesContext } from '@app/domain/approval/imputation.records';
import { FormatService } from '@app/domain/format/format.service';

/** What a button stands for; "cancel" is also a tap beside the alert. */
type Answer = 'submit' | 'back' | 'cancel';
/**
 * The text is a key, translated when the alert is built; the answer becomes the role of the
 * button.
 */
export type AnswerButton = readonly [text: TextKey, answer: Answer];

/** Tells what advances will pay of a note. */
@Injectable({ providedIn: 'root' })
export class AdvancesAlertService {
  private readonly dialogs = inject(DialogService);
  private readonly format = inject(FormatService);
  private readonly translate = inject(TranslateService);

  /** They are taken off by the company's rules. */
  automatic(context: ImputationAvancesContext, codeDevise: string, buttons: AnswerButton[]): Promise<unknown> {
    // The empty string becomes a blank line between the introduction and the amounts.
    const amounts = this.amounts(context, codeDevise);
    return this.ask([this.translate.translate('imputationAvanceAutomatique'), '', ...amounts], buttons);
  }

  /** The user decides. */
  chosen(context: ImputationAvancesContext, codeDevise: string, buttons: AnswerButton[]): Promise<unknown> {
    const intro = ['imputationAvanceSemiAutomatique', 'imputationAvanceSemiAutoSiVousContinuez'];
    // Leaves out the third row, the amount due after deduction. This relies on the order of the
    // rows in amounts().
    const amounts = this.amounts(context, codeDevise).slice(0, 2);
    return this.ask([...intro.map((key: TextKey) => this.translate.translate(key)), '', ...amounts], buttons);
  }

  async montantNoteAtteint(): Promise<void> {
    await this.dialogs.alert({
      header: this.translate.translate('nombreMaximum'),
      message: this.translate.translate('montantAtteint'),
    });
  }

  private ask(lines: string[], buttons: AnswerButton[]): Promise<unknown> {
    // The lines are joined with HTML breaks into one message. The secondary style hangs on the
    // text "annuler" and not on the role, so another button with the role "cancel" does not get
    // it.
    return this.dialogs.alert({
      header: this.translate.translate('vosAvances'),
      message: lines.join('<br>'),
      buttons: buttons.map(([text, role]) => ({
        text: this.translate.translate(text),
        role,
        ...(text === 'annuler' && { cssClass: 'secondary' }),
      })),
    });
  }

  private amounts(context: ImputationAvancesContext, codeDevise: string): string[] {
    // The order matters: chosen() cuts this list by position.
    const rows: [TextKey, number][] = [
      ['montantDuNote', context.montantNote],
      ['montantAvanceADeduire', context.montantAvances],
      ['montantDuApresDeduction', context.montantAPayer],
    ];
    return rows.map(([label, amount]) =>
      this.translate.labelled(label, this.format.formatCurrency(amount, codeDevise)),
    );
  }
}
