/*
 * Lays out a label that takes the free width, an arrow and the projected content in bold. The
 * parent gives the label as an input and the figure as content, and can set the class danger on
 * the element to colour the figure.
 */
import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';

/** A figure that the back-end worked out: what it is, an arrow, the figure. */
@Component({
  selector: 'qel-info-line',
  template: `
    <span>{{ label() }}</span>
    <ion-icon name="arrow-forward" aria-hidden="true" />
    <strong><ng-content /></strong>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: var(--space-2);
      padding: var(--space-2) var(--space-4);
      color: var(--color-text-muted);
    }
    span {
      flex: 1;
    }
    strong {
      color: var(--color-text);
      font-variant-numeric: tabular-nums;
    }
    :host(.danger) strong {
      color: var(--color-danger-text);
    }
  `,
  imports: [IonIcon],
})
export class InfoLineComponent {
  readonly label = input.required<string>();
}
