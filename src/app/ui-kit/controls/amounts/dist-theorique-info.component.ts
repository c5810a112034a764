/*
 * Shows a journey's distance with its unit, but only while both address fields hold a value; the
 * figure arrives ready-made in the config and is not computed here.
 */
import { Component, input } from '@angular/core';
import { UniteDistance } from '@app/core/session/user';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import type { DistancierConfig } from '@app/domain/expense-form/champs.records';
import { InfoLineComponent } from './info-line.component';

/** The distance between two addresses, by road. */
@Component({
  selector: 'qel-dist-theorique-info',
  template: `
    @if (distancier().fromField?.value && distancier().toField?.value) {
      <qel-info-line [label]="'distanceTheorique' | translate">
        {{ distancier().value?.distance }}
        {{ (distancier().uniteDistance === UniteDistance.km ? 'km' : 'miles') | translate }}
      </qel-info-line>
    }
  `,
  imports: [InfoLineComponent, TranslatePipe],
})
export class DistTheoriqueInfoComponent {
  readonly distancier = input.required<DistancierConfig>();

  /**
   * Put on the class so that the template can compare with UniteDistance.km; another unit is
   * labelled as miles.
   */
  protected readonly UniteDistance = UniteDistance;
}
