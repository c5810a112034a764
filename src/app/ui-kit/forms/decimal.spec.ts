/*
 * Checks how typed numbers are read in several languages and how numbers are written for the user.
 * Each case sets the language through dayjs, for which the locale imports register German and
 * French.
 */
import dayjs from 'dayjs';
import 'dayjs/locale/de';
import 'dayjs/locale/fr';
import { plainDecimal, readDecimal, writeDecimal } from './decimal';

describe('plainDecimal', () => {
  // The locale is global and would otherwise leak into the next tests.
  afterEach(() => dayjs.locale('en'));

  // The same text can differ by language: "1,250" is grouped in English but a decimal in French.
  // "0,125" is a decimal even in English, since no thousands start with 0.
  it.each([
    ['en', '1,250.50', '1250.50'],
    ['en', '1,250', '1250'],
    ['en', '1,250,000', '1250000'],
    ['en', '1,25', '1.25'],
    ['en', '0,125', '0.125'],
    ['en', '1.250', '1.250'],
    ['fr', '1\u202f250,50', '1250.50'],
    ['fr', '-1 250', '-1250'],
    ['fr', '1,250', '1.250'],
    ['fr', '1.250', '1.250'],
    ['fr', '1.250,5', '1250.5'],
    ['de', '1.250', '1250'],
    ['de', '1’250.5', '1250.5'],
    ['fr', '  ', ''],
    ['fr', ',5', '.5'],
    ['fr', '12 50', null],
    ['en', '12.5.1', null],
    ['en', '1,250,00', null],
    ['en', '12 €', null],
    ['en', '.', null],
  ])('%s: %s', (language, typed, expected) => {
    dayjs.locale(language);
    expect(plainDecimal(typed)).toBe(expected);
  });

  // The limit is near × √1000. For 1.1 that is about 35, below 1085, so "1,085" becomes 1.085; for
  // 500 it is about 15,811, so it stays 1085.
  it.each([
    ['de', '1.085', 1.1, '1.085'],
    ['en', '1,085', 1.1, '1.085'],
    ['en', '-1,085', 1.1, '-1.085'],
    ['en', '17,085', 16_900, '17085'],
    // By their difference the other one would be nearer.
    ['en', '1,085', 500, '1085'],
    ['de', '1.085', 0, '1085'],
    ['de', '1.085,5', 1.1, '1085.5'],
    ['en', '1,085,000', 1.1, '1085000'],
    ['fr', '1\u202f085', 1.1, '1085'],
    ['en', '1.085', 16_900, '1.085'],
  ])('%s: %s in the place of %d', (language, typed, near, expected) => {
    dayjs.locale(language);
    expect(plainDecimal(typed, near)).toBe(expected);
  });
});

describe('writeDecimal', () => {
  afterEach(() => dayjs.locale('en'));

  // JavaScript prints 8e-7 with an exponent. For -1.25e-8 the three digits and the exponent 8 ask
  // for 8 + 3 - 1 = 10 decimals.
  it.each([
    ['en', 1.085, '1.085'],
    ['de', 1.085, '1,085'],
    ['fr', 17_085.5, '17085,5'],
    ['en', 0.000001, '0.000001'],
    ['en', 8e-7, '0.0000008'],
    ['de', -1.25e-8, '-0,0000000125'],
  ])('%s: %d', (language, value, written) => {
    dayjs.locale(language);
    expect(writeDecimal(value)).toBe(written);
    // What is written must be read back as the same number in the same language.
    expect(readDecimal(written)).toBe(value);
  });
});
