/*
 * Recognises the file types that can become receipts, measures files against limits in Ko and
 * converts or compresses them. One table links the first base64 characters of a content to its
 * MIME type, extension and receipt type, so a caller detects the MIME type first and looks up the
 * rest with it.
 */
import type { ConfigGed } from '@app/core/session/user';
import { base64Of, toDataUrl } from '@app/phone/data-url';
import { TypeJustificatif } from './documents.records';

interface KnownType {
  readonly mimeType: string;
  /** How the content begins, in base64. */
  readonly start: string;
  readonly extension: string;
  readonly justif: TypeJustificatif;
}

const KNOWN: readonly KnownType[] = [
  { mimeType: 'application/pdf', start: 'JVBERi0', extension: '.pdf', justif: TypeJustificatif.Pdf },
  { mimeType: 'image/png', start: 'iVBORw0KGgo', extension: '.png', justif: TypeJustificatif.Image },
  { mimeType: 'image/jpg', start: '/9j/', extension: '.jpg', justif: TypeJustificatif.Image },
];

/**
 * The comparison is exact, so pass what detectMimeType returned: 'image/jpg' is found here,
 * 'image/jpeg' is not.
 */
const byType = (mimeType: string) => KNOWN.find((known) => known.mimeType === mimeType);

/** Prepares files for the document store. */
export const FileHelper = {
  /** Told by the content alone: names prove nothing. */
  detectMimeType(base64: string): string | undefined {
    return KNOWN.find(({ start }) => base64.startsWith(start))?.mimeType;
  },

  // Returns the extension without its dot and in its own case, 'JPG' for 'a.JPG'; without any dot
  // the whole address comes back.
  getExtensionFromURL(address: string): string {
    return address.slice(address.lastIndexOf('.') + 1);
  },

  getExtensionFromMimeType(mimeType: string): string {
    return byType(mimeType)?.extension ?? '';
  },

  getTypeJustifFromMimeType(mimeType: string): TypeJustificatif | null {
    return byType(mimeType)?.justif ?? null;
  },

  checkFileSize(limitKo: number, size: number): boolean {
    return fits(limitKo, size, 'Fichier trop gros !');
  },

  checkImageSize(limitKo: number, size: number): boolean {
    return fits(limitKo, size, 'Image trop grande !');
  },

  /** A JPEG of that name, upright and small enough for the store or as small as the lowest quality makes it. */
  async compressImage(file: File, maxBytes: number, settings?: ConfigGed | null, lowestQuality = 0.8): Promise<File> {
    // Loaded on demand, so the compression code costs nothing until a picture needs it.
    const { compressImage } = await import('@app/core/documents/compression/compress-image');
    return compressImage(file, maxBytes, settings, lowestQuality);
  },

  async fileToBase64(file: Blob): Promise<string> {
    return base64Of(await toDataUrl(file));
  },
};

/**
 * A size equal to the limit fits. The warning goes to the console only; telling the user or
 * compressing is up to the caller.
 */
function fits(limitKo: number, size: number, message: string): boolean {
  const small = size <= limitKo * 1024;
  if (!small) console.warn(message);
  return small;
}
