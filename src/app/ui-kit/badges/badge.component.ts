import { Component, input } from '@angular/core';
import { BadgeColor } from '@app/domain/format/state-texts';

/** The state of a note, an advance or a trip. */
@Component({
  selector: 'qel-badge',
  template: `
    <span
      class="qel-badge"
      [class.qel-badge-blue]="type() === BadgeColor.Blue"
      [class.qel-badge-gray]="type() === BadgeColor.Gray"
      [class.qel-badge-green]="type() === BadgeColor.Green"
      [class.qel-badge-red]="type() === BadgeColor.Red"
      [class.small]="small()"
      >{{ text() }}</span
    >
  `,
  styleUrl: './badge.component.scss',
})
export class BadgeComponent {
  readonly text = input<string | null>();
  readonly type = input<BadgeColor | null>(BadgeColor.Green);
  /** As an attribute any text counts, none and "false" included. */
  readonly small = input(false, { transform: (value: boolean | string) => value === '' || !!value });

  protected readonly BadgeColor = BadgeColor;
}
