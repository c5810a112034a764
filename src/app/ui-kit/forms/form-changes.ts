import { DestroyRef, EnvironmentInjector, type Signal, afterNextRender, inject, signal } from '@angular/core';
import { NetworkService } from '@app/core/network/network.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { holdPlace } from './hold-place';

/**
 * What the back-end answers to a change: the whole form; or what becomes of the form it knows, where the answer holds
 * only a part of it; or null where it refused the change, which the screen has then told the user.
 */
export type FormAnswer<Form> = Form | ((known: Form) => Form) | null;

/**
 * A form whose state is the back-end's. Its changes go out one after the other, in the order in which the user made
 * them, and it is shown anew once the last of them has its answer: those before do not know what he entered meanwhile.
 * After a change that failed the user is told so, and sees what the back-end knows. Create it with its screen.
 */
export class FormChanges<Form extends object> {
  private readonly environment = inject(EnvironmentInjector);
  private readonly network = inject(NetworkService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  private readonly shown = signal<Form | undefined>(undefined);
  /** The form to draw. */
  readonly form: Signal<Form | undefined> = this.shown.asReadonly();

  private known?: Form;
  /** Becomes another number with each form that is opened or closed: what was on its way concerns it no more. */
  private opening = 0;
  private last: Promise<unknown> = Promise.resolve();
  private waiting = 0;
  private lost = 0;
  private showsLost = false;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.close());
  }

  /** How many changes were lost or refused. */
  get failures(): number {
    return this.lost;
  }

  get isWaiting(): boolean {
    return this.waiting > 0;
  }

  open(form: Form): void {
    this.opening++;
    this.known = form;
    this.showsLost = false;
    this.shown.set(form);
  }

  /** From here on nothing is sent: the back-end may have another form in hand. */
  close(): void {
    this.opening++;
    this.known = undefined;
  }

  /** Closes the form and takes it off the screen, until another is opened. */
  clear(): void {
    this.close();
    this.shown.set(undefined);
  }

  /**
   * The change gets the form as the changes before it have left it. Resolves with its own answer: true when the back-end
   * has taken it.
   */
  run(change: (known: Form) => Promise<FormAnswer<Form>>): Promise<boolean> {
    const { opening } = this;
    this.waiting++;
    const result = this.last.then(() => this.send(change, opening));
    this.last = result;
    return result;
  }

  /** Resolves once every change has its answer: true unless one was lost, counted from that number on. */
  async settled(failures = this.lost): Promise<boolean> {
    let awaited: unknown;
    do {
      awaited = this.last;
      await awaited;
    } while (awaited !== this.last);
    return this.lost === failures;
  }

  private async send(change: (known: Form) => Promise<FormAnswer<Form>>, opening: number): Promise<boolean> {
    const isOpen = () => this.known !== undefined && opening === this.opening;
    let answer: FormAnswer<Form> = null;
    try {
      // Without a network the offline page covers the form: the last entry goes out when it is left.
      if (!this.network.isOnline$.value) await this.network.connected();
      if (isOpen()) answer = await change(this.known!);
    } catch (error) {
      console.warn('change lost', error);
      if (isOpen()) this.toast.error(this.translate.translate('changementNonEnregistre'));
    }
    this.waiting--;
    if (!isOpen()) return false;

    if (answer) {
      this.known = typeof answer === 'function' ? answer(this.known!) : answer;
    } else {
      this.lost++;
      this.showsLost = true;
    }
    if (!this.waiting) this.show();
    return !!answer;
  }

  private show(): void {
    // A field is drawn anew only from a description that it has not seen.
    if (this.showsLost) this.known = structuredClone(this.known);
    this.showsLost = false;
    const putBack = holdPlace();
    this.shown.set(this.known);
    afterNextRender({ mixedReadWrite: putBack }, { injector: this.environment });
  }
}
