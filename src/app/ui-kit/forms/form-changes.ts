import { DestroyRef, EnvironmentInjector, type Signal, afterNextRender, inject, signal } from '@angular/core';
import { HeldRecord } from '@app/core/http/held-record';
import { Unanswered } from '@app/core/http/or-stored';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { holdPlace } from './hold-place';

/**
 * What the back-end answers to a change: the whole form; or what becomes of the form it knows, where the answer holds
 * only a part of it; or null where it refused the change, which the screen has then told the user.
 */
export type FormAnswer<Form> = Form | ((known: Form) => Form) | null;

type Change<Form> = (known: Form) => Promise<FormAnswer<Form>>;

/** How to find out what became of a change whose answer was lost. */
interface HeldForm<Form> {
  /** Gets the form by a change that changes nothing. */
  ask: (known: Form) => Promise<Form>;
  /** Whether something has come or gone, which must not happen twice. Any other change may be told again. */
  isOther: (held: Form, known: Form) => boolean;
}

/**
 * A form whose state is the back-end's. Its changes go out one after the other, in the order in which the user made
 * them, and it is shown anew once the last of them has its answer: those before do not know what he entered meanwhile.
 * After a change that failed the user is told so, and sees what the back-end knows. Create it with its screen.
 */
export class FormChanges<Form extends object> {
  private readonly environment = inject(EnvironmentInjector);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  private readonly shown = signal<Form | undefined>(undefined);
  /** The form to draw. */
  readonly form: Signal<Form | undefined> = this.shown.asReadonly();

  private readonly held = new HeldRecord<Form>(
    () => this.source.ask(this.known!),
    (held) => (this.known = held),
  );
  private known?: Form;
  private last: Promise<unknown> = Promise.resolve();
  private waiting = 0;
  private lost = 0;
  private showsLost = false;

  /** A form that is told as a whole when it is saved needs no source. */
  constructor(
    private readonly source: HeldForm<Form> = { ask: (known) => Promise.resolve(known), isOther: () => false },
  ) {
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
    this.held.open();
    this.known = form;
    this.showsLost = false;
    this.shown.set(form);
  }

  /** From here on nothing is sent: the back-end may have another form in hand. */
  close(): void {
    this.held.close();
    this.known = undefined;
  }

  /** Tells later on whether the form is still the same, and open. */
  watch(): () => boolean {
    return this.held.watch();
  }

  /** Closes the form and takes it off the screen, until another is opened. */
  clear(): void {
    this.close();
    this.shown.set(undefined);
  }

  /**
   * The change gets the form as the changes before it have left it. Resolves with its own answer: true when the back-end
   * has taken it. Without a change it brings what is held, where nobody knows that.
   */
  run(change?: Change<Form>): Promise<boolean> {
    const isOpen = this.watch();
    this.waiting++;
    const result = this.last.then(() => this.send(change, isOpen));
    this.last = result;
    return result;
  }

  /** Resolves once every change has its answer: true unless one was lost, counted from that number on. */
  async settled(failures = this.lost): Promise<boolean> {
    // The user has to see what is held before he goes on.
    if (this.held.isDoubtful) void this.run();
    let awaited: unknown;
    do {
      awaited = this.last;
      await awaited;
    } while (awaited !== this.last);
    return this.lost === failures;
  }

  private async send(change: Change<Form> | undefined, isOpen: () => boolean): Promise<boolean> {
    let answer: FormAnswer<Form> = null;
    try {
      if (isOpen()) answer = await this.make(change);
    } catch (error) {
      console.warn('change lost', error);
      const text = error instanceof Unanswered ? 'sansReponse' : 'changementNonEnregistre';
      if (isOpen()) this.toast.error(this.translate.translate(text));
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

  private async make(change?: Change<Form>): Promise<FormAnswer<Form>> {
    const seen = this.known!;
    const isShown = await this.held.settle();
    const known = this.known!;
    // What has come or gone may be what he wanted next.
    if (isShown && (!change || this.source.isOther(known, seen))) throw new Unanswered();
    if (!change) return known;
    const made = async () => {
      const held = await this.source.ask(known);
      return this.source.isOther(held, known) ? held : undefined;
    };
    return this.held.change(() => change(known), made);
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
