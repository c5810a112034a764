import type { AbstractControl } from '@angular/forms';

const unsent = new WeakSet<AbstractControl>();

/**
 * Marks what the user entered and the form refused: it was not sent, so the back-end goes on answering the value before
 * it, which must not take its place.
 */
export const markUnsent = (control: AbstractControl, isUnsent = true): unknown =>
  isUnsent ? unsent.add(control) : unsent.delete(control);

export const isUnsent = (control: AbstractControl): boolean => unsent.has(control);

/** Gives such an entry, with its error, to the control that takes the place of another. */
export function carryOver(from: AbstractControl, to: AbstractControl): void {
  if (!unsent.has(from) || to.disabled) return;
  to.setValue(from.value);
  to.markAsDirty();
  to.markAsTouched();
  unsent.add(to);
}
