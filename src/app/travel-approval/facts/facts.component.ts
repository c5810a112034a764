/*
 * Shows each fact as a term with its value and adds a button where `info` is set, which also names
 * the button for screen readers. The whole card is hidden while there are no facts.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { Fact } from './fact';

/** Facts below one another, each under its label. */
@Component({
  selector: 'app-facts',
  template: `
    <dl>
      @for (fact of facts(); track $index) {
        <div>
          <dt class="muted">{{ fact.label }}</dt>
          <dd>{{ fact.value }}</dd>
          @if (fact.info; as info) {
            <button type="button" [attr.aria-label]="info" (click)="explain.emit({ fact, event: $event })">
              <ion-icon name="information-circle-outline" aria-hidden="true" />
            </button>
          }
        </div>
      }
    </dl>
  `,
  styleUrl: './facts.component.scss',
  imports: [IonIcon],
  host: { class: 'page-card', '[hidden]': '!facts().length' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FactsComponent {
  /**
   * Tracked by position, because labels may repeat, as with the shares of a split file.
   */
  readonly facts = input.required<readonly Fact[]>();

  /**
   * Carries the click along with the fact, so the parent knows where it was asked.
   */
  readonly explain = output<{ fact: Fact; event: Event }>();
}
