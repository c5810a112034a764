/*
 * Draws four pulsing bars while `hasFailed` is false and an error block once it is true; nothing
 * is loaded here, and a tap on retry is only passed up to the parent.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';

/** Stands where the fields will be, and lets the user try again when they did not come. */
@Component({
  selector: 'qel-form-placeholder',
  template: `
    @if (hasFailed()) {
      <qel-load-failed text="errHappen" (retry)="retry.emit()" />
    } @else {
      @for (row of [1, 2, 3, 4]; track row) {
        <ion-skeleton-text animated />
      }
    }
  `,
  styles: `
    :host {
      display: block;
    }
    ion-skeleton-text {
      height: 64px;
      margin-block: var(--space-2);
      border-radius: var(--radius-m);
    }
  `,
  imports: [IonSkeletonText, LoadFailedComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FormPlaceholderComponent {
  /**
   * Required, so the parent has to say which face shows; setting it back to false brings the bars
   * back.
   */
  readonly hasFailed = input.required<boolean>();
  readonly retry = output();
}
