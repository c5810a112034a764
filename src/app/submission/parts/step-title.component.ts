/*
 * Shows a heading, translated here from its key, above a line of text that the caller has already
 * worded.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** Heads what a step of the submission asks for. */
@Component({
  selector: 'qel-step-title',
  template: `
    <h1>{{ heading() | translate }}</h1>
    <p>{{ text() }}</p>
  `,
  styles: `
    :host {
      display: block;
      padding: var(--space-2) var(--space-4);

      // A row of dots sets it off from the note above.
      &::before {
        display: block;
        height: 4px;
        margin-bottom: var(--space-4);
        background: radial-gradient(circle, var(--color-border) 2px, transparent 2.5px) center / 16px 4px space;
        content: '';
      }
    }

    h1 {
      margin: 0;
      font-size: var(--text-xl);
    }

    p {
      margin: 0;
      color: var(--color-text-muted);
    }
  `,
  imports: [TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StepTitleComponent {
  /**
   * Has to be a key, as the template sends it through the translate pipe; a page that binds
   * nothing gets 'remiseAuCtrl'.
   */
  readonly heading = input<TextKey>('remiseAuCtrl');
  /**
   * Printed as it comes, so the receipts page translates 'justifsObligatoires' before passing it
   * in.
   */
  readonly text = input('');
}
