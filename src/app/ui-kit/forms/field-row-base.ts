import { Directive, input } from '@angular/core';
import type { FieldConfig } from '@app/core/forms/field-config';

let rows = 0;

/** A row of a form that keeps its values itself and decides what is wrong with them. It looks like any other field. */
@Directive({ host: { class: 'field-row' } })
export abstract class FieldRowBase {
  readonly field = input.required<Pick<FieldConfig, 'libelleField'> & Partial<Pick<FieldConfig, 'isObligatoire'>>>();
  /** What is wrong with the value, if anything is. */
  readonly error = input<string | null>();

  protected readonly inputId = `row-${++rows}`;
  protected readonly labelId = `${this.inputId}-label`;
}
