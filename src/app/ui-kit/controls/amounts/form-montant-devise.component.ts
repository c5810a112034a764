/*
 * Supplies an external template with the field configuration, the form and the keyboard to ask for
 * when an amount and its currency are entered. A single output carries the edits, with the field
 * type beside the value so that a listener can tell which field changed. The keyboard follows from
 * the platform, read once at creation, and from whether negative expenses are forbidden.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import type { FormGroup } from '@angular/forms';
import { IonIcon } from '@ionic/angular/ion-icon';
import { ChampFrais } from '@app/domain/expense-form/saisie-frais.records';
import { DeviceService } from '@app/phone/device.service';
import { ControlErrorContainerDirective } from '@app/ui-kit/forms/control-error-container.directive';
import { FormFieldComponent } from '@app/ui-kit/forms/form-field.component';
import { FormFieldDirective } from '@app/ui-kit/forms/form-field.directive';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { FormDeviseComponent } from '../choices/form-devise.component';
import { FormNumberComponent } from '../simple/form-number.component';
import type { MontantDeviseConfig } from '@app/domain/expense-form/champs.records';

/** What the receipt says: an amount and its currency, side by side in one box. */
@Component({
  selector: 'qel-form-montant-devise',
  templateUrl: './form-montant-devise.component.html',
  styleUrl: './form-montant-devise.component.scss',
  imports: [
    ControlErrorContainerDirective,
    FormDeviseComponent,
    FormFieldComponent,
    FormFieldDirective,
    FormNumberComponent,
    IonIcon,
    TranslatePipe,
  ],
})
export class FormMontantDeviseComponent {
  private readonly isIos = inject(DeviceService).platform === 'ios';

  readonly config = input.required<MontantDeviseConfig>();
  readonly form = input.required<FormGroup>();
  readonly hasSameMontantOcr = input<boolean>();
  readonly isModifiable = input<boolean>();
  /**
   * With the default, false, an iPhone gets the 'text' keyboard, the one of the three on which a
   * minus can be typed there.
   */
  readonly isFraisNegatifsForbidden = input(false);
  readonly qelChange = output<{ fieldType: ChampFrais; value: string | number | null }>();

  /**
   * Makes the enum reachable from the template, which sees members of the class only.
   */
  protected readonly ChampFrais = ChampFrais;
  /** The number keys of an iPhone have neither comma nor minus, its decimal keys no minus. */
  protected readonly keyboard = computed(() => {
    // Off the iPhone the ban on negative expenses plays no part: the answer is 'numeric' either
    // way.
    if (!this.isIos) return 'numeric';
    return this.isFraisNegatifsForbidden() ? 'decimal' : 'text';
  });
}
