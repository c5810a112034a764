/*
 * Shows a chosen value as a button and asks the parent to open the choice when it is pressed. The
 * parent keeps the value and returns it as `text`. An error from the base class marks the row,
 * fills the line below and is tied to the button by the id of that line.
 */
import { ChangeDetectionStrategy, Component, ViewEncapsulation, booleanAttribute, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { ControlErrorComponent } from './control-error.component';
import { FieldRowBase } from './field-row-base';

/** A value that is chosen elsewhere; the whole row opens the choice. */
@Component({
  selector: 'qel-choice-row',
  template: `
    <div
      class="qel-item"
      [class.is-mandatory]="field().isObligatoire"
      [class.is-not-modifiable]="isLocked()"
      [class.has-error]="!!error()"
    >
      <div class="body">
        <span class="label" [id]="labelId">{{ field().libelleField }}</span>
        <button
          type="button"
          class="value whole-row"
          aria-haspopup="dialog"
          [id]="inputId"
          [attr.aria-labelledby]="labelId + ' ' + inputId"
          [attr.aria-describedby]="error() ? line.id : null"
          [disabled]="isLocked()"
          (click)="choose.emit()"
        >
          {{ text() }}
        </button>
      </div>
      @if (!isLocked()) {
        <ion-icon [name]="icon()" color="primary" aria-hidden="true" />
      }
      <qel-control-error #line [text]="error()" />
    </div>
  `,
  styleUrl: './field-box.scss',
  encapsulation: ViewEncapsulation.None,
  imports: [ControlErrorComponent, IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChoiceRowComponent extends FieldRowBase {
  /**
   * May be empty: the button is still named, as its accessible name joins the label and its own
   * text.
   */
  readonly text = input<string | null>();
  /**
   * Is not drawn while the row is locked.
   */
  readonly icon = input('chevron-forward');
  readonly isLocked = input(false, { transform: booleanAttribute });
  /**
   * Has no payload, and does not fire while the row is locked because a disabled button gets no
   * clicks.
   */
  readonly choose = output();
}
