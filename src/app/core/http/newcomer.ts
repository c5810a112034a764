import { EMPTY, type Observable, firstValueFrom, retry } from 'rxjs';
import { Loaded } from './loaded';
import { Unanswered } from './or-stored';

/** In milliseconds: the user is entering the record meanwhile. */
const PAUSE = 3000;
const PATIENCE = 5000;

export interface Entry {
  id: number;
}

/**
 * Finds what a save without an answer has added to a list. The list is read while the user is still entering the record,
 * so that a save hardly ever waits for it.
 */
export class Newcomer {
  private list: Observable<readonly Entry[]> = EMPTY;
  private loading?: Promise<unknown>;
  private readonly before = new Loaded<readonly Entry[]>();

  /** The list in which there will be one more. */
  expect(list: Observable<readonly Entry[]>): void {
    this.list = list;
    this.before.clear();
    this.loading = this.before.load(list.pipe(retry({ count: 3, delay: PAUSE })));
  }

  /** To be awaited before a save, though not for long: a list that comes only afterwards may have the record already. */
  async known(): Promise<void> {
    const { loading } = this;
    await Promise.race([loading, new Promise((resolve) => setTimeout(resolve, PATIENCE))]);
    // Another record may be entered by now.
    if (loading !== this.loading) return;
    this.loading = undefined;
    this.before.drop();
  }

  /** Where the list was not known before, the user has to look for himself; what he sees then counts the next time. */
  async find(): Promise<number | undefined> {
    const before = this.before.value();
    const now = await firstValueFrom(this.list);
    if (before) return now.find(({ id }) => !before.some((known) => known.id === id))?.id;
    this.before.drop();
    this.before.value.set(now);
    throw new Unanswered();
  }
}
