import { Injectable, inject } from '@angular/core';
import { ToastController } from '@ionic/angular/toast-controller';
import { overlayText } from '@app/core/texts/html';
import { TranslateService } from '@app/core/texts/translate.service';

/** The short messages at the foot of the screen. Their texts come translated; a duration of 0 waits for the user. */
@Injectable({ providedIn: 'root' })
export class ToastService {
  private readonly controller = inject(ToastController);
  private readonly translate = inject(TranslateService);

  info(message: string): void {
    void this.show(message, 2000, 'dark', 'dark');
  }

  success(message: string): void {
    void this.show(message, 2000, 'success', 'success');
  }

  error(message: string, duration = 4000): void {
    void this.show(message, duration, 'danger');
  }

  /** Messages that wait for the user, one above the other. */
  async errors(messages: string[], duration: number): Promise<void> {
    let below: HTMLIonToastElement | undefined;
    for (const message of messages) {
      below = await this.create(message, duration, 'danger', 'danger', { icon: 'close' }, below);
      await below.present();
    }
  }

  /** Resolves as soon as the message goes, by itself or because the user closes it. */
  async untilGone(message: string, duration: number): Promise<void> {
    const toast = await this.show(message, duration, 'danger');
    await toast.onWillDismiss();
  }

  present(message: string, duration = 2000, color = 'danger'): void {
    void this.show(message, duration, color);
  }

  presentCancel(message: string, duration = 2000, color = 'danger'): void {
    void this.show(message, duration, color);
  }

  confirm(message: string, duration = 2000, color = 'danger'): void {
    void this.show(message, duration, color, 'danger', { text: this.translate.translate('ok') });
  }

  private async show(
    message: string,
    duration: number,
    color: string,
    look: 'dark' | 'success' | 'danger' = 'danger',
    button: { text?: string; icon?: string } = { icon: 'close' },
  ): Promise<HTMLIonToastElement> {
    const toast = await this.create(message, duration, color, look, button);
    void toast.present();
    return toast;
  }

  private create(
    message: string,
    duration: number,
    color: string,
    look: string,
    button: { text?: string; icon?: string },
    below?: HTMLIonToastElement,
  ): Promise<HTMLIonToastElement> {
    return this.controller.create({
      message: overlayText(message),
      duration,
      color,
      cssClass: `toast-css-${look}`,
      positionAnchor: above(below),
      buttons: [{ side: 'end', role: 'cancel', ...button }],
    });
  }
}

let place: HTMLElement | undefined;

/**
 * A message must not lie over the buttons at the foot of the page, which may be what it is about. An element of our own
 * stands for them: they may be gone, with their page, by the time the message is there.
 */
function above(below?: HTMLIonToastElement): HTMLElement | undefined {
  const footers = [...document.querySelectorAll<HTMLElement>('ion-footer')].filter((footer) => footer.offsetParent);
  const message = below?.shadowRoot?.querySelector<HTMLElement>('.toast-wrapper');
  // Who was quick has closed the message below.
  const taken = message?.offsetParent ? message : footers.at(-1);
  if (!taken) return undefined;
  place ??= document.body.appendChild(document.createElement('div'));
  const height = innerHeight - taken.getBoundingClientRect().top;
  place.style.cssText = `position: absolute; bottom: 0; height: ${height}px; pointer-events: none`;
  return place;
}
