/*
 * Renders the address as a button that hands its text to MapSearchService. A null, undefined or
 * empty address renders no button.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { MapSearchService } from './map-search.service';

/** An address that a tap shows on the map. */
@Component({
  selector: 'qel-address',
  template: `
    @if (address(); as text) {
      <button type="button" (click)="map.search(text)">{{ text }}</button>
    }
  `,
  styles: `
    button {
      min-height: 32px;
      padding: 0;
      background: none;
      color: var(--color-primary-text);
      font: inherit;
      text-align: start;
      overflow-wrap: anywhere;
      text-decoration: underline;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AddressComponent {
  /**
   * Required but nullable: a parent must bind it, even when it has no address to give.
   */
  readonly address = input.required<string | null | undefined>();

  /**
   * Protected, not private, because the template calls it.
   */
  protected readonly map = inject(MapSearchService);
}
