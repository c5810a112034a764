import { Injectable, signal } from '@angular/core';

/**
 * All windows of a browser share one session, in which the back-end holds one open record: only the window that started
 * last may go on. An installed application has a single one.
 */
@Injectable({ providedIn: 'root' })
export class OneWindowService {
  /** Chance decides between two that start at the same moment. */
  private readonly started = performance.timeOrigin + Math.random() / 100;
  private readonly channel = new BroadcastChannel('started-window');
  private readonly replaced = signal(false);

  readonly isReplaced = this.replaced.asReadonly();

  constructor() {
    this.channel.onmessage = ({ data }: MessageEvent<number>) => {
      if (data > this.started) this.replaced.set(true);
      // That window was not there yet when this one told of its start.
      else if (data < this.started) this.channel.postMessage(this.started);
    };
    this.channel.postMessage(this.started);
  }

  /** Starts anew: what this window shows may be long out of date. */
  continueHere(): void {
    window.location.reload();
  }
}
