/*
 * Switches between a list of receipts and the declaration that there is none. The declaration is
 * offered while the list is empty and the config allows it, and the list is hidden once the
 * declaration is made. An effect copies the declaration from the config into the form group, and
 * the user's switch writes it there before reporting it.
 */
import { Component, computed, effect, input, output } from '@angular/core';
import { FormControl } from '@angular/forms';
import { ChampFrais } from '@app/domain/expense-form/saisie-frais.records';
import type { JustifConfig } from '@app/domain/expense-form/champs.records';
import { FormControlBase } from '@app/ui-kit/forms/form-control-base';
import { FormNoJustifComponent } from './form-no-justif.component';
import { FormSelectJustifComponent } from './form-select-justif.component';

/**
 * Pairs a change with the field it concerns: a boolean for the declaration, a string for a removed
 * receipt.
 */
interface JustifChange<T> {
  fieldType: ChampFrais;
  value: T;
}

/** The receipts of an expense, or the declaration that there is none. */
@Component({
  selector: 'qel-form-justif',
  template: `
    @if (!justifs().length && config().displayCasePasDeJustif) {
      <qel-form-no-justif
        [value]="config().noJustificatifValue"
        [hasError]="hasError()"
        [isModifiable]="config().isModifiable"
        (qelChange)="onSwitch($event.value)"
      />
    }
    @if (!config().noJustificatifValue) {
      <qel-form-select-justif
        [justifs]="justifs()"
        [hasError]="hasError()"
        [isModifiable]="config().isModifiable"
        [isObligatoire]="config().isObligatoire"
        (qelAddJustif)="qelAddJustif.emit()"
        (qelRemoveJustif)="qelRemoveJustif.emit({ fieldType: ChampFrais.JustifRemove, value: $event })"
      />
    }
  `,
  imports: [FormNoJustifComponent, FormSelectJustifComponent],
})
export class FormJustifComponent extends FormControlBase<JustifChange<boolean>, JustifConfig> {
  readonly hasError = input(false);
  readonly qelAddJustif = output();
  readonly qelRemoveJustif = output<JustifChange<string>>();

  protected readonly ChampFrais = ChampFrais;
  /**
   * A missing value counts as an empty list.
   */
  protected readonly justifs = computed(() => this.config().value ?? []);

  constructor() {
    super();
    // Runs again whenever the config changes, so the form follows each new declaration.
    effect(() => this.declare());
  }

  protected onSwitch(value: boolean): void {
    // Skipped if the companion control doesn't exist yet; the report goes out either way.
    this.group.get('noJustificatif')?.setValue(value);
    this.report({ fieldType: ChampFrais.NoJustificatif, value });
  }

  /** Tells the form's rules of the declaration: a companion control, and a list that does not count as empty. */
  private declare(): void {
    const { noJustificatifValue, isObligatoire } = this.config();
    const companion = this.group.get('noJustificatif');
    // Reuses the companion if there is one, and turns null or undefined into false.
    if (companion) companion.setValue(!!noJustificatifValue);
    else this.group.addControl('noJustificatif', new FormControl(!!noJustificatifValue));
    // An outer array of length 1 passes a required check, which an empty array would fail.
    if (noJustificatifValue && isObligatoire) this.control().setValue([[]]);
  }
}
