/*
 * Formats one fixed moment, 5 March 2026 at 14:05, through inOrder in several languages and
 * compares the whole text, so that both the order and the words are checked.
 */
import dayjs from 'dayjs';
import advancedFormat from 'dayjs/plugin/advancedFormat';
import localizedFormat from 'dayjs/plugin/localizedFormat';
import 'dayjs/locale/de';
import 'dayjs/locale/es';
import 'dayjs/locale/fr';
import 'dayjs/locale/ja';
import 'dayjs/locale/ru';
import 'dayjs/locale/tr';
import { inOrder } from './date-order';

// For English and French inOrder returns the format unchanged, so dayjs itself must understand
// `Do`; `L`, `LL` and `LT` need the other plugin.
dayjs.extend(advancedFormat);
dayjs.extend(localizedFormat);

describe('inOrder', () => {
  // The locale is global to dayjs and would otherwise carry over into later tests.
  afterEach(() => dayjs.locale('en'));

  it.each([
    ['en', 'dddd Do MMMM', 'Thursday 5th March'],
    ['fr', 'dddd Do MMMM YYYY', 'jeudi 5 mars 2026'],
    ['de', 'dddd Do MMMM', 'Donnerstag, 5. März'],
    ['de', 'MMMM YYYY', 'März 2026'],
    ['es', 'dddd Do MMMM YYYY', 'jueves, 5 de marzo de 2026'],
    ['es', 'MMMM YYYY', 'marzo de 2026'],
    ['ru', 'dddd D MMMM HH:mm', 'четверг, 5 марта 14:05'],
    ['ru', 'ddd ll', 'чт, 5 мар. 2026'],
    ['ja', 'dddd LL', '2026年3月5日(木曜日)'],
    ['tr', 'LT dddd Do MMMM', '14:05 5 Mart Perşembe'],
    ['ja', 'ddd D MMM - HH:mm', '3月5日(木) - 14:05'],
    ['ja', 'MMMM YYYY', '2026年3月'],
    ['de', 'L LT', '05.03.2026 14:05'],
  ])('%s: %s', (locale, format, expected) => {
    dayjs.locale(locale);
    expect(dayjs('2026-03-05T14:05').format(inOrder(format))).toBe(expected);
  });
});
