import { type Signal, computed, effect, linkedSignal } from '@angular/core';

/** Enough to fill every phone's screen. */
const FIRST = 12;
const STEP = 40;

/**
 * A list that is drawn from its first rows on: what fills the screen comes at once, the rest in portions between the
 * frames. Call it where a component is made.
 */
export function growingList<T>(source: Signal<readonly T[] | null | undefined>): Signal<readonly T[]> {
  const count = linkedSignal({
    source: () => source()?.length ?? 0,
    // A row that goes or comes must not draw the others anew.
    computation: (length, previous?: { source: number; value: number }) =>
      previous && Math.abs(previous.source - length) <= 1 ? Math.max(previous.value, FIRST) : FIRST,
  });
  effect((onCleanup) => {
    if (count() >= (source()?.length ?? 0)) return;
    const next = requestAnimationFrame(() => count.update((shown) => shown + STEP));
    onCleanup(() => cancelAnimationFrame(next));
  });
  return computed(() => source()?.slice(0, count()) ?? []);
}
