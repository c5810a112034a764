import { DestroyRef, Directive, ElementRef, OnChanges, OutputEmitterRef, inject, input, output } from '@angular/core';
import { ControlValueAccessor, NG_VALUE_ACCESSOR } from '@angular/forms';
import { writeDecimal } from './decimal';
import { FormFieldComponent } from './form-field.component';

/** A value for an input without a control of its own, and the record that it came with: a new record writes it anew. */
interface EntryText {
  readonly text: unknown;
  readonly of: unknown;
}

/**
 * Binds a text input to its control. When the form is redrawn under the fingers of the user, what he is typing stays,
 * unless the back-end has another value for this very field.
 */
@Directive({
  selector: 'input[qelEntry], textarea[qelEntry]',
  providers: [{ provide: NG_VALUE_ACCESSOR, useExisting: EntryDirective, multi: true }],
  host: {
    '[attr.aria-describedby]': 'frame?.errorId()',
    '[attr.aria-invalid]': '!!frame?.errorId() || null',
    '[attr.aria-required]': 'frame?.config()?.isObligatoire || null',
    '(input)': 'onInput()',
    '(change)': 'settle()',
    '(blur)': 'onBlur()',
  },
})
export class EntryDirective implements ControlValueAccessor, OnChanges {
  private readonly destroyRef = inject(DestroyRef);
  private readonly element = inject<ElementRef<HTMLInputElement | HTMLTextAreaElement>>(ElementRef).nativeElement;
  protected readonly frame = inject(FormFieldComponent, { optional: true });

  readonly qelEntry = input<EntryText | ''>();

  /** The text was changed and the user is done with it. */
  readonly entered = output<string>();
  /** The input was left, changed or not. */
  readonly left = output<string>();

  /** The text that the back-end knows, or will once the last change has reached it. */
  private known = '';
  private onChange?: (text: string) => void;
  private onTouched?: () => void;

  ngOnChanges(): void {
    const entry = this.qelEntry();
    if (entry) this.writeValue(entry.text);
  }

  writeValue(value: unknown): void {
    const text = asText(value);
    const shown = this.element.value;
    const isTyping = shown !== this.known && document.activeElement === this.element;
    if (shown !== text && !(isTyping && isSame(text, this.known))) this.element.value = text;
    this.known = text;
  }

  registerOnChange(onChange: (text: string) => void): void {
    this.onChange = onChange;
    if (this.element.value !== this.known) this.onInput();
  }

  registerOnTouched(onTouched: () => void): void {
    this.onTouched = onTouched;
  }

  setDisabledState(isDisabled: boolean): void {
    this.element.disabled = isDisabled;
  }

  protected onInput(): void {
    this.onChange?.(this.element.value);
  }

  protected onBlur(): void {
    this.settle();
    this.tell(this.left);
  }

  /** The control takes its value before anybody hears of it. */
  protected settle(): void {
    this.onTouched?.();
    if (this.element.value === this.known) return;
    this.known = this.element.value;
    this.tell(this.entered);
  }

  /**
   * An input that is taken off the screen loses the focus on its way out, which is no change by the user: by the time
   * the report leaves, it is gone.
   */
  private tell(output: OutputEmitterRef<string>): void {
    const text = this.element.value;
    queueMicrotask(() => {
      if (!this.destroyRef.destroyed) output.emit(text);
    });
  }
}

function asText(value: unknown): string {
  if (typeof value === 'number') return writeDecimal(value);
  return value === null || value === undefined ? '' : `${value as string}`;
}

const isSame = (a: string, b: string): boolean => a.replace(',', '.') === b.replace(',', '.');
