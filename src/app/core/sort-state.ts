export type SortDirection = 'asc' | 'desc';

/** Which column of a list is sorted, and how. */
export interface SortState {
  active: string;
  direction: SortDirection;
}
