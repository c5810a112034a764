import { Component, DestroyRef, OnInit, computed, inject, input, output, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ControlValueAccessor, NG_VALUE_ACCESSOR } from '@angular/forms';
import { Observable, exhaustMap } from 'rxjs';
import { ActionService } from '@app/core/overlays/action.service';
import type { ModalResult } from '@app/core/overlays/modal.service';
import { FormFieldComponent } from './form-field.component';

/** Shows a chosen item; a tap opens the picker that replaces it. */
@Component({
  selector: 'qel-picker-control',
  template: `
    <button
      type="button"
      class="value"
      aria-haspopup="dialog"
      [id]="frame?.inputId"
      [attr.aria-labelledby]="frame && frame.labelId + ' ' + frame.inputId"
      [attr.aria-describedby]="frame?.errorId()"
      [disabled]="isDisabled()"
    >
      {{ text() }}
    </button>
  `,
  providers: [{ provide: NG_VALUE_ACCESSOR, useExisting: PickerControlComponent, multi: true }],
})
export class PickerControlComponent<T = unknown> implements ControlValueAccessor, OnInit {
  private readonly actions = inject(ActionService);
  private readonly destroyRef = inject(DestroyRef);
  protected readonly frame = inject(FormFieldComponent, { optional: true });

  readonly openPicker = input.required<Observable<unknown>>();
  readonly openModal = input.required<() => Promise<ModalResult<T>>>();
  readonly formatter = input.required<(item: T) => string>();
  /** With it, the platform's own rule is attached to the control. */
  readonly required = input(false);
  readonly qelChange = output<T | null>();

  protected readonly isDisabled = signal(false);
  protected readonly text = computed(() => {
    const value = this.value();
    return value === null || value === undefined ? '' : this.formatter()(value);
  });
  private readonly value = signal<T | null | undefined>(null);
  private onChange?: (value: T | null) => void;
  private onTouched?: () => void;

  ngOnInit(): void {
    this.openPicker()
      .pipe(
        // A second tap while the first still opens its picker would open another.
        exhaustMap(() => this.choose()),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe();
  }

  writeValue(value: T | null): void {
    this.value.set(value);
  }

  registerOnChange(onChange: (value: T | null) => void): void {
    this.onChange = onChange;
  }

  registerOnTouched(onTouched: () => void): void {
    this.onTouched = onTouched;
  }

  setDisabledState(isDisabled: boolean): void {
    this.isDisabled.set(isDisabled);
  }

  private async choose(): Promise<void> {
    if (this.isDisabled()) return;
    try {
      const { data = null, role } = await this.openModal()();
      // A picker swiped away or left by Escape brings no data either, and must not empty the field.
      if (role !== 'select' || this.destroyRef.destroyed) return;
      this.value.set(data);
      this.onChange?.(data);
      this.onTouched?.();
      this.qelChange.emit(data);
    } catch (error) {
      // The field keeps its value and can be tapped again.
      this.actions.tell(error, 'listeNonChargee');
    }
  }
}
