import { inject } from '@angular/core';
import { defer, firstValueFrom, timeout } from 'rxjs';
import { NetworkService } from '@app/core/network/network.service';
import { SOON } from './api.service';
import { Unanswered, orStored } from './or-stored';
import { isRefused } from './refusal';

/** In a tunnel nothing else may end a call, for which the user waits. */
export const soon = <T>(call: () => Promise<T>): Promise<T> => firstValueFrom(defer(call).pipe(timeout(SOON.timeout)));

/**
 * A record that the back-end holds while it is being entered; it holds one for each user. A change whose answer was lost
 * is told again, as soon as there is a network. Where no answer comes at all, the user sees what is held before anything
 * else is sent. Create it with its screen.
 */
export class HeldRecord<T> {
  private readonly network = inject(NetworkService);
  /** Another object for each record that is opened. */
  private record?: object;
  /** Nobody knows whether a change was made: what the user sees may not be what is held. */
  isDoubtful = false;

  /** "Ask" gets the record by a change that changes nothing, "show" puts it before the user. */
  constructor(
    private readonly ask: () => Promise<T>,
    private readonly show: (held: T) => void,
  ) {}

  open(): void {
    this.record = {};
    this.isDoubtful = false;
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

  /** What must not be done twice comes with "made": the answer to it, where it was done already. */
  async change<Answer>(call: () => Promise<Answer>, made?: () => Promise<Answer | undefined>): Promise<Answer> {
    const isOpen = this.watch();
    const send = async <R>(what: () => Promise<R>): Promise<R> => {
      await this.network.connected();
      if (!isOpen()) throw new Unanswered();
      return soon(what);
    };
    try {
      const answer = await orStored(
        defer(() => send(call)),
        async () => (made && (await send(made))) ?? send(call),
      );
      if (isOpen()) this.isDoubtful = false;
      return answer;
    } catch (error) {
      if (isOpen() && error instanceof Unanswered) {
        this.isDoubtful = true;
        await this.settle().catch(() => undefined);
      }
      throw error;
    }
  }

  /** Where there is a doubt, shows what is held; true once the user sees it. Fails as long as nobody knows. */
  async settle(): Promise<boolean> {
    if (!this.isDoubtful) return false;
    const isOpen = this.watch();
    let isShown = false;
    try {
      const held = await soon(this.ask);
      isShown = isOpen();
      if (isShown) this.show(held);
    } catch (error) {
      // A no is an answer too.
      if (!isRefused(error)) throw new Unanswered();
    }
    if (isOpen()) this.isDoubtful = false;
    return isShown;
  }
}
