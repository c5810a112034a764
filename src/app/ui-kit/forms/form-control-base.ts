import { DestroyRef, Directive, type Signal, inject, input, output } from '@angular/core';
import { outputToObservable } from '@angular/core/rxjs-interop';
import type { FormGroup } from '@angular/forms';
import type { FieldConfig } from '@app/core/forms/field-config';
import type { ErrorHolder } from './control-error-container.directive';
import { FormFieldComponent } from './form-field.component';

/** What every control of a field has: the field around it, and an output for what the user changed. */
@Directive()
export abstract class FormControlBase<Change, Config extends FieldConfig = FieldConfig> {
  private readonly destroyRef = inject(DestroyRef);
  protected readonly field = inject(FormFieldComponent);

  /** Takes the control's error in place of the frame. */
  readonly errorContainer = input<ErrorHolder>();
  readonly qelChange = output<Change>();

  protected readonly config = this.field.config as Signal<Config>;
  protected readonly control = this.field.control;
  protected readonly fieldName = this.field.fieldName;
  /** Taps anywhere on the field. */
  protected readonly onItemClick$ = outputToObservable(this.field.onClick);

  protected get group(): FormGroup {
    return this.field.group;
  }

  /** For the controls that are no input: the form takes the value at once. */
  protected commit(value: Change): void {
    const control = this.control();
    control.markAsDirty();
    control.markAsTouched();
    control.setValue(value);
    this.report(value);
  }

  /** The field may be gone by the time its window closes. */
  protected report(change: Change): void {
    if (!this.destroyRef.destroyed) this.qelChange.emit(change);
  }
}
