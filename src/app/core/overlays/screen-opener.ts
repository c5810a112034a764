import { Injector, type Type, inject } from '@angular/core';
import type { InputsOf, ModalKey } from './modal-key';
import { OpenOverlaysService } from './open-overlays.service';
import { OwnWindow } from './own-window';
import { SCREENS } from './screens';

/** How a screen was left. The role "select" brings a choice, null for "none"; any other role changes nothing. */
export interface ModalResult<T> {
  readonly data?: T | null;
  readonly role?: string;
}

export interface Opening {
  /** For screens that no tap opens and that may come together: each is shown, one over the other. */
  several?: boolean;
}

interface Overlay extends NonNullable<OwnWindow['overlay']> {
  present(): Promise<void>;
  onDidDismiss<T>(): Promise<ModalResult<T>>;
}

interface Controller<Look> {
  create(options: Look & { component: Type<unknown>; componentProps: object; injector: Injector }): Promise<Overlay>;
}

type Inputs<Needed, Look> = object extends Needed
  ? [inputs?: Needed, look?: Look & Opening]
  : [inputs: Needed, look?: Look & Opening];

/** Shows a component over the page and waits for its answer. */
export abstract class ScreenOpener<Look extends object> {
  protected abstract readonly controller: Controller<Look>;
  private readonly injector = inject(Injector);
  private readonly overlays = inject(OpenOverlaysService);
  private readonly screens = inject(SCREENS);
  private readonly opening = new Set<unknown>();
  private readonly loading = new Map<string, Promise<Type<unknown>>>();

  /**
   * Shows the screen of the key and resolves once it is gone. A second tap while the screen is on its way
   * opens no second one.
   */
  open<Needed extends object, Answer>(
    key: ModalKey<Needed, Answer>,
    ...[inputs, look]: Inputs<Needed, Look>
  ): Promise<ModalResult<Answer>> {
    return this.once(key.name, () => this.load(key.name), inputs, look);
  }

  /** The same for a component that only its opener knows. */
  show<Component, Answer>(
    component: Type<Component>,
    inputs?: InputsOf<Component>,
    look?: Look & Opening,
  ): Promise<ModalResult<Answer>> {
    return this.once(component, () => Promise.resolve(component), inputs, look);
  }

  /** One load serves all who wait for it, in the order in which they came: two of their own may end in another. */
  private load(name: string): Promise<Type<unknown>> {
    const loading = this.loading.get(name) ?? this.screens[name]!().finally(() => this.loading.delete(name));
    this.loading.set(name, loading);
    return loading;
  }

  private async once<Answer>(
    what: unknown,
    load: () => Promise<Type<unknown>>,
    componentProps: object = {},
    { several, ...look }: Look & Opening = {} as Look,
  ): Promise<ModalResult<Answer>> {
    if (this.opening.has(what) && !several) return { role: 'cancel' };
    this.opening.add(what);
    // What no tap opens, and what nothing closes but its own buttons, comes over any page.
    const { closings } = this.overlays;
    const isBound = !several && !('backdropDismiss' in look && look.backdropDismiss === false);
    let closing: Promise<ModalResult<Answer>> = Promise.resolve({ role: 'cancel' });
    try {
      const component = await load();
      await inTurn(async () => {
        if (isBound && closings !== this.overlays.closings) return;
        const own = new OwnWindow();
        const injector = Injector.create({
          providers: [{ provide: OwnWindow, useValue: own }],
          parent: this.injector,
        });
        const options = { ...(look as unknown as Look), component, componentProps, injector };
        const overlay = (own.overlay = await this.controller.create(options));
        closing = overlay.onDidDismiss<Answer>();
        await overlay.present();
        if (overlay instanceof HTMLElement) nameWindow(overlay);
      });
    } finally {
      this.opening.delete(what);
    }
    return closing;
  }
}

/** A screen reader announces a window by its heading, which the toolkit keeps out of its reach. */
function nameWindow(overlay: HTMLElement): void {
  const heading = overlay.querySelector('ion-title, h1, h2')?.textContent.trim();
  if (heading) overlay.shadowRoot?.querySelector('[role=dialog]')?.setAttribute('aria-label', heading);
}

let last: Promise<unknown> = Promise.resolve();

/**
 * A screen rises once the one before it stands, and lies on top of it: of two that rise together, each takes the focus
 * from the other without end.
 */
function inTurn(rise: () => Promise<void>): Promise<void> {
  const risen = last.then(rise);
  last = risen.catch(() => undefined);
  return risen;
}
