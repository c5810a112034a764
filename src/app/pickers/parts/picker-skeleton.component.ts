/*
 * Draws a short heading bar and nine row bars as an animated placeholder, marked as busy for
 * assistive technology. It takes no inputs, so the parent only has to show or remove it.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';

/** Stands where the list will be. */
@Component({
  selector: 'app-picker-skeleton',
  template: `
    <ion-skeleton-text class="heading" animated />
    <ul class="pick-list">
      @for (row of rows; track row) {
        <li><ion-skeleton-text animated /></li>
      }
    </ul>
  `,
  host: { 'aria-busy': 'true' },
  styleUrl: './pick-list.scss',
  styles: `
    ion-skeleton-text {
      height: 16px;
      margin: 18px var(--space-4);
      border-radius: var(--radius-s);
    }
    .heading {
      width: 60%;
    }
  `,
  imports: [IonSkeletonText],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PickerSkeletonComponent {
  /**
   * The numbers 0 to 8, which serve merely as distinct track keys.
   */
  protected readonly rows = Array.from({ length: 9 }, (_, index) => index);
}
