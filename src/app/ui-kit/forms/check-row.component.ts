/*
 * Draws a labelled checkbox whose state belongs to the parent: the tick and the lock come in as
 * inputs, and a change by the user goes out as an event.
 */
import { ChangeDetectionStrategy, Component, ViewEncapsulation, booleanAttribute, input, output } from '@angular/core';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { FieldRowBase } from './field-row-base';

/** Something that is so or not. */
@Component({
  selector: 'qel-check-row',
  template: `
    <div class="qel-item" [class.is-not-modifiable]="isLocked()">
      <ion-checkbox
        class="body"
        justify="space-between"
        [checked]="isTicked()"
        [disabled]="isLocked()"
        (ionChange)="ticked.emit($event.detail.checked)"
      >
        {{ field().libelleField }}
      </ion-checkbox>
    </div>
  `,
  styleUrls: ['./field-box.scss', './check-row.component.scss'],
  encapsulation: ViewEncapsulation.None,
  imports: [IonCheckbox],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CheckRowComponent extends FieldRowBase {
  /**
   * The transform lets the bare attribute in a template count as true.
   */
  readonly isTicked = input(false, { transform: booleanAttribute });
  readonly isLocked = input(false, { transform: booleanAttribute });
  /**
   * Carries the state after the change. The row does not store it, so the parent has to pass it
   * back through `isTicked`.
   */
  readonly ticked = output<boolean>();
}
