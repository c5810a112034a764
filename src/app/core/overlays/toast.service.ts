import { Injectable, Injector, inject } from '@angular/core';
import { overlayText } from '@app/core/texts/html';
import { TranslateService } from '@app/core/texts/translate.service';

/** The short messages at the foot of the screen. Their texts come translated; a duration of 0 waits for the user. */
@Injectable({ providedIn: 'root' })
export class ToastService {
  private readonly injector = inject(Injector);
  private readonly translate = inject(TranslateService);
  private readonly errorsShown = new Set<HTMLIonToastElement>();

  constructor() {
    // The first page needs no message, but by the time of one the network may be gone.
    import('@ionic/angular/toast-controller').catch(console.warn);
  }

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

  /** Whoever tries again need not read what went wrong the last time. */
  clearErrors(): void {
    for (const error of this.errorsShown) void error.dismiss();
  }

  private async create(
    message: string,
    duration: number,
    color: string,
    look: string,
    button: { text?: string; icon?: string },
    below?: HTMLIonToastElement,
  ): Promise<HTMLIonToastElement> {
    const name = button.text ?? this.translate.translate('fermer');
    const { ToastController } = await import('@ionic/angular/toast-controller');
    const toast = await this.injector.get(ToastController).create({
      message: overlayText(message),
      duration,
      color,
      cssClass: `toast-css-${look}`,
      buttons: [{ side: 'end', role: 'cancel', htmlAttributes: { 'aria-label': name }, ...button }],
    });
    this.keepClear(toast, below);
    if (color === 'danger') {
      // The same once more takes the place of the first.
      for (const error of this.errorsShown) if (error.message === toast.message) void error.dismiss();
      this.errorsShown.add(toast);
    }
    return toast;
  }

  /** The page may still be on its way, and its buttons with the answer: a message goes on making room for them. */
  private keepClear(toast: HTMLIonToastElement, below?: HTMLIonToastElement): void {
    const place = () => toast.style.setProperty('--foot', `${footHeight(below)}px`);
    place();
    const watch = setInterval(place, 100);
    void toast.onDidDismiss().then(() => {
      clearInterval(watch);
      this.errorsShown.delete(toast);
    });
  }
}

/** Buttons at the foot of a page, which may be what the message is about. */
const BUTTONS = 'ion-footer, ion-fab, .floating, qel-add-menu .toggle';

/** What a message must not lie over: the one below it, or else the buttons of the page in sight. */
function footHeight(below?: HTMLIonToastElement): number {
  const message = below?.shadowRoot?.querySelector<HTMLElement>('.toast-wrapper');
  // Who was quick has closed the message below.
  if (message?.offsetParent) return heightOf(message);
  const shown = [...document.querySelectorAll<HTMLElement>(BUTTONS)].filter((button) => button.offsetParent);
  const page = shown.at(-1)?.closest('.ion-page');
  return Math.max(0, ...shown.filter((button) => button.closest('.ion-page') === page).map(heightOf));
}

const heightOf = (element: HTMLElement) => innerHeight - element.getBoundingClientRect().top;
