import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { BadgeColor } from '@app/core/enums';

const COLOURS: Readonly<Partial<Record<BadgeColor, string>>> = {
  [BadgeColor.Green]: 'qel-badge-green',
  [BadgeColor.Red]: 'qel-badge-red',
  [BadgeColor.Gray]: 'qel-badge-gray',
  [BadgeColor.Blue]: 'qel-badge-blue',
};

/** The state of a note, an advance or a trip in a word; the text comes translated. */
@Component({
  selector: 'qel-badge',
  template: `<span [class]="classes()">{{ text() }}</span>`,
  styleUrl: './badge.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BadgeComponent {
  readonly text = input<string | null>();
  readonly type = input<BadgeColor | null>(BadgeColor.Green);
  /** Any text but the empty one counts as set. */
  readonly small = input<boolean | string>(false);

  protected readonly classes = computed(() => {
    const type = this.type();
    const colour = typeof type === 'number' ? (COLOURS[type] ?? '') : '';
    return `qel-badge ${colour} ${this.small() ? 'small' : ''}`;
  });
}
