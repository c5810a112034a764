/*
 * Lays out two places or times one above the other, in a grid with icons on the left and texts on
 * the right. Between them stands the icon named by way or, without one, a dotted line. With onMap
 * set, both texts become address components whose tap opens the map; otherwise they are plain
 * text.
 */
import { ChangeDetectionStrategy, Component, booleanAttribute, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { AddressComponent } from './address.component';

/** From one place or time to another. */
@Component({
  selector: 'qel-stops',
  template: `
    <ion-icon name="ellipse-outline" aria-hidden="true" />
    @if (onMap()) {
      <qel-address [address]="from()" />
    } @else {
      <span>{{ from() }}</span>
    }
    @if (way(); as arrow) {
      <ion-icon class="way" [name]="arrow" aria-hidden="true" />
    } @else {
      <i aria-hidden="true"></i>
    }
    <ion-icon class="last" [name]="end()" aria-hidden="true" />
    @if (onMap()) {
      <qel-address class="last" [address]="to()" />
    } @else {
      <span class="last">{{ to() }}</span>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: 20px 1fr;
      align-items: center;
      gap: var(--space-1) var(--space-2);
    }
    ion-icon {
      color: var(--color-primary-text);
      font-size: 20px;
    }
    .way,
    i {
      grid-column: 1;
      justify-self: center;
    }
    i {
      height: 16px;
      border-inline-start: 3px dotted var(--color-text-muted);
    }
    .last {
      grid-row: 3;
    }
  `,
  imports: [AddressComponent, IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StopsComponent {
  /**
   * When this is null or empty, its element still takes the grid cell, so the rows below keep
   * their places.
   */
  readonly from = input.required<string | null | undefined>();
  /**
   * Icon and text of this end are pinned to the third row by the class last, which leaves the
   * second to the arrow or dots.
   */
  readonly to = input.required<string | null | undefined>();
  /** Icon beside the second. */
  readonly end = input('location-outline');
  /** Icon between the two, dots otherwise. */
  readonly way = input<string>();
  /** A tap on either shows it on the map. */
  readonly onMap = input(false, { transform: booleanAttribute });
}
