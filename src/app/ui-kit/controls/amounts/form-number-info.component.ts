/*
 * Warns when a distance goes beyond a limit, and names the limit: limite2 for a blocking excess,
 * limite1 for a mere warning. The computed excess selects the message, and a number that is not a
 * distance produces none.
 */
import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import type { SaisieFrais } from '@app/domain/expense-form/saisie-frais.records';
import { InfoLineComponent } from './info-line.component';
import { LIMIT_STYLE } from './limit-style';

/** Which limit a distance exceeds. */
@Component({
  selector: 'qel-form-number-info',
  template: `
    @switch (excess()) {
      @case (4) {
        <p>
          <ion-icon name="alert-circle" color="danger" aria-hidden="true" />
          {{ 'depassementDeLimiteBloquante' | translate }}
        </p>
        <qel-info-line [label]="'distanceAutorisee' | translate">{{ frais().nombreField?.limite2 }}</qel-info-line>
      }
      @case (2) {
        <p>
          <ion-icon name="alert-circle" color="warning" aria-hidden="true" />
          {{ 'distanceLimiteAvertissante' | translate }} = {{ frais().nombreField?.limite1 }}
        </p>
      }
    }
  `,
  styles: LIMIT_STYLE,
  imports: [InfoLineComponent, IonIcon, TranslatePipe],
})
export class FormNumberInfoComponent {
  readonly frais = input.required<Pick<SaisieFrais, 'nombreField'>>();

  protected readonly excess = computed(() => {
    // The empty object keeps the destructuring from throwing when nombreField is null or missing;
    // both values are then undefined.
    const { typeLibelle, typeDepassement } = this.frais().nombreField ?? {};
    const isDistance = Number(typeLibelle) === 2;
    // A distance (typeLibelle 2) with typeDepassement 4 gives 4 and the blocking message; the same
    // excess with typeLibelle 1 gives 0, which matches no case. A missing typeDepassement becomes
    // NaN and shows nothing either.
    return isDistance ? Number(typeDepassement) : 0;
  });
}
