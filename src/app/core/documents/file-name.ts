/** Long enough for every name that means something, short enough for every file system. */
const LONGEST = 100;

/**
 * A name for a file of the phone made from one that came from outside: only its last segment, only signs that mean
 * nothing to a file system, and still with its extension.
 */
export function safeFileName(name: string): string {
  const last = name.normalize('NFC').split(/[/\\]/).at(-1) ?? '';
  const plain = last
    .replace(/[^\p{L}\p{M}\p{N} ._()&+,'-]+/gu, '_')
    .replace(/\.{2,}/g, '.')
    .replace(/^[. ]+|[. ]+$/g, '');
  return plain.slice(-LONGEST) || 'document';
}

const TYPES: Readonly<Record<string, string>> = {
  docx: 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  doc: 'application/msword',
  pdf: 'application/pdf',
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  png: 'image/png',
  xls: 'application/vnd.ms-excel',
  xlsx: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
};

/** The content type that goes with the extension, undefined for one that is not known. */
export const typeOfFile = (name: string): string | undefined => TYPES[name.split('.').at(-1)?.toLowerCase() ?? ''];
