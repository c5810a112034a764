/*
 * Shows an information button only while a deduction exceeds its limit, and on a tap opens a
 * dialog with the amounts. It only explains: the figures come from the parent through inputs, and
 * nothing is worked out or changed here.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { DialogService } from '@app/core/overlays/dialog.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { FormatService } from '@app/domain/format/format.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** Explains a deduction that would take more than there is. */
@Component({
  selector: 'app-cap-info',
  template: `
    @if (initial() > limit()) {
      <ion-button fill="clear" [attr.aria-label]="'informations' | translate" (click)="onToolTip()">
        <ion-icon slot="icon-only" name="information-circle-outline" aria-hidden="true" />
      </ion-button>
    }
  `,
  imports: [IonButton, IonIcon, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CapInfoComponent {
  private readonly dialogs = inject(DialogService);
  private readonly format = inject(FormatService);
  private readonly translate = inject(TranslateService);

  /**
   * Compared strictly: 30 against a limit of 24 brings up the button, 24 against 24 does not.
   */
  readonly initial = input.required<number>();
  /**
   * Decides only whether the button shows; the dialog names the applied amount instead.
   */
  readonly limit = input.required<number>();
  /** What was deducted in the end. */
  readonly applied = input.required<number>();
  readonly currency = input.required<string>();

  protected onToolTip(): void {
    // The order counts, as the text receives the amounts by position: initial first, then applied.
    const amounts = [this.initial(), this.applied()].map((amount) =>
      this.format.formatCurrency(amount, this.currency()),
    );
    void this.dialogs.alert({ message: this.translate.translate('depasPerDiem', ...amounts) });
  }
}
