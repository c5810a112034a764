/*
 * Shows the receipts of an expense in the shared receipt control, or a card saying that there are
 * none. The length of the list alone decides between the two. The flag for a missing receipt only
 * adds a red edge and icon colour to that card, so it has no effect while there are receipts.
 */
import { ChangeDetectionStrategy, Component, booleanAttribute, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { Justificatif } from '@app/domain/receipts/documents.records';
import { FormSelectJustifComponent } from '@app/ui-kit/controls/justifs/form-select-justif.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** The receipts of an expense to look at, or that there are none. */
@Component({
  selector: 'qel-frais-justifs',
  template: `
    @if (justifs().length) {
      <qel-form-select-justif showsZones [justifs]="justifs()" />
    } @else {
      <p class="page-card" [class.missing]="isMissing()">
        <ion-icon name="image" aria-hidden="true" />
        <strong>{{ 'sansJustif' | translate }}</strong>
      </p>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    qel-form-select-justif {
      --justif-height: 160px;
      margin: var(--space-3) var(--space-4);
    }
    p {
      display: flex;
      align-items: center;
      gap: var(--space-3);
    }
    ion-icon {
      font-size: 24px;
    }
    .missing {
      border-inline-start: 4px solid var(--ion-color-danger);

      ion-icon {
        color: var(--color-danger-text);
      }
    }
  `,
  imports: [FormSelectJustifComponent, IonIcon, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FraisJustifsComponent {
  /**
   * The template reads its length without a test for null, so an expense without receipts needs an
   * empty list here. The control gets this same array, not a copy.
   */
  readonly justifs = input.required<Justificatif[]>();
  /** The expense needs one. */
  readonly isMissing = input(false, { transform: booleanAttribute });
}
