/*
 * Edits a unit and a rate as one value of an Angular form. The form delivers a pair through
 * writeValue; an edit of either half updates a private copy, and tell() passes it to the form and
 * to the output. The value signal is set in writeValue alone, so it holds the pair last written,
 * while unite and cours hold the latest entries.
 */
import { Component, computed, input, linkedSignal, output, signal } from '@angular/core';
import { ControlValueAccessor, NG_VALUE_ACCESSOR } from '@angular/forms';
import { IonIcon } from '@ionic/angular/ion-icon';
import { ChampFrais } from '@app/domain/expense-form/saisie-frais.records';
import type { UniteCours } from '@app/domain/expense-form/champs.records';
import { EntryDirective } from '@app/ui-kit/forms/entry.directive';
import { FigureDirective } from '@app/ui-kit/forms/figure.directive';
import { DeviseFormatPipe } from '@app/ui-kit/pipes/format.pipes';

export interface UniteCoursChange {
  fieldType: ChampFrais.Unite | ChampFrais.Cours;
  /**
   * The entry as text, for the rate too, although the control keeps that one as a number.
   */
  value: string;
}

/**
 * An exchange rate as a pair: so many units of one currency are worth so much of the other. After an edit the form
 * holds the edit, and the whole pair again once the back-end has answered.
 */
@Component({
  selector: 'qel-unitecours-control',
  templateUrl: './unitecours-control.component.html',
  styleUrl: './unitecours-control.component.scss',
  imports: [DeviseFormatPipe, EntryDirective, FigureDirective, IonIcon],
  providers: [{ provide: NG_VALUE_ACCESSOR, useExisting: UnitecoursControlComponent, multi: true }],
})
export class UnitecoursControlComponent implements ControlValueAccessor {
  readonly readonly = input(false);
  readonly qelChange = output<UniteCoursChange>();

  protected readonly value = signal<UniteCours | null>(null);
  /** The rate, unless it is 1: between two currencies that stands for one that nobody keeps. */
  protected readonly kept = computed(() => (this.value()?.cours === 1 ? undefined : this.value()?.cours));
  /**
   * Follows the readonly input, yet setDisabledState can overwrite it; a later change of readonly
   * computes it anew.
   */
  protected readonly isLocked = linkedSignal(() => this.readonly());
  /**
   * Kept beside the signal so that an edit of one half can send the other along.
   */
  private unite?: number | string;
  private cours?: number;
  /**
   * Undefined until Angular registers its callbacks, hence the optional calls in tell().
   */
  private onChange?: (value: unknown) => void;
  private onTouched?: () => void;

  writeValue(value: UniteCours | null): void {
    this.value.set(value);
    this.unite = value?.unite;
    this.cours = value?.cours;
  }

  registerOnChange(onChange: (value: unknown) => void): void {
    this.onChange = onChange;
  }

  registerOnTouched(onTouched: () => void): void {
    this.onTouched = onTouched;
  }

  setDisabledState(isDisabled: boolean): void {
    // The input wins: when the form enables the control, it stays locked as long as readonly is
    // true.
    this.isLocked.set(isDisabled || this.readonly());
  }

  protected onUnite(unite: string | null): void {
    if (unite === null || this.isLocked()) return;
    this.unite = unite;
    // With a pair of 100 and 0.85, the entry '10' gives the form { unite: '10', cours: 0.85 } as
    // the value of the change, while the output gets just '10'.
    this.tell({ fieldType: ChampFrais.Unite, value: unite }, { unite, cours: this.cours });
  }

  protected onCours(cleanCours: string | null): void {
    if (cleanCours === null || this.isLocked()) return;
    // The number is kept for a later edit of the unit; the form gets the text, under cleanCours
    // and not cours.
    this.cours = Number(cleanCours);
    this.tell({ fieldType: ChampFrais.Cours, value: cleanCours }, { unite: this.unite, cleanCours });
  }

  /**
   * The form is updated before the output emits, so a listener of qelChange already finds the edit
   * in the form.
   */
  private tell(change: UniteCoursChange, pair: unknown): void {
    this.onChange?.({ fieldType: change.fieldType, value: pair });
    this.onTouched?.();
    this.qelChange.emit(change);
  }
}
