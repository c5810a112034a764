/*
 * Draws a receipt in a fixed box of 56 by 72 pixels, cropped to fill it, with a coloured edge when
 * used and a shield when certified.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';

/** The small picture of a receipt. */
@Component({
  selector: 'app-receipt-thumbnail',
  template: `
    <img [src]="src()" alt="" loading="lazy" />
    @if (isCertified()) {
      <ion-icon name="shield-checkmark" color="success" aria-hidden="true" />
    }
  `,
  host: { '[class.is-used]': 'isUsed()' },
  styles: `
    :host {
      position: relative;
      display: block;
      flex: none;
      width: 56px;
      height: 72px;
      border-radius: var(--radius-s);
      background: var(--color-sunken);
      overflow: hidden;
    }
    :host(.is-used) {
      border-inline-start: 4px solid var(--ion-color-success);
    }
    img {
      width: 100%;
      height: 100%;
      object-fit: cover;
    }
    ion-icon {
      position: absolute;
      right: 2px;
      bottom: 2px;
      border-radius: var(--radius-full);
      background: var(--color-surface);
      font-size: 20px;
    }
  `,
  imports: [IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ReceiptThumbnailComponent {
  /**
   * Bound as it stands, so the parent must hand over a complete address; loading is left to the
   * browser until the picture comes near the view.
   */
  readonly src = input.required<string>();
  /**
   * The shield is hidden from screen readers and the picture has an empty alt, so neither is
   * announced here.
   */
  readonly isCertified = input(false);
  /** It belongs to a note already. */
  readonly isUsed = input(false);
}
