import { ReactiveFormsModule } from '@angular/forms';
import { ControlErrorContainerDirective } from '../forms/control-error-container.directive';
import { EntryDirective } from '../forms/entry.directive';
import { FormErrorDirective } from '../forms/form-error.directive';
import { FormFieldComponent } from '../forms/form-field.component';
import { FormFieldDirective } from '../forms/form-field.directive';
import { PickerControlComponent } from '../forms/picker-control.component';
import { SubmitDirective } from '../forms/submit.directive';

/** The fields that the back-end describes, with every control that they may hold. */
export const FormControlsModule = [
  ReactiveFormsModule,
  ControlErrorContainerDirective,
  EntryDirective,
  FormErrorDirective,
  FormFieldComponent,
  FormFieldDirective,
  PickerControlComponent,
  SubmitDirective,
] as const;
