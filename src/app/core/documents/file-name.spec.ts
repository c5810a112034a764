/*
 * Checks the cleaning of names from outside, including those with nothing left to keep, and the
 * content type found by extension.
 */
import { safeFileName, typeOfFile } from './file-name';

it.each([
  ['Invoice March.PDF', 'Invoice March.PDF'],
  ['Reçu n°4 (déjeuner).jpg', 'Reçu n_4 (déjeuner).jpg'],
  ['../../databases/session.db', 'session.db'],
  ['..\\..\\boot.ini', 'boot.ini'],
  ['receipts/..', 'document'],
  ['.hidden', 'hidden'],
  ['a..pdf', 'a.pdf'],
  ['a\0b\n.pdf', 'a_b_.pdf'],
  ['', 'document'],
  [`${'long '.repeat(60)}.docx`, `${'long '.repeat(60)}.docx`.slice(-100)],
])('makes %j safe', (name, expected) => {
  expect(safeFileName(name)).toBe(expected);
});

// Without a dot the whole name counts as the extension, so `pdf` is known.
it.each([
  ['a.PDF', 'application/pdf'],
  ['a.b.jpeg', 'image/jpeg'],
  ['a.zip', undefined],
  ['pdf', 'application/pdf'],
])('knows the type of %s', (name, expected) => {
  expect(typeOfFile(name)).toBe(expected);
});
