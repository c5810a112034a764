/*
 * Shows a postal address and passes what the user does on to the store it is given. It keeps no
 * state of its own: address, errors and canLocate are signals of the store, so the view follows
 * them even with OnPush.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { ChoiceRowComponent } from '@app/ui-kit/forms/choice-row.component';
import { TextRowComponent } from '@app/ui-kit/forms/text-row.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import type { DetailsStore } from './details.store';

/** The postal address of one half of the contact page, and where on the map it was found. */
@Component({
  selector: 'app-postal-address',
  templateUrl: './postal-address.component.html',
  styles: `
    .place {
      display: flex;
      align-items: center;
      gap: var(--space-2);
      margin: var(--space-3) var(--space-1);
      color: var(--color-text-muted);
      font-size: var(--text-s);
    }

    .place ion-icon {
      flex: none;
      font-size: 20px;
    }

    .place ion-icon,
    .unknown {
      color: var(--icons-actions-warn-dark-active);
    }
  `,
  imports: [ChoiceRowComponent, IonButton, IonIcon, TextRowComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PostalAddressComponent {
  /**
   * Picks only members whose types do not depend on the form, so the home store and the work store
   * both fit. A member that the template newly needs has to be added to this list.
   */
  readonly details =
    input.required<
      Pick<
        DetailsStore,
        'address' | 'canLocate' | 'changeAddress' | 'errors' | 'getGeoLocAdresse' | 'onChangeAdresse1' | 'onChangeVille'
      >
    >();
}
