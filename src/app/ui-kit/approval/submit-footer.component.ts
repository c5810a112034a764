/*
 * Puts one wide button at the foot of a page and emits next when the foot is tapped. The click is
 * handled on the whole footer, not on the button, so content placed inside the footer counts as
 * well: a click on it bubbles up unless it is stopped there.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** The one way on at the foot of a page. */
@Component({
  selector: 'qel-submit-footer',
  template: `
    <ion-footer (click)="onTap()">
      <ion-toolbar>
        <ion-button expand="block" [disabled]="disabled()">
          {{ text() | translate }}
          @if (icon(); as name) {
            <ion-icon slot="end" [name]="name" aria-hidden="true" />
          }
        </ion-button>
        <ng-content />
      </ion-toolbar>
    </ion-footer>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
  imports: [IonButton, IonFooter, IonIcon, IonToolbar, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SubmitFooterComponent {
  readonly text = input<TextKey>('remettreNoteControle');
  /**
   * Null or an empty name leaves the icon out.
   */
  readonly icon = input<string | null>('send');
  readonly disabled = input(false);

  readonly next = output();

  /** Anywhere on the foot of the page, which is easier to hit than the button. */
  protected onTap(): void {
    // The disabled button does not block taps beside it, which still arrive here; without this
    // test they would emit next.
    if (!this.disabled()) this.next.emit();
  }
}
