/*
 * Draws a card with a header and a body and leaves all content to the parent through three slots:
 * [head] goes inside the wide header button, [action] beside it, and everything else below. The
 * action slot stays outside the button because a button must not hold other interactive elements,
 * and so a tap on an action does not open the details as well.
 */
import { ChangeDetectionStrategy, Component, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';

/** A day or a stage on the page: its head opens the details, and may have buttons of its own beside it. */
@Component({
  selector: 'app-line-card',
  template: `
    <header>
      <button type="button" aria-haspopup="dialog" (click)="details.emit()">
        <span><ng-content select="[head]" /></span>
        <ion-icon name="chevron-forward" color="primary" aria-hidden="true" />
      </button>
      <ng-content select="[action]" />
    </header>
    <ng-content />
  `,
  styles: `
    :host {
      display: block;
      padding: var(--space-1) var(--space-4) var(--space-3);
      border-radius: var(--radius-l);
      background: var(--color-surface);
      box-shadow: var(--shadow-card);
    }

    header {
      display: flex;
      align-items: center;
    }

    button {
      display: flex;
      align-items: center;
      flex: 1;
      min-width: 0;
      min-height: var(--touch);
      padding: var(--space-2) 0;
      background: none;
      color: inherit;
      font: inherit;
      text-align: start;
    }

    span {
      flex: 1;
      min-width: 0;
    }

    ion-icon {
      flex: none;
      font-size: 20px;
    }
  `,
  imports: [IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LineCardComponent {
  /**
   * Carries no value: the card does not know which line it shows, so the parent has to add that in
   * its handler.
   */
  readonly details = output();
}
