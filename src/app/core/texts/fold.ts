/** Letters that no decomposition turns into plain ones. */
const LIGATURES: Readonly<Record<string, string>> = {
  æ: 'ae',
  Æ: 'AE',
  œ: 'oe',
  Œ: 'OE',
  ß: 'ss',
  ø: 'o',
  Ø: 'O',
  đ: 'd',
  Đ: 'D',
  ð: 'd',
  Ð: 'D',
  þ: 'th',
  Þ: 'TH',
  ł: 'l',
  Ł: 'L',
  ħ: 'h',
  Ħ: 'H',
  ı: 'i',
  ĳ: 'ij',
  Ĳ: 'IJ',
  ŋ: 'n',
  Ŋ: 'N',
  ŧ: 't',
  Ŧ: 'T',
  ĸ: 'k',
  ŉ: 'n',
  ſ: 's',
};

const foldLetter = (letter: string): string =>
  LIGATURES[letter] ?? letter.normalize('NFD').replace(/\p{Diacritic}/gu, '');

/** The text without its accents, for searches. */
export const fold = (text: string): string => Array.from(text, foldLetter).join('');

export interface TextPart {
  readonly text: string;
  readonly found: boolean;
}

/** Cuts a text where the term stands in it, whatever the case and the accents. */
export function splitByTerm(text: string, term: string | null | undefined): TextPart[] {
  const wanted = fold(term ?? '').toLowerCase();
  if (!text || !wanted) return text ? [{ text, found: false }] : [];

  // One folded letter can stand for a part of a letter of the text: "ß" is "ss". "origins" leads back.
  let folded = '';
  const origins: { from: number; to: number }[] = [];
  let position = 0;
  for (const letter of text) {
    const plain = foldLetter(letter).toLowerCase();
    const origin = { from: position, to: position + letter.length };
    origins.push(...Array.from({ length: plain.length }, () => origin));
    folded += plain;
    position = origin.to;
  }

  const parts: TextPart[] = [];
  let done = 0;
  for (let at = folded.indexOf(wanted); at >= 0; at = folded.indexOf(wanted, at + wanted.length)) {
    const from = Math.max(done, origins[at]!.from);
    const to = origins[at + wanted.length - 1]!.to;
    if (from >= to) continue;
    if (from > done) parts.push({ text: text.slice(done, from), found: false });
    parts.push({ text: text.slice(from, to), found: true });
    done = to;
  }
  if (done < text.length) parts.push({ text: text.slice(done), found: false });
  return parts;
}
