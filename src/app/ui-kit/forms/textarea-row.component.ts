/*
 * Draws a text area as a form row with its label and error line. The `text` model carries the
 * value both ways: null or undefined shows as an empty area, and each input event writes the typed
 * text back. Unlike the one-line row, it has no event for the end of an edit.
 */
import { ChangeDetectionStrategy, Component, ViewEncapsulation, booleanAttribute, input, model } from '@angular/core';
import { ControlErrorComponent } from './control-error.component';
import { FieldRowBase } from './field-row-base';

/** A text of several lines that the user types. */
@Component({
  selector: 'qel-textarea-row',
  template: `
    <div
      class="qel-item"
      [class.is-mandatory]="field().isObligatoire"
      [class.is-not-modifiable]="isLocked()"
      [class.has-error]="!!error()"
    >
      <div class="body">
        <label [attr.for]="inputId">{{ field().libelleField }}</label>
        <textarea
          #entry
          [id]="inputId"
          [attr.maxlength]="maxLength() || null"
          [attr.aria-describedby]="error() ? line.id : null"
          [attr.aria-invalid]="!!error() || null"
          [attr.aria-required]="field().isObligatoire || null"
          [disabled]="isLocked()"
          [value]="text() ?? ''"
          (input)="text.set(entry.value)"
        ></textarea>
      </div>
      <qel-control-error #line [text]="error()" />
    </div>
  `,
  styleUrl: './field-box.scss',
  encapsulation: ViewEncapsulation.None,
  imports: [ControlErrorComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TextareaRowComponent extends FieldRowBase {
  /** Follows every letter. */
  readonly text = model<string | null>();
  readonly isLocked = input(false, { transform: booleanAttribute });
  /**
   * Left out or 0, it sets no limit, as `0 || null` drops the attribute. The browser applies it to
   * typing only: a longer text from the parent is not cut.
   */
  readonly maxLength = input<number>();
}
