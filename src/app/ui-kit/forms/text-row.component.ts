/*
 * Draws a one-line input as a form row, with an optional unit, clear button and error line. Edits
 * leave it in two steps: `text` follows each input event, while `entered` comes with the browser's
 * change event, when the user leaves the field or confirms after editing. A parent can thus follow
 * the typing and still act once per edit.
 */
import {
  ChangeDetectionStrategy,
  Component,
  ViewEncapsulation,
  booleanAttribute,
  input,
  model,
  output,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { ControlErrorComponent } from './control-error.component';
import { FigureDirective } from './figure.directive';
import { FieldRowBase } from './field-row-base';

/** A text that the user types. */
@Component({
  selector: 'qel-text-row',
  template: `
    <div
      class="qel-item"
      [class.is-mandatory]="field().isObligatoire"
      [class.is-not-modifiable]="isLocked()"
      [class.has-error]="!!error()"
    >
      <div class="body">
        <label [id]="labelId" [attr.for]="inputId">{{ field().libelleField }}</label>
        <input
          #entry
          autocomplete="off"
          [id]="inputId"
          [qelFigure]="keyboard() === 'decimal' || keyboard() === 'numeric'"
          [attr.inputmode]="keyboard()"
          [attr.autocapitalize]="keyboard() === 'email' ? 'none' : null"
          [attr.aria-describedby]="error() ? line.id : null"
          [attr.aria-invalid]="!!error() || null"
          [attr.aria-required]="field().isObligatoire || null"
          [attr.placeholder]="hint()"
          [disabled]="isLocked()"
          [value]="text() ?? ''"
          (input)="text.set(entry.value)"
          (change)="entered.emit()"
        />
      </div>
      @if (unit()) {
        <span class="muted">{{ unit() }}</span>
      }
      @if (canClear() && text() && !isLocked()) {
        <button type="button" class="clear" [attr.aria-label]="'vider' | translate" (click)="onClear(entry)">
          <ion-icon name="close-circle" aria-hidden="true" />
        </button>
      }
      <qel-control-error #line [text]="error()" />
    </div>
  `,
  styleUrl: './field-box.scss',
  encapsulation: ViewEncapsulation.None,
  imports: [ControlErrorComponent, FigureDirective, IonIcon, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TextRowComponent extends FieldRowBase {
  /** Follows every letter. */
  readonly text = model<string | null>();
  /** The keyboard that the phone shows: `decimal` has the comma, `numeric` the digits alone. */
  readonly keyboard = input<'decimal' | 'email' | 'numeric'>();
  /** Stands in the row while it is empty. */
  readonly hint = input<string | null>();
  /** What a figure counts. */
  readonly unit = input<string>();
  /**
   * Also hides the clear button, so that a locked text cannot be emptied.
   */
  readonly isLocked = input(false, { transform: booleanAttribute });
  /**
   * Permits the button, which still shows only while there is text to clear.
   */
  readonly canClear = input(false, { transform: booleanAttribute });
  /** The text was changed and the user is done with it. */
  readonly entered = output();

  /**
   * Tells the parent itself what happened, since a value set from code raises neither an input nor
   * a change event in the browser.
   */
  protected onClear(entry: HTMLInputElement): void {
    // Comes before `entered`, so that a listener reading the text finds it already empty.
    this.text.set('');
    this.entered.emit();
    // The tap may have moved the focus to the button, which goes away with the text; the user can
    // type on at once.
    entry.focus();
  }
}
