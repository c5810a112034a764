import { ApplicationRef, DestroyRef, Directive, inject, input, output } from '@angular/core';
import { AbstractControl, FormArray, FormGroup } from '@angular/forms';
import { firstValueFrom } from 'rxjs';
import type { FormChanges } from './form-changes';

/** The field being edited takes its value when it loses the focus. */
const BLUR = 10;

/** On a save button: checks the whole form, with the rules that the back-end answers, before it lets the save go. */
@Directive({ selector: '[qelSubmit]', host: { '(pointerdown)': 'onTouch()', '(click)': 'check()' } })
export class SubmitDirective {
  private readonly app = inject(ApplicationRef);
  private readonly destroyRef = inject(DestroyRef);

  readonly group = input.required<FormGroup>();
  /** The changes on their way: the check waits for their answers, which may add fields and rules. */
  readonly changes = input<Pick<FormChanges<object>, 'failures' | 'settled'>>();

  readonly qelSubmit = output();
  /** The names of the fields to correct, in the order of the form; it may be empty. */
  // eslint-disable-next-line @angular-eslint/no-output-native
  readonly invalid = output<string[]>();
  readonly disabled = output();

  /** The failures known when the finger came: the field that it left is sent, and may fail, before the click. */
  private failures?: number;

  protected onTouch(): void {
    this.failures = this.changes()?.failures;
  }

  protected async check(): Promise<void> {
    const failures = this.failures ?? this.changes()?.failures;
    this.failures = undefined;
    await new Promise((resolve) => setTimeout(resolve, BLUR));
    if (this.changes()) {
      // The user has to see first what became of his entry.
      if (!(await this.changes()!.settled(failures))) return;
      // Draws the last answer, so that its fields are checked.
      this.app.tick();
    }
    if (this.destroyRef.destroyed) return;
    controlsOf(this.group()).forEach(([, control]) => showError(control));
    while (this.group().pending) await firstValueFrom(this.group().events);
    if (this.destroyRef.destroyed) return;
    if (this.group().valid) this.qelSubmit.emit();
    else if (this.group().disabled) this.disabled.emit();
    else this.invalid.emit(controlsOf(this.group()).flatMap(([name, { invalid }]) => (invalid ? [name] : [])));
  }
}

/** Every field with its name, in the order of the form. */
function controlsOf(group: FormGroup | FormArray): [name: string, control: AbstractControl][] {
  return Object.entries(group.controls as Record<string, AbstractControl>).flatMap(([name, control]) =>
    control instanceof FormGroup || control instanceof FormArray ? controlsOf(control) : [[name, control] as const],
  );
}

function showError(control: AbstractControl): void {
  control.markAsDirty();
  control.markAsTouched();
  control.updateValueAndValidity();
}
