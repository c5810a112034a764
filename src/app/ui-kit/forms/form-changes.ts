/**
 * Sends the changes of a form one after the other, in the order in which the user made them. The form is shown from the
 * answer to the last of them: those before it do not know yet what the user entered meanwhile.
 */
export class FormChanges<Form> {
  private last: Promise<unknown> = Promise.resolve();
  private waiting = 0;
  private answer?: Form;

  constructor(private readonly show: (answer: Form) => void) {}

  run(change: () => Promise<Form>): Promise<void> {
    this.waiting++;
    const result = this.last
      .then(change)
      .then((answer) => void (this.answer = answer))
      .finally(() => {
        if (--this.waiting || this.answer === undefined) return;
        this.show(this.answer);
        this.answer = undefined;
      });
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
