export type SortDirection = 'asc' | 'desc';

/** Which column of a list is sorted, and how. */
export interface SortState {
  active: string;
  direction: SortDirection;
}

/** The items in the order of their keys. "asc" begins with the largest amount and the latest date. */
export function sortedBy<T>(items: readonly T[], key: (item: T) => string | number, direction: SortDirection): T[] {
  const first = direction === 'asc' ? -1 : 1;
  return [...items].sort((a, b) => {
    const [one, other] = [key(a), key(b)];
    return one === other ? 0 : one > other ? first : -first;
  });
}
