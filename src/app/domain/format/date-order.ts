import dayjs from 'dayjs';

/** A weekday (W), a day (D), a month (M) and a year (Y) with what belongs to each, in the order of the language. */
const ORDERS: Readonly<Record<string, readonly string[]>> = {
  de: ['W, ', 'D. ', 'M', ' Y'],
  es: ['W, ', 'D [de] ', 'M', ' [de] Y'],
  it: ['W ', 'D ', 'M', ' Y'],
  ja: ['Y年', 'M月', 'D日', '(W)'],
  nl: ['W ', 'D ', 'M', ' Y'],
  pl: ['W, ', 'D ', 'M', ' Y'],
  pt: ['W, ', 'D [de] ', 'M', ' [de] Y'],
  ru: ['W, ', 'D ', 'M', ' Y'],
  tr: ['D ', 'M', ' Y', ' W'],
  zh: ['Y年', 'M月', 'D日', ' W'],
};

const IN_WORDS = /(?:(dddd?) )?(?:(Do|DD?) )?(MMMM?)(?: (YYYY))?/;

/**
 * Screens ask for dates in words as English and French write them, "dddd Do MMMM YYYY"; this is the same date in the
 * words and the order of the user's language. What the date library orders itself ("L", "LL") stays, but beside a weekday.
 */
export function inOrder(format: string): string {
  const order = ORDERS[dayjs.locale().slice(0, 2)];
  if (!order) return format;
  const spelled = format.replace(/(dddd?) LL/, '$1 D MMMM YYYY').replace(/(dddd?) ll/, '$1 D MMM YYYY');
  return spelled.replace(IN_WORDS, (_, weekday?: string, day?: string, month?: string, year?: string) => {
    const parts: Readonly<Record<string, string | undefined>> = {
      // Of the two short forms that the library has in Russian, people write the shorter one.
      W: weekday === 'ddd' && dayjs.locale() === 'ru' ? 'dd' : weekday,
      D: day && 'D',
      M: order.includes('M月') ? 'M' : month,
      Y: year,
    };
    return order
      .map((piece) => {
        const mark = /[WDMY]/.exec(piece)![0];
        return parts[mark] ? piece.replace(mark, parts[mark]) : '';
      })
      .join('');
  });
}
