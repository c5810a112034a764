/*
 * Draws one company as a toggle button whose `aria-pressed` carries both the state and the pressed
 * look. A click changes nothing here: it sends the index up, and the look follows once the parent
 * hands down a list with `selected` changed.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import type { SocieteFiltree } from '@app/domain/approval/control.records';

/** One of the companies that a list can be narrowed to. The filter around it keeps which are chosen. */
@Component({
  selector: 'qel-bouton-societe',
  template: `
    <button type="button" [attr.aria-pressed]="!!societe()?.selected" (click)="societeChange.emit({ index: index() })">
      {{ societe()?.libelle }}
    </button>
  `,
  styles: `
    button {
      min-height: 40px;
      padding: var(--space-1) var(--space-4);
      border: 1px solid var(--color-border);
      border-radius: var(--radius-full);
      background: var(--color-surface);
      color: var(--color-text);
      font: inherit;
      font-size: var(--text-s);
      font-weight: 600;
      overflow-wrap: anywhere;
    }
    [aria-pressed='true'] {
      border-color: transparent;
      background: var(--ion-color-primary);
      color: var(--ion-color-primary-contrast);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BoutonSocieteComponent {
  readonly societes = input.required<readonly SocieteFiltree[]>();
  readonly index = input.required<number>();
  /**
   * Carries the place in the list, not the id, so it holds only for the list that was passed in.
   */
  readonly societeChange = output<{ index: number }>();

  /**
   * An index past the end gives undefined, which the template shows as an unpressed button without
   * text.
   */
  protected readonly societe = computed(() => this.societes()[this.index()]);
}
