import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** Beside a person's name: opens the contact card. The screen listens for taps on the element itself. */
@Component({
  selector: 'qel-contact-button',
  template: `
    <button type="button" [attr.aria-label]="'voirContact' | translate">
      <img src="assets/icon/matricule.svg" alt="" width="24" height="24" />
    </button>
  `,
  styles: `
    button {
      display: flex;
      width: var(--touch);
      height: var(--touch);
      align-items: center;
      justify-content: center;
      margin-inline-end: var(--space-2);
      border-radius: var(--radius-full);
      background: none;
    }
  `,
  imports: [TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ContactButtonComponent {}
