import {
  DestroyRef,
  Directive,
  ElementRef,
  OnChanges,
  OutputEmitterRef,
  effect,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import { ControlValueAccessor, NG_VALUE_ACCESSOR, type ValidationErrors } from '@angular/forms';
import { plainDecimal, writeDecimal } from './decimal';
import { FigureDirective } from './figure.directive';
import { FormFieldComponent } from './form-field.component';

/** A value for an input without a control of its own, and the record that it came with: a new record writes it anew. */
interface EntryText {
  readonly text: unknown;
  readonly of: unknown;
}

/**
 * Binds a text input to its control. When the form is redrawn under the fingers of the user, what he is typing stays,
 * unless the back-end has another value for this very field.
 *
 * With `qelFigure` on the input, its outputs tell plain decimals. What is no number stays as it is and is no change: it
 * keeps the form from being saved.
 */
@Directive({
  selector: 'input[qelEntry], textarea[qelEntry]',
  exportAs: 'qelEntry',
  providers: [{ provide: NG_VALUE_ACCESSOR, useExisting: EntryDirective, multi: true }],
  host: {
    '[attr.aria-describedby]': 'frame?.errorId()',
    '[attr.aria-invalid]': '!!frame?.errorId() || isRefused() || null',
    '[attr.aria-required]': 'frame?.config()?.isObligatoire || null',
    '(input)': 'onInput()',
    '(change)': 'settle()',
    '(blur)': 'onBlur()',
  },
})
export class EntryDirective implements ControlValueAccessor, OnChanges {
  private readonly destroyRef = inject(DestroyRef);
  private readonly element = inject<ElementRef<HTMLInputElement | HTMLTextAreaElement>>(ElementRef).nativeElement;
  private readonly figure = inject(FigureDirective, { optional: true, self: true });
  protected readonly frame = inject(FormFieldComponent, { optional: true });

  readonly qelEntry = input<EntryText | ''>();
  /** The figure that a new one will be near to, where that is known: "1,085" can be read in two ways. */
  readonly near = input<number>();

  /** The text was changed and the user is done with it. */
  readonly entered = output<string>();
  /** The input was left, changed or not. Null for what is no number. */
  readonly left = output<string | null>();

  /** Holds what is no number. */
  readonly isRefused = signal(false);

  /** The text that the back-end knows, or will once the last change has reached it. */
  private known = '';
  private onChange?: (text: string) => void;
  private onTouched?: () => void;

  constructor() {
    const isNumber = (): ValidationErrors | null => (this.isNoNumber() ? { notANumber: true } : null);
    // Each answer brings another control.
    effect((onCleanup) => {
      const control = this.figure && this.frame?.control();
      control?.addValidators(isNumber);
      onCleanup(() => control?.removeValidators(isNumber));
    });
  }

  ngOnChanges(): void {
    const entry = this.qelEntry();
    if (entry) this.writeValue(entry.text);
  }

  writeValue(value: unknown): void {
    const text = asText(value);
    const shown = this.element.value;
    const isEntered = document.activeElement === this.element;
    // A control of its own is given a refused text again.
    const isUnsettled = shown !== this.known && (isEntered || (!!this.qelEntry() && this.isRefused()));
    if (shown !== text && !(isUnsettled && isSame(text, this.known))) {
      this.element.value = text;
      this.isRefused.set(this.isNoNumber());
      if (isEntered) this.figure?.select();
    }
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
    const isRefused = this.isNoNumber();
    const isOther = isRefused !== this.isRefused();
    this.isRefused.set(isRefused);
    this.onTouched?.();
    if (isOther) {
      this.frame?.control().markAsDirty();
      this.frame?.control().updateValueAndValidity();
    }
    if (isRefused || this.element.value === this.known) return;
    this.known = this.element.value;
    this.tell(this.entered);
  }

  /**
   * An input that is taken off the screen loses the focus on its way out, which is no change by the user: by the time
   * the report leaves, it is gone.
   */
  private tell(output: OutputEmitterRef<string> | OutputEmitterRef<string | null>): void {
    const text = this.figure ? plainDecimal(this.element.value, this.near()) : this.element.value;
    queueMicrotask(() => {
      if (!this.destroyRef.destroyed) output.emit(text!);
    });
  }

  private isNoNumber(): boolean {
    return !!this.figure && plainDecimal(this.element.value) === null;
  }
}

function asText(value: unknown): string {
  if (typeof value === 'number') return writeDecimal(value);
  return value === null || value === undefined ? '' : `${value as string}`;
}

const isSame = (a: string, b: string): boolean => a.replace(',', '.') === b.replace(',', '.');
