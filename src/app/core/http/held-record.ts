import { inject } from '@angular/core';
import { defer } from 'rxjs';
import { NetworkService } from '@app/core/network/network.service';
import { Unanswered, orStored, untilAnswered } from './or-stored';
import { isAnswer, isRefused } from './refusal';

/**
 * A record that the back-end holds while it is being entered; it holds one for each user. Where no answer to a change
 * comes at all, the user sees what is held before anything else is sent. Create it with its screen.
 */
export class HeldRecord<T> {
  private readonly network = inject(NetworkService);
  /** Another object for each record that is opened. */
  private record?: object;
  /** Nobody knows whether a change was made: what the user sees may not be what is held. */
  isDoubtful = false;
  /** A connection broke, or the back-end failed: it may have made a change that the user does not see. */
  private hasStray = false;

  /** "Ask" gets the record by a change that changes nothing, "show" puts it before the user where it is another. */
  constructor(
    private readonly ask: () => Promise<T>,
    private readonly show: (held: T) => void,
  ) {}

  open(): void {
    this.record = {};
    this.isDoubtful = this.hasStray = false;
  }

  /** From here on nothing is sent: the back-end may have another record in hand. */
  close(): void {
    this.record = undefined;
  }

  /** Tells later on whether the record is still the same, and open. */
  watch(): () => boolean {
    const { record } = this;
    return () => !!record && record === this.record;
  }

  /**
   * What sets a value is told again where the answer was lost, as soon as there is a network. What adds or takes away is
   * not: it comes with "made", which finds the answer to it where it was done.
   */
  async change<Answer>(call: () => Promise<Answer>, made: () => Promise<Answer | undefined> = call): Promise<Answer> {
    const isOpen = this.watch();
    const send = async <R>(what: () => Promise<R>): Promise<R> => {
      await this.network.connected();
      if (!isOpen()) throw new Unanswered();
      return what();
    };
    try {
      const answer = await orStored(
        defer(() => send(call)),
        () => {
          if (isOpen()) this.hasStray = true;
          return send(made);
        },
      );
      if (isOpen()) this.isDoubtful = false;
      return answer;
    } catch (error) {
      if (isOpen() && error instanceof Unanswered) this.isDoubtful = true;
      // The back-end may have failed after the change was made.
      else if (isOpen() && !isAnswer(error)) this.hasStray = true;
      throw error;
    }
  }

  /** Where there is a doubt, shows what is held; a save looks once more. Fails as long as nobody knows. */
  async settle(isSave = false): Promise<void> {
    if (!this.isDoubtful && !(isSave && this.hasStray)) return;
    const isOpen = this.watch();
    try {
      const held = await untilAnswered(defer(() => this.ask()));
      if (isOpen()) this.show(held);
    } catch (error) {
      // A no is an answer too. Where only a stray change is possible, a back-end that fails holds nobody up.
      if (this.isDoubtful ? !isAnswer(error) : !isRefused(error)) throw new Unanswered();
    }
    if (isOpen()) this.isDoubtful = false;
  }
}
