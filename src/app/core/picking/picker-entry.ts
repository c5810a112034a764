import type { Observable } from 'rxjs';
import type { PickType } from '@app/core/enums';
import type { PagedResult } from '@app/core/http/envelopes';

/** One list to choose from, as its opener describes it. */
export interface PickerEntry<T = unknown> {
  type: PickType;
  value?: unknown;
  last?: unknown[] | null;
  /** Offers to choose nothing, under this title. */
  optional?: boolean;
  optionalTitle?: string;
  allElementsTitle?: string;
  filterFn?: (term: string, page: number) => Observable<PagedResult<T>>;
  formatterFn?: (item: T) => string;
  /** A name of the toolkit's icons, or the classes of an icon font. */
  getIcon?: (item: T) => string | null;
  favorisFn?: () => Observable<{ data: T[] }>;
  idsToHide?: number[];
  idNote?: number;
  params?: { typeDossier: string; idDossier?: number };
}
