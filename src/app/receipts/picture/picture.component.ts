/*
 * Shows one image and falls back to an icon when the browser reports that it cannot load it. The
 * address passes through a list of at most one entry, which the template loops over by address, so
 * a new address makes a new img element instead of changing the old one. The failure mark belongs
 * to the address and starts afresh with the next.
 */
import { ChangeDetectionStrategy, Component, computed, input, linkedSignal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';

/** A photo that fills its place, or a sign in its stead when it cannot be shown. */
@Component({
  selector: 'app-picture',
  template: `
    @if (failed()) {
      <ion-icon name="image-outline" aria-hidden="true" />
    } @else {
      <!-- Another photo is another image: the former one must not show until the new one has come. -->
      @for (address of addresses(); track address) {
        <img alt="" decoding="async" loading="lazy" [src]="address" (error)="failed.set(true)" />
      }
    }
  `,
  styles: `
    :host {
      display: flex;
      flex: none;
      align-items: center;
      justify-content: center;
      overflow: hidden;
      border-radius: var(--radius-s);
      background: var(--color-sunken);
      color: var(--color-text-muted);
      font-size: 24px;
    }

    img {
      width: 100%;
      height: 100%;
      object-fit: inherit;
    }
  `,
  imports: [IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PictureComponent {
  /** Null leaves the place empty. */
  readonly src = input.required<string | null>();

  /**
   * Null gives an empty list and so no img at all; 'a' gives ['a'], and a change to 'b' replaces
   * the element.
   */
  protected readonly addresses = computed(() => [this.src()].filter((src) => src !== null));
  /**
   * Writable, so the error event can set it, yet back to false whenever src changes. Setting the
   * same address again is no change, and the icon then stays.
   */
  protected readonly failed = linkedSignal({ source: this.src, computation: () => false });
}
