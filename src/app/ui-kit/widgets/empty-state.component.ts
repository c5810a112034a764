import { ChangeDetectionStrategy, Component, input } from '@angular/core';

/** Stands in for a list that has nothing to show; texts and buttons come from the screen. */
@Component({
  selector: 'qel-empty-state',
  template: `
    <img [src]="'assets/icon/' + picture() + '.svg'" alt="" />
    <ng-content />
  `,
  host: { class: 'empty-state', role: 'status' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EmptyStateComponent {
  readonly picture = input<'empty' | 'not-found' | 'deconnecte'>('empty');
}
