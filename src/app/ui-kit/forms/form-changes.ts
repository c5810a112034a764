/** Sends the changes of a form one after the other, in the order in which the user made them. */
export class FormChanges {
  private last: Promise<unknown> = Promise.resolve();

  run<T>(change: () => Promise<T>): Promise<T> {
    const result = this.last.then(change);
    this.last = result.catch(() => undefined);
    return result;
  }

  /** Resolves once every change has its answer. */
  async settled(): Promise<void> {
    let awaited: unknown;
    do {
      awaited = this.last;
      await awaited;
    } while (awaited !== this.last);
  }
}
