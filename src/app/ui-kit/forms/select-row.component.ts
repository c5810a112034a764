/*
 * Sets the shared select into a form row with its label, a chevron and an error line. The choice
 * is not stored here: it comes in as `value`, and a new one goes out through `picked` for the
 * parent to keep. The field's settings and its error come from the base class.
 */
import { ChangeDetectionStrategy, Component, ViewEncapsulation, booleanAttribute, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { ControlErrorComponent } from './control-error.component';
import { FieldRowBase } from './field-row-base';
import { type Choice, SelectComponent } from './select.component';

/** One of a few values, chosen in a window over the page. */
@Component({
  selector: 'qel-select-row',
  template: `
    <div
      class="qel-item"
      [class.is-mandatory]="field().isObligatoire"
      [class.is-not-modifiable]="isLocked()"
      [class.has-error]="!!error()"
    >
      <div class="body">
        <span class="label" [id]="labelId">{{ field().libelleField }}</span>
        <qel-select
          [label]="field().libelleField"
          [isLocked]="isLocked()"
          [hint]="hint()"
          [choices]="choices()"
          [value]="value()"
          (picked)="picked.emit($event)"
        />
      </div>
      @if (!isLocked()) {
        <ion-icon name="chevron-forward" color="primary" aria-hidden="true" />
      }
      <qel-control-error [text]="error()" />
    </div>
  `,
  styleUrls: ['./field-box.scss', './select-row.component.scss'],
  encapsulation: ViewEncapsulation.None,
  imports: [ControlErrorComponent, IonIcon, SelectComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SelectRowComponent<T> extends FieldRowBase {
  /**
   * The select tracks its options by `value`, so no two choices should share one.
   */
  readonly choices = input.required<readonly Choice<T>[]>();
  readonly value = input<T | null>();
  /** Stands in the row while nothing is chosen. */
  readonly hint = input<string | null>();
  /**
   * Written as a bare attribute it counts as true. It disables the select and also takes the
   * chevron away.
   */
  readonly isLocked = input(false, { transform: booleanAttribute });
  readonly picked = output<T>();
}
