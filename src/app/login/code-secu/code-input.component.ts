/*
 * Takes a short numeric code through one real text field and mirrors its length as a row of dots.
 * Each input event is reduced to digits, stored in the code signal and emitted; the parent hears
 * of completion separately and can empty the field through reset.
 */
import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  computed,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';

const LENGTH = 4;

/** Four digits, each shown as a dot. */
@Component({
  selector: 'app-code-input',
  template: `
    <input
      #field
      inputmode="numeric"
      pattern="[0-9]*"
      autocomplete="off"
      [attr.aria-label]="label()"
      [value]="code()"
      (input)="onInput(field.value)"
    />
    <div class="dots" aria-hidden="true">
      @for (isTyped of dots(); track $index) {
        <i [class.typed]="isTyped"></i>
      }
    </div>
  `,
  styleUrl: './code-input.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CodeInputComponent {
  readonly label = input.required<string>();
  readonly codeChanged = output<string>();
  readonly codeCompleted = output<string>();

  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');

  protected readonly code = signal('');
  protected readonly dots = computed(() => Array.from({ length: LENGTH }, (_, index) => index < this.code().length));

  reset(): void {
    this.code.set('');
    this.focus();
  }

  focus(): void {
    this.field().nativeElement.focus();
  }

  protected onInput(text: string): void {
    // Handles pasted text too: '12a345' becomes '12345', then '1234'.
    const code = text.replace(/\D/g, '').slice(0, LENGTH);
    // The field may hold a letter that the signal never saw.
    this.field().nativeElement.value = code;
    this.code.set(code);
    // Emitted for partial codes as well, and before codeCompleted, so a listener to both sees the
    // change first.
    this.codeChanged.emit(code);
    if (code.length === LENGTH) this.codeCompleted.emit(code);
  }
}
