import { ChangeDetectionStrategy, Component, input } from '@angular/core';

/** Stands in for a list that has nothing to show; texts and buttons come from the picker. */
@Component({
  selector: 'app-picker-message',
  template: `
    <img [src]="'assets/icon/' + picture() + '.svg'" alt="" />
    <ng-content />
  `,
  host: { class: 'empty-state', role: 'status' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PickerMessageComponent {
  readonly picture = input<'empty' | 'not-found' | 'deconnecte'>('empty');
}
