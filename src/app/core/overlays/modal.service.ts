import { Injectable, type Type, inject } from '@angular/core';
import { ModalController } from '@ionic/angular/modal-controller';
import type { ModalOptions } from '@ionic/angular';
import { SCREENS, type Screens } from './screens';

/** How a modal was left. The role "select" brings a choice, null for "none"; any other role changes nothing. */
export interface ModalResult<T> {
  readonly data?: T | null;
  readonly role?: string;
}

type Look = Omit<ModalOptions, 'component' | 'componentProps'>;

@Injectable({ providedIn: 'root' })
export class ModalService {
  private readonly controller = inject(ModalController);
  private readonly screens = inject(SCREENS);
  private readonly opening = new Set<keyof Screens>();

  /**
   * Shows the screen with these inputs and resolves as soon as it begins to close. A second tap while the screen is on
   * its way opens no second one.
   */
  async open<T>(
    screen: keyof Screens,
    componentProps: Record<string, unknown> = {},
    options: Look = {},
  ): Promise<ModalResult<T>> {
    if (this.opening.has(screen)) return { role: 'cancel' };
    this.opening.add(screen);
    let closing: Promise<ModalResult<T>>;
    try {
      closing = (await this.present<T>(await this.screens[screen](), componentProps, options)).closing;
    } finally {
      this.opening.delete(screen);
    }
    return closing;
  }

  /** The same for a component that only its opener knows. */
  async show<T>(
    component: Type<unknown>,
    componentProps: Record<string, unknown> = {},
    options: Look = {},
  ): Promise<ModalResult<T>> {
    return (await this.present<T>(component, componentProps, options)).closing;
  }

  /** Closes the modal on top; for the screens themselves. */
  async close(data?: unknown, role?: string): Promise<void> {
    await this.controller.dismiss(data, role);
  }

  /** The end in an object of its own: as a mere promise it would be awaited here. */
  private async present<T>(
    component: Type<unknown>,
    componentProps: Record<string, unknown>,
    options: Look,
  ): Promise<{ closing: Promise<ModalResult<T>> }> {
    const modal = await this.controller.create({ ...options, component, componentProps });
    const closing = modal.onWillDismiss<T>();
    await modal.present();
    return { closing };
  }
}
