/*
 * Puts the exchange-rate control into a labelled row and connects it to the form. The base class
 * provides the control, the field's ids and report(), to which each change is passed. The row is
 * handed to the inner control's formError, and the row's label names the group through
 * aria-labelledby.
 */
import { Component, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { ControlErrorContainerDirective } from '@app/ui-kit/forms/control-error-container.directive';
import { FormControlBase } from '@app/ui-kit/forms/form-control-base';
import { FormErrorDirective } from '@app/ui-kit/forms/form-error.directive';
import { type UniteCoursChange, UnitecoursControlComponent } from './unitecours-control.component';

/** The exchange rate with its label, in a frame without either. */
@Component({
  selector: 'qel-form-unitecours',
  template: `
    <div
      #row="controlErrorContainer"
      class="qel-item"
      controlErrorContainer
      role="group"
      [attr.aria-labelledby]="field.labelId"
      [class.has-error]="!!field.errorId()"
      [class.is-mandatory]="config().isObligatoire"
      [class.is-not-modifiable]="isModifiable() === false"
    >
      <div class="body">
        <span class="label" [id]="field.labelId">{{ config().libelleField }}</span>
        <qel-unitecours-control
          [formControl]="control()"
          [formError]="row"
          [readonly]="!config().isModifiable"
          (qelChange)="report($event)"
        />
      </div>
    </div>
  `,
  styles: `
    .qel-item {
      margin-block: var(--space-2);
    }
  `,
  imports: [ControlErrorContainerDirective, FormErrorDirective, ReactiveFormsModule, UnitecoursControlComponent],
})
export class FormUnitecoursComponent extends FormControlBase<UniteCoursChange> {
  /**
   * Only an explicit false adds the is-not-modifiable class; undefined leaves the row as it is. In
   * this template it affects the look alone: the inner control is made read-only by
   * config().isModifiable.
   */
  readonly isModifiable = input<boolean>();
}
