import type { TypeFormatCodeLibelle, TypeTri } from '@app/core/session/user';

/** Outcome of some deletions and actions. */
export enum ResultStatus {
  Success = 0,
  Error = 1,
  Fail = 2,
}

export interface Pagination {
  numPage?: number;
  nombreLignes?: number;
  nbRecordsTotal?: number;
  /** Some lists name the same total so. */
  nbTotalRecords?: number;
  /** Set by services whose back-end tells no total. */
  isLast?: boolean;
}

export interface PagedResult<T> {
  data: T[];
  /** Null when the call has failed. */
  pagination: Pagination | null;
}

export interface ApiResult<T = unknown> {
  success: boolean;
  data?: T;
  message?: string;
  errorMessages?: string[];
}

export interface StatusResult {
  status: ResultStatus;
}

/** Answer of an upload and of the insertion of a card expense. */
export interface ApiResponse<S = unknown, F = unknown> {
  status: 'success' | 'fail' | 'error';
  sData?: S | null;
  fData?: F | null;
}

export interface FilterRequest {
  term?: string;
  numPage?: number;
  nombreLignes?: number;
  typeTri?: TypeTri;
  searchFields?: TypeFormatCodeLibelle;
  pageNumber?: number;
  parentId?: number;
  date?: string | null;
  dateCloture?: string | null;
  filterByOCRCode?: string | null;
  lastZone?: string;
  typeVehicule?: number;
  ignoreDate?: boolean;
  escapePersitExpense?: boolean;
  numeroZu?: number;
  isHistorique?: boolean;
  type?: number;
}

export interface Tri {
  champ: number | string;
  sens: number | string;
}

export class TriFiltreRequest {
  tris: Tri[] = [];
  filtres: unknown[] = [];
  numPage?: number;
  nombreLignes?: number;
  nbLiensPagesParTab?: number;
}

export class AvanceListeRequest extends TriFiltreRequest {}

export const emptyPage = <T>(): PagedResult<T> => ({ data: [], pagination: null });
