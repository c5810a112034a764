import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, booleanAttribute, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';

/**
 * One step of an approval, tied to the next by a line. What stands inside is its text; an element marked "below" comes
 * under it and is no part of what a tap chooses.
 */
@Component({
  selector: 'qel-circuit-row',
  templateUrl: './circuit-row.component.html',
  styleUrl: './circuit-row.component.scss',
  imports: [IonIcon, NgTemplateOutlet],
  host: { role: 'listitem', '[class.branch]': 'branch()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CircuitRowComponent {
  /** Runs beside others: branches off from the line. */
  readonly branch = input(false, { transform: booleanAttribute });
  /** Stands in the bubble, unless an icon does. */
  readonly numero = input<number>();
  /** A name of the toolkit's icons, or the address of a picture. */
  readonly icon = input<string>();
  readonly color = input<'success' | 'danger' | 'dark'>();
  /** Several signatories could take this step. */
  readonly hasChoice = input(false, { transform: booleanAttribute });
  /** A tap opens the choice. */
  readonly canChoose = input(false, { transform: booleanAttribute });
  /** What the submitter has to know about the step, translated. */
  readonly problems = input<readonly string[]>([]);

  readonly choose = output();
}
