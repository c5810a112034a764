/*
 * Renders one simple field of an expense, given nothing but its name. The name leads to an entry
 * of the table of plain fields, which picks the control, and to the config in the form store,
 * which says whether the field is mandatory or modifiable. Whatever control is shown, its value
 * goes back through `change` to the store.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { FormControlsModule } from '../../../ui-kit/controls/form-controls.module';
import { ExpenseFormStore } from '../expense-form.store';
import { type PlainName, plainField } from './plain-fields';

/** One of the plain fields, where the expense has it. */
@Component({
  selector: 'app-plain-field',
  template: `
    <qel-form-field
      *qelFormField="name(); config: config(); validators: rules()"
      [icon]="field().control === 'time' ? 'time' : null"
      [template]="field().control === 'checkbox' ? 'inline' : 'full'"
    >
      @switch (field().control) {
        @case ('checkbox') {
          <qel-form-checkbox (qelChange)="change($event)" />
        }
        @case ('nif') {
          <qel-form-nif (qelChange)="change($event)" />
        }
        @case ('number') {
          <qel-form-number (qelChange)="change($event)" />
        }
        @case ('text') {
          <qel-form-text (qelChange)="change($event)" />
        }
        @case ('textarea') {
          <qel-form-textarea (qelChange)="change($event)" />
        }
        @case ('time') {
          <qel-form-time-switch [isModifiable]="config()?.isModifiable" (qelChange)="change($event)" />
        }
      }
    </qel-form-field>
  `,
  imports: [FormControlsModule],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PlainFieldComponent {
  private readonly store = inject(ExpenseFormStore);

  readonly name = input.required<PlainName>();

  protected readonly field = computed(() => plainField(this.name()));
  /**
   * The key is made from the name: `city` reads `cityField`. Undefined while the store has no
   * expense or the expense lacks that field.
   */
  protected readonly config = computed(() => this.store.frais()?.[`${this.name()}Field`]);
  /**
   * Entries without `rules` give undefined. A missing config counts as not mandatory, so for
   * `remarque` the white space rule is then off.
   */
  protected readonly rules = computed(() => this.field().rules?.(!!this.config()?.isObligatoire));

  protected change(value: unknown): void {
    // The store is told the `champ` of the entry, not the name in the form. The result is not
    // waited for here.
    void this.store.change(this.field().champ, value);
  }
}
