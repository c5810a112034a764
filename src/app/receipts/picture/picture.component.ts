import { ChangeDetectionStrategy, Component, input, linkedSignal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';

/** A photo that fills its place, or a sign in its stead when it cannot be shown. */
@Component({
  selector: 'app-picture',
  template: `
    @if (failed()) {
      <ion-icon name="image-outline" aria-hidden="true" />
    } @else {
      <img alt="" decoding="async" loading="lazy" [src]="src()" (error)="failed.set(true)" />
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
  readonly src = input.required<string>();

  protected readonly failed = linkedSignal({ source: this.src, computation: () => false });
}
