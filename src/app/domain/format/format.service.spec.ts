/*
 * Checks the texts that FormatService makes of amounts, periods, people, items, sizes and
 * durations, and the cookie functions of Utils. A fresh service is created for each of its tests
 * over a filled context and a translation stub, so the expected values show text keys where a
 * screen would show words.
 */
import { provideHttpClient } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import dayjs from 'dayjs';
import 'dayjs/locale/fr';
import { ContextService } from '@app/core/context/context.service';
import { FormatPersonne, TypeFormatCodeLibelle } from '@app/core/session/user';
import type { User } from '@app/core/session/user';
import { TranslateService } from '@app/core/texts/translate.service';
import { FormatService } from './format.service';
import { Utils } from './utils';

const devise = (code: string, nbDecimales: number) => ({ id: 1, code, libelle: code, nbDecimales, isFavorite: false });
/** Locales put narrow and unbreakable blanks into amounts. */
const plain = (text: string) => text.replace(/\s/g, ' ');

describe('FormatService', () => {
  let format: FormatService;

  beforeEach(() => {
    // Gives back the key and its arguments joined by bars, so 'nbMinutes|05' shows both which text
    // was chosen and what was put into it.
    const translate = { translate: (key: string, ...args: unknown[]) => [key, ...args].join('|') };
    TestBed.configureTestingModule({
      providers: [provideHttpClient(), { provide: TranslateService, useValue: translate }],
    });
    // Filled before the service is created, as the service takes its settings from the context.
    // Only the format for natures is set, and the currencies have 2, 0 and 3 decimals to tell them
    // from the default of 2.
    TestBed.inject(ContextService).set({
      user: { codeDeviseSociete: 'EUR', formatSettings: { natureFormat: TypeFormatCodeLibelle.CodeEtLibelle } } as User,
      devises: [devise('EUR', 2), devise('JPY', 0), devise('KWD', 3)],
    });
    format = TestBed.inject(FormatService);
  });
  afterEach(() => dayjs.locale('en'));

  // A missing and an empty code both mean the company's EUR. JPY has no decimals, so 1234.5 is
  // rounded to 1,235. SEK is not in the list and gets two decimals, and 'not a code' makes the
  // browser's formatter throw, which leads to the plain number followed by the code.
  it.each([
    ['fr', 1234.5, undefined, '1 234,50 €'],
    ['fr', 1234.5, '', '1 234,50 €'],
    ['en', 1234.5, 'JPY', '¥1,235'],
    ['en', 1.0005, 'KWD', 'KWD 1.001'],
    ['en', 2, 'SEK', 'SEK 2.00'],
    ['en', -2.5, 'EUR', '-€2.50'],
    ['en', 3, 'not a code', '3.00 not a code'],
    ['en', null, 'EUR', ''],
    ['en', Number.NaN, 'EUR', ''],
  ])('writes an amount in %s: %s %s', (locale, amount, code, expected) => {
    dayjs.locale(locale);
    expect(plain(format.formatCurrency(amount, code))).toBe(expected);
  });

  // Weeks at the turn of a year belong to the year that holds most of their days: in French 1
  // January 2023, a Sunday, is still in week 52 of 2022, and 30 December 2024 is already in week 1
  // of 2025.
  it.each([
    ['2023-01-01', 3, '52 - 2022'],
    ['2024-12-30', 3, '1 - 2025'],
    ['2024-03-15', 3, '11 - 2024'],
    ['2024-03-15', 2, 'mars 2024'],
    ['2024-03-15', 1, '15/03/2024'],
  ])('writes the period of %s by its type %s', (date, type, expected) => {
    dayjs.locale('fr');
    expect(format.formatDateImputation(date, type)).toBe(expected);
  });

  // A blank matricule leaves no empty brackets, initials need both names, and a given `libelle`
  // wins over the requested format.
  it.each([
    [{ nom: 'Durand', prenom: 'Marie', matricule: ' ' }, FormatPersonne.NomPrenomMatricule, 'Durand Marie'],
    [{ nom: 'Durand', prenom: 'Marie', matricule: 'A1' }, FormatPersonne.NomPrenomMatricule, 'Durand Marie (A1)'],
    [{ nom: 'Durand', prenom: 'Marie' }, FormatPersonne.PremiereLettrePrenomNom, 'MD'],
    [{ nom: 'Durand', prenom: '' }, FormatPersonne.PremiereLettrePrenomNom, ''],
    [{ nom: 'Durand', prenom: 'Marie', libelle: 'M. Durand' }, FormatPersonne.PrenomNom, 'M. Durand'],
  ])('names a person: %o', (person, how, expected) => expect(format.formatPersonne(person, how)).toBe(expected));

  it('follows the format that the user chose for each kind of item', () => {
    const item = { code: 'RST', libelle: 'Restaurant' };
    expect(format.formatNature(item)).toBe('RST - Restaurant');
    expect(format.formatNature(item, TypeFormatCodeLibelle.Code)).toBe('RST');
    // The settings hold no format for countries, and without a format the text is empty.
    expect(format.formatPays(item)).toBe('');
  });

  it('writes sizes and durations with their units', () => {
    expect(format.formatSizeFile(1536)).toBe('1.50 9409');
    // Exactly 1024 units of the smaller size are already written in the larger one.
    expect(format.formatSizeFile(1048576)).toBe('1.00 9408');
    expect(format.formatSizeFile(-2048)).toBe('-2.00 9409');
    // From 1 January 08:00 to 10 February 09:05 there are 57,665 minutes: 40 days, 1 hour and 5
    // minutes, with no month split off.
    expect(format.formatDuration(Utils.dateDiffDuration('2026-01-01T08:00', '2026-02-10T09:05')!)).toBe(
      'nJoursPluriel|40 nbHeureSingulier|01 nbMinutes|05',
    );
  });

  it('takes the singular for none and for one', () => {
    expect([0, 1, 2].map((count) => format.formatOneOrMany(count, 'one', 'many'))).toEqual([
      'one|0',
      'one|1',
      'many|2',
    ]);
  });
});

it('tells a cookie from one whose name ends alike', () => {
  Utils.setCookie('app-theme', 'dark', 1);
  expect([Utils.getCookie('theme'), Utils.getCookie('app-theme')]).toEqual([null, 'dark']);
  Utils.deleteCookie('app-theme', 'dark');
  expect(Utils.getCookie('app-theme')).toBeNull();
});
