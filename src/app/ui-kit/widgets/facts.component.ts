import { ChangeDetectionStrategy, Component, input } from '@angular/core';

/** A value under its small label; two halves share a line. */
export interface Fact {
  label?: string | null;
  value?: string | number | null;
  half?: boolean;
}

/** What a card tells of its subject, point by point. */
@Component({
  selector: 'qel-facts',
  template: `
    <dl>
      @for (fact of facts(); track $index) {
        <div [class.half]="fact.half">
          @if (fact.label) {
            <dt>{{ fact.label }}</dt>
          }
          <dd>{{ fact.value }}</dd>
        </div>
      }
    </dl>
  `,
  styles: `
    dl {
      display: grid;
      grid-template-columns: 1fr 1fr;
      gap: var(--space-3) var(--space-4);
      margin: 0;
    }

    div {
      grid-column: 1 / -1;
      min-width: 0;
    }

    .half {
      grid-column: auto;
    }

    dt {
      color: var(--color-text-muted);
      font-size: var(--text-s);
    }

    dd {
      margin: 0;
      overflow-wrap: anywhere;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FactsComponent {
  readonly facts = input.required<readonly Fact[]>();
}
