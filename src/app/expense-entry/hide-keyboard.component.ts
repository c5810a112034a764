/*
 * Offers a button that sends the keyboard away on Android. The owner calls `show`; the button goes
 * again when the focus leaves a field, when the keyboard is hidden, or on a click. Cancelling
 * `mousedown` keeps the focus in the text, as its loss would remove the button before the click
 * arrives.
 */
import { ChangeDetectionStrategy, Component, DestroyRef, inject, signal } from '@angular/core';
import { IonFabButton } from '@ionic/angular/ion-fab-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { DeviceService } from '@app/phone/device.service';
import { ScreenService } from '@app/phone/screen.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** On Android the keyboard stays in front of a long text until it is sent away. The screen says when it comes. */
@Component({
  selector: 'qel-hide-keyboard',
  template: `
    @if (isShown()) {
      <ion-fab-button [attr.aria-label]="'fermer' | translate" (mousedown)="$event.preventDefault()" (click)="hide()">
        <ion-icon name="keypad" aria-hidden="true" />
      </ion-fab-button>
    }
  `,
  styles: `
    :host {
      right: var(--space-4);
      bottom: 30px;
    }
  `,
  imports: [IonFabButton, IonIcon, TranslatePipe],
  host: { '(document:focusout)': 'isShown.set(false)' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HideKeyboardComponent {
  private readonly isAndroid = inject(DeviceService).phoneSystem === 'android';
  private readonly screen = inject(ScreenService);

  protected readonly isShown = signal(false);

  constructor() {
    // What the registration returns is run on destroy, so the screen service does not keep calling
    // a component that is gone.
    inject(DestroyRef).onDestroy(this.screen.onKeyboardHidden(() => this.isShown.set(false)));
  }

  show(): void {
    // On other systems this sets false, so callers need not check the phone themselves.
    this.isShown.set(this.isAndroid);
  }

  protected async hide(): Promise<void> {
    this.isShown.set(false);
    await this.screen.hideKeyboard();
  }
}
