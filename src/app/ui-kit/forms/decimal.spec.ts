import dayjs from 'dayjs';
import 'dayjs/locale/de';
import 'dayjs/locale/fr';
import { plainDecimal } from './decimal';

describe('plainDecimal', () => {
  afterEach(() => dayjs.locale('en'));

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
});
