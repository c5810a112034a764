import { DestroyRef, EnvironmentInjector, type Signal, afterNextRender, inject, signal } from '@angular/core';
import { type ObservableInput, Subject, firstValueFrom, from, takeUntil } from 'rxjs';
import { HeldRecord } from '@app/core/http/held-record';
import { Unanswered } from '@app/core/http/or-stored';
import { reasonOf } from '@app/core/http/refusal';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { holdPlace } from './hold-place';

/**
 * What the back-end answers to a change: the whole form; or what becomes of the form it knows, where the answer holds
 * only a part of it; or null where it refused the change, which the screen has then told the user.
 */
export type FormAnswer<Form> = Form | ((known: Form) => Form) | null;

/** In milliseconds: so long the user needs to read that a change has failed. */
const READING = 3000;

type Change<Form> = (known: Form) => ObservableInput<FormAnswer<Form>>;

/** How to find out what became of a change whose answer was lost. */
interface HeldForm<Form> {
  /** Gets the form by a change that changes nothing. */
  ask: (known: Form) => Promise<Form>;
  /** Whether anything that the user can enter differs. */
  hasOtherEntries: (held: Form, known: Form) => boolean;
  /** Whether something has come or gone, which must not happen twice. */
  hasOtherParts: (held: Form, known: Form) => boolean;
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
    (held) => {
      if (this.source.hasOtherEntries(held, this.known!)) this.known = held;
    },
  );
  private readonly closed = new Subject<void>();
  private known?: Form;
  private last: Promise<unknown> = Promise.resolve();
  private waiting = 0;
  private lost = 0;
  private read = 0;
  private showsLost = false;

  /** A form that is told as a whole when it is saved needs no source. */
  constructor(
    private readonly source: HeldForm<Form> = {
      ask: (known) => Promise.resolve(known),
      hasOtherEntries: () => false,
      hasOtherParts: () => false,
    },
  ) {
    inject(DestroyRef).onDestroy(() => this.close());
  }

  /** How many changes were lost or refused, as far as the user knows by now. */
  get failures(): number {
    return this.read;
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

  /** From here on nothing is sent, and what is on its way is called back: the back-end may have another form in hand. */
  close(): void {
    this.held.close();
    this.closed.next();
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
   * has taken it. Without a change it brings what is held, where nobody knows that. Where the answer was lost, what sets a
   * value is told again, and what adds or takes away is looked for in the form that is held.
   */
  run(change?: Change<Form>, isOnce = false): Promise<boolean> {
    const isOpen = this.watch();
    // Whoever goes on with the form has read what failed before.
    if (change) this.read = this.lost;
    this.waiting++;
    const result = this.last.then(() => this.send(change, isOnce, isOpen));
    this.last = result;
    return result;
  }

  /** Resolves once every change has its answer. */
  async answered(): Promise<void> {
    let awaited: unknown;
    do {
      awaited = this.last;
      await awaited;
    } while (awaited !== this.last);
  }

  /** Before a save: true once every change has its answer, unless one was lost, counted from that number on. */
  async settled(failures = this.lost): Promise<boolean> {
    await this.answered();
    if (this.lost === failures) {
      // What he saves must be what he sees.
      void this.run();
      await this.answered();
    }
    // A save that was held back is enough to make him look.
    this.read = this.lost;
    return this.lost === failures;
  }

  private async send(change: Change<Form> | undefined, isOnce: boolean, isOpen: () => boolean): Promise<boolean> {
    let answer: FormAnswer<Form> = null;
    try {
      if (isOpen()) answer = await this.make(change, isOnce);
    } catch (error) {
      console.warn('change lost', error);
      const text = error instanceof Unanswered ? 'sansReponse' : 'changementNonEnregistre';
      if (isOpen()) this.toast.error(reasonOf(error) || this.translate.translate(text));
    }
    this.waiting--;
    if (!isOpen()) return false;

    if (answer) {
      this.known = typeof answer === 'function' ? answer(this.known!) : answer;
    } else {
      const count = ++this.lost;
      setTimeout(() => (this.read = Math.max(this.read, count)), READING);
      this.showsLost = true;
    }
    if (!this.waiting) this.show();
    return !!answer;
  }

  private async make(change: Change<Form> | undefined, isOnce: boolean): Promise<FormAnswer<Form>> {
    const seen = this.known!;
    await this.held.settle(!change);
    const known = this.known!;
    // What has come or gone may be what he wanted next.
    if (known !== seen && (!change || this.source.hasOtherParts(known, seen))) throw new Unanswered();
    if (!change) return known;
    const made = async () => {
      const held = await this.source.ask(known);
      return this.source.hasOtherParts(held, known) ? held : undefined;
    };
    const call = () => firstValueFrom(from(change(known)).pipe(takeUntil(this.closed)), { defaultValue: null });
    return this.held.change(call, isOnce ? made : undefined);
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
