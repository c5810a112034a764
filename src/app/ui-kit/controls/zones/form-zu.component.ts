/*
 * Keeps the controls of the group "zu" in step with the zone descriptions, and tells the parent of
 * changes and resets. Each change detection compares the group and the zones with those of the
 * last alignment and calls alignControls only when one of them is another object. The parent gets
 * the zone with its new value, or just the number of a zone that was reset.
 */
import { Component, DoCheck, input, output, signal } from '@angular/core';
import { FormGroup } from '@angular/forms';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { FormFieldComponent } from '@app/ui-kit/forms/form-field.component';
import { FormFieldDirective } from '@app/ui-kit/forms/form-field.directive';
import { DayPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { FormDateComponent } from '../dates/form-date.component';
import { FormCheckboxComponent } from '../simple/form-checkbox.component';
import { FormNumberComponent } from '../simple/form-number.component';
import { FormTextComponent } from '../simple/form-text.component';
import { FormZuListeComponent } from './form-zu-liste.component';
import { type Zone, ZoneType } from '@app/domain/expense-form/champs.records';
import { alignControls } from './zone';

/**
 * One shared array: a fresh [] at each check would count as new zones and align the controls again
 * every time.
 */
const NO_ZONES: Zone[] = [];

/** The fields that the company added to its expenses. Their controls live in the form's group "zu". */
@Component({
  selector: 'qel-form-zu',
  templateUrl: './form-zu.component.html',
  styleUrl: './form-zu.component.scss',
  imports: [
    DayPipe,
    FormCheckboxComponent,
    FormDateComponent,
    FormFieldComponent,
    FormFieldDirective,
    FormNumberComponent,
    FormTextComponent,
    FormZuListeComponent,
    IonToggle,
    TranslatePipe,
  ],
})
export class FormZuComponent implements DoCheck {
  readonly group = input.required<FormGroup>();
  /**
   * These zones, not those of `config`, decide which controls exist.
   */
  readonly fields = input<Zone[] | null>();
  /** The zones to draw. */
  readonly config = input<Zone[] | null>();
  readonly changed = output<{ zu: Zone; value: unknown }>();
  readonly reseted = output<number>();

  protected readonly ZoneType = ZoneType;
  protected readonly zu = signal<FormGroup>(new FormGroup({}));
  /**
   * Undefined until the first check, so that one aligns even without any zones.
   */
  private aligned?: Zone[];

  /** The screen may replace the group. */
  ngDoCheck(): void {
    const zu = this.group().get('zu') as FormGroup;
    const zones = this.fields() ?? NO_ZONES;
    // Compares by reference: zones that are changed inside the same array go unnoticed until a new
    // array arrives.
    if (zu === this.zu() && zones === this.aligned) return;
    this.zu.set(zu);
    this.aligned = zones;
    alignControls(zu, zones);
  }

  protected onZuChange(zu: Zone, value: unknown): void {
    // Null and undefined go out as an empty text, while 0 and false stay as they are.
    this.changed.emit({ zu, value: value ?? '' });
  }

  protected onReset({ numero }: Zone): void {
    this.zu().get(`${numero}`)?.reset();
    this.reseted.emit(numero);
  }
}
