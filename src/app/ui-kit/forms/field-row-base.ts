import { Directive, input } from '@angular/core';

let rows = 0;

/** A row of a form that keeps its values itself and decides what is wrong with them. It looks like any other field. */
@Directive({ host: { class: 'field-row' } })
export abstract class FieldRowBase {
  readonly label = input.required<string>();
  readonly isMandatory = input(false);
  /** What is wrong with the value, if anything is. */
  readonly error = input<string | null>();

  protected readonly inputId = `row-${++rows}`;
  protected readonly labelId = `${this.inputId}-label`;
}
