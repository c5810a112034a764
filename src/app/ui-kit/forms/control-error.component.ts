/*
 * Shows the text of an error inside a live region that stays on the page while the text comes and
 * goes, so that screen readers can announce it.
 */
import { Component, input } from '@angular/core';

/**
 * Shared by all instances, which gives each line an id of its own for aria-describedby.
 */
let lines = 0;

/** The line under a field that says what is wrong with it. */
@Component({
  selector: 'qel-control-error',
  template: `
    @if (text(); as text) {
      <span class="help-block m-b-none" [class]="classes()">{{ text }}</span>
    }
  `,
  styles: `
    :host {
      display: block;
      text-align: end;
    }
    .help-block {
      display: inline-block;
      padding-top: var(--space-1);
      color: var(--color-danger-text);
      font-size: var(--text-s);
      line-height: 1.3;
    }
  `,
  host: { 'aria-live': 'polite', '[id]': 'id' },
})
export class ControlErrorComponent {
  readonly text = input<string | null>();
  readonly classes = input('col-8');

  readonly id = `field-error-${++lines}`;
}
