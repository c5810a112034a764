import { Component, ElementRef, ViewEncapsulation, computed, inject, input, output, signal } from '@angular/core';
import type { FormGroup } from '@angular/forms';
import { IonIcon } from '@ionic/angular/ion-icon';
import { FormFieldDirective } from './form-field.directive';

export type FieldLayout = 'full' | 'labelOnly' | 'empty' | 'inline' | 'listeZu' | 'profil';

let fields = 0;

/** The frame of one field: its label, its control, the icon at its end and the place of its error. */
@Component({
  selector: 'qel-form-field',
  templateUrl: './form-field.component.html',
  styleUrls: ['./field-box.scss', './form-field.component.scss'],
  // The controls in the frame are components of their own; the frame gives them their common look.
  encapsulation: ViewEncapsulation.None,
  imports: [IonIcon],
  host: {
    '[class]': '"layout-" + template()',
    '[attr.name]': 'fieldName()',
    '[attr.data-cy]': 'fieldName()',
    '(click)': 'onClick.emit($event)',
  },
})
export class FormFieldComponent {
  private readonly directive = inject(FormFieldDirective);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef);

  readonly template = input<FieldLayout>('full');
  readonly icon = input<string | null>();
  readonly onClick = output<Event>();

  readonly config = computed(() => this.directive.qelFormFieldConfig()!);
  readonly fieldName = this.directive.qelFormField;
  readonly control = this.directive.control.asReadonly();
  /** Names the line that says what is wrong, while there is one. */
  readonly errorId = signal<string | null>(null);

  /** Ties the label to the element that edits the value. */
  readonly inputId = `field-${++fields}`;
  readonly labelId = `${this.inputId}-label`;

  protected readonly hasLabel = computed(() => this.template() !== 'empty');
  protected readonly hasIcon = computed(
    () => !!this.icon() && this.config().isModifiable && !['labelOnly', 'empty', 'inline'].includes(this.template()),
  );

  get group(): FormGroup {
    return this.directive.group as FormGroup;
  }

  /** The first element of the frame: errors are shown at its end. */
  get el(): Element {
    return this.host.nativeElement.firstElementChild ?? this.host.nativeElement;
  }
}
