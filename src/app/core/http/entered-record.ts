import { type Observable, defer, firstValueFrom } from 'rxjs';
import { type Entry, Newcomer } from './newcomer';
import { Once, Unanswered } from './or-stored';

/**
 * A record that the user enters, and saves until there is an answer. To save one again that the back-end knows changes
 * nothing; a new one is looked for first, so that it is never there twice.
 */
export class EnteredRecord {
  private id = 0;
  private saving = new Once<number>();
  private readonly newcomer = new Newcomer();

  /** 0 for a new one, which "list" will then have. */
  open(id: number, list: Observable<readonly Entry[]>): void {
    this.id = id;
    this.saving = new Once();
    if (!id) this.newcomer.expect(list);
  }

  /** Resolves with its identifier, which "save" answers; that gets 0 as long as the record is new. */
  async save(save: (id: number) => Observable<number>, again = save): Promise<number> {
    const { saving } = this;
    if (!this.id) await this.newcomer.known();
    if (saving !== this.saving) throw new Unanswered();
    // What the last try may have made lacks what he entered since.
    if (this.saving.isDoubtful()) this.id ||= (await this.newcomer.find()) ?? 0;
    return this.saving.make(
      defer(() => save(this.id)),
      () => (this.id ? firstValueFrom(again(this.id)) : this.newcomer.find()),
    );
  }
}
