import { Component, inject, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { OwnWindow } from '@app/core/overlays/own-window';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** The card at the foot of the screen that every first-use modal consists of. A tap beside it closes the modal. */
@Component({
  selector: 'qel-onboard-card',
  // A text key, not a tooltip.
  host: { '[attr.title]': 'null' },
  templateUrl: './onboard-card.component.html',
  styleUrl: './onboard-card.component.scss',
  imports: [IonButton, IonContent, IonIcon, TranslatePipe],
})
export class OnboardCardComponent {
  readonly image = input.required<string>();
  readonly title = input.required<TextKey>();
  readonly icon = input<string>();
  readonly button = input<TextKey>('jaiCompris');
  readonly disabled = input(false);
  readonly submitted = output();

  private readonly ownWindow = inject(OwnWindow);

  protected onBackdropDismiss({ target, currentTarget }: Event): void {
    if (target === currentTarget) void this.ownWindow.close(undefined, 'backdrop');
  }
}
