import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';

/** A counter that leads to what it counts. The page listens for taps on the element itself. */
@Component({
  selector: 'qel-home-card',
  template: `
    <button type="button">
      <span class="title">
        <ion-icon [name]="icon()" aria-hidden="true" />
        <strong>{{ count() }}</strong>
      </span>
      <span class="label">{{ label() }}</span>
    </button>
  `,
  styleUrl: './home-card.component.scss',
  imports: [IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HomeCardComponent {
  readonly label = input('');
  readonly count = input<string | number>('');
  readonly icon = input('');
}
