import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';

/** Stands in for a list that has nothing to show; texts and buttons come from the picker. */
@Component({
  selector: 'app-picker-message',
  template: `
    <span class="picture"><ion-icon [name]="icon()" aria-hidden="true" /></span>
    <ng-content />
  `,
  host: { class: 'empty-state', role: 'status' },
  styles: `
    .picture {
      display: flex;
      width: 88px;
      height: 88px;
      align-items: center;
      justify-content: center;
      border-radius: var(--radius-full);
      background: var(--color-primary-soft);
      color: var(--color-primary-text);
      font-size: 40px;
    }
  `,
  imports: [IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PickerMessageComponent {
  readonly icon = input('file-tray-outline');
}
