import type { Justificatif } from '@app/domain/receipts/documents.records';

/** Stands in for the reading of a receipt that is still on its way. */
const IN_PROGRESS = '-1';
export const PLACEHOLDER_TYPE = 'fake/img';
export const PDF = 'application/pdf';

export const placeholder = (stamp: string, image: string): Justificatif => ({
  id: 0,
  idHacienda: 0,
  idPersonne: 0,
  idNote: 0,
  gedDocId: 0,
  ocrId: IN_PROGRESS,
  ocrMontant: 0,
  ocrDateFrais: '',
  ocrDevise: '',
  ocrGroupeNature: '',
  dateStockage: stamp,
  mimeType: PLACEHOLDER_TYPE,
  crc: image,
  memo: '',
  token: '',
});

/** Holds the place of a receipt that is still to come: as large as any, with nothing to read. */
export const blankJustif = (): Justificatif => ({
  ...placeholder('', ''),
  ocrId: '',
  ocrMontant: 1,
  ocrDateFrais: '2000-01-01',
  mimeType: '',
});

export const isPlaceholder = (justif: Justificatif): boolean => justif.ocrId === IN_PROGRESS;
export const isPdf = (justif: Pick<Justificatif, 'mimeType'>): boolean => justif.mimeType === PDF;
export const isInNote = (justif: Justificatif): boolean => !!justif.idNote;
/** Kept by the certification store alone. */
export const isCertifiedOnly = (justif: Justificatif): boolean => !justif.gedDocId && (justif.idHacienda ?? 0) > 0;

export const hasDate = (justif: Justificatif): boolean =>
  !!justif.ocrDateFrais && !justif.ocrDateFrais.startsWith('0001-01-01');
/** A date or an amount was read. */
export const okOCR = (justif: Justificatif): boolean => !!justif.ocrMontant || hasDate(justif);
const wasScanned = (justif: Justificatif): boolean => (justif.ocrId ?? null) !== null;
/** The server could not even try. */
export const hasServerError = (justif: Justificatif): boolean => !wasScanned(justif) && !justif.idHacienda;
/** There is an amount to show, or a date at least. */
export const hasReading = (justif: Justificatif): boolean =>
  (wasScanned(justif) && !isPlaceholder(justif) && okOCR(justif)) ||
  ((justif.idHacienda ?? 0) > 0 && justif.ocrMontant > 0);
export const isUnreadable = (justif: Justificatif): boolean =>
  !justif.ocrMontant && !(wasScanned(justif) && hasDate(justif));

/** The time of day of "1.08:30:00", and nothing for midnight, which stands for a time that was not read. */
export function getJustificatifTime(value: string | null | undefined): string {
  const parts = (value ?? '').split('.');
  const time = parts.length === 2 ? parts[1]! : (value ?? '');
  return time === '00:00:00' ? '' : time;
}
