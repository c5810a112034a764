/*
 * Checks the text helpers and the service that loads the texts. The helpers are called directly
 * with small tables of cases. For TranslateService, a testing back-end holds each request until
 * the case answers it, so the case chooses the order in which the files arrive. A load is
 * therefore started first, then answered, and only then awaited; awaiting it earlier would never
 * end.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import dayjs from 'dayjs';
import localizedFormat from 'dayjs/plugin/localizedFormat';
import { splitByTerm } from './fold';
import { overlayText } from './html';
import { dateLocale, textLanguage } from './languages';
import { TranslateService } from './translate.service';

dayjs.extend(localizedFormat);

describe('splitByTerm', () => {
  const marked = (text: string, term: string) =>
    splitByTerm(text, term)
      .map((part) => (part.found ? `[${part.text}]` : part.text))
      .join('');

  // In 'Straße 12' the ß is searched as "ss": 'sse 1' matches positions 4 to 8 of the folded text,
  // which lead back to 4 to 7 of the original, 'ße 1'. The term is no pattern, so '.b (' matches
  // just these signs.
  it.each([
    ['Hôtel Élégance', 'ele', 'Hôtel [Élé]gance'],
    ['Hôtel Élégance', 'HOT', '[Hôt]el Élégance'],
    ['a.b (c) ab', '.b (', 'a[.b (]c) ab'],
    ['Straße 12', 'sse 1', 'Stra[ße 1]2'],
    ['Œuvre à Nice', 'nice', 'Œuvre à [Nice]'],
    ['Paris', 'x', 'Paris'],
    ['Paris', '', 'Paris'],
    ['', 'a', ''],
  ])('%s / %s', (text, term, expected) => expect(marked(text, term)).toBe(expected));
});

it('keeps only the own markup of an alert text', () => {
  // Every sign is escaped first, then br and b without attributes are turned back, so the img
  // stays text.
  expect(overlayText('Delete <b>it</b>?<br><img src=x onerror=alert(1)> & "x"')).toBe(
    'Delete <b>it</b>?<br>&lt;img src=x onerror=alert(1)&gt; &amp; &quot;x&quot;',
  );
});

it.each([
  ['fr-FR', 'fr', 'fr'],
  ['en-GB', 'en-gb', 'en'],
  ['pt_BR', 'pt-br', 'pt'],
  ['en-US', 'en', 'en'],
  ['en-AU', 'en-gb', 'en'],
  ['sv', 'en-gb', 'en'],
])('reads the language code %s', (code, locale, language) => {
  expect([dateLocale(code), textLanguage(code)]).toEqual([locale, language]);
});

describe('TranslateService', () => {
  let service: TranslateService;
  let http: HttpTestingController;

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
    service = TestBed.inject(TranslateService);
    http = TestBed.inject(HttpTestingController);
  });
  // The date library's language is global and would pass on to the next case.
  afterEach(() => dayjs.locale('en'));

  const answer = (file: string, texts: Record<string, string>) => http.expectOne(`assets/${file}.json`).flush(texts);

  it('fills the marks by their number and gives an unknown key back', async () => {
    const loaded = service.loadTranslates('fr-FR');
    answer('locales/fr', { decoLe: 'Le {2} à {3} par {0} {1}' });
    await loaded;
    expect(service.translate('decoLe', 'Durand', 'Marie', '3 mai', 9)).toBe('Le 3 mai à 9 par Durand Marie');
    // Plain objects inherit toString; only the table's own keys count as texts.
    expect(service.translate('toString')).toBe('toString');
    expect(dayjs.locale()).toBe('fr');
  });

  it('lays the texts of the other screens under the bundle, and writes dates as the country does', async () => {
    const first = service.loadTranslates('en');
    answer('locales/en', { ok: 'OK', accueil: 'Home' });
    await first;
    const ready = service.ready('en-GB');
    answer('texts/en', { receipts: 'Receipts', accueil: 'Start' });
    answer('locales/en', { ok: 'OK', accueil: 'Home' });
    await ready;
    // Both files have accueil; the one from locales is laid on last and wins.
    expect([service.translate('receipts'), service.translate('accueil')]).toEqual(['Receipts', 'Home']);
    // With "en" alone the same date would read 03/05/2026.
    expect(dayjs('2026-03-05').format('L')).toBe('05/03/2026');
  });

  it('ends in the language asked for last, whichever answers first', async () => {
    const slow = service.loadTranslates('fr');
    const quick = service.loadTranslates('de');
    answer('locales/de', { ok: 'Gut' });
    await quick;
    // By now the language asked for is "de", so load drops this answer before it touches the
    // texts.
    answer('locales/fr', { ok: 'Bien' });
    await slow;
    expect(service.translate('ok')).toBe('Gut');
    expect(dayjs.locale()).toBe('de');
  });
});
