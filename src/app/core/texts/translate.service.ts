import { HttpBackend, HttpClient } from '@angular/common/http';
import { Injectable, inject, signal } from '@angular/core';
import dayjs from 'dayjs';
import { firstValueFrom } from 'rxjs';
import { SOON } from '@app/core/http/api.service';
import { dateLocale, loadDateLocale, textLanguage } from './languages';
import type { TextKey } from './text-key';

type Texts = Readonly<Record<string, string>>;

/**
 * Every text that the application shows, by key. The texts of the screens before login are small and come first;
 * those of the other screens join them once somebody signs in.
 */
@Injectable({ providedIn: 'root' })
export class TranslateService {
  // Past the interceptors: the texts are the application's own files, not answers of the back-end.
  private readonly http = new HttpClient(inject(HttpBackend));
  private readonly texts = signal<Texts>({});
  private language = 'en';
  private culture = '';
  private complete = false;
  private loading: Promise<void> = Promise.resolve();

  /** Text of the key, or the key itself when there is none. Read in a template, it follows the language. */
  translate(key: TextKey, ...args: unknown[]): string {
    const texts = this.texts();
    const text = Object.hasOwn(texts, key) ? texts[key]! : key;
    return args.length ? text.replace(/\{(\d)\}/g, (mark, index) => asText(args[Number(index)], mark)) : text;
  }

  /** "Project: Fair", with the colon as the language writes it. */
  labelled(label: TextKey, value = ''): string {
    return this.translate('libelleValeur', this.translate(label), value).trim();
  }

  /** With "complete", the texts of the screens after login come too, and from then on with every language. */
  loadTranslates(language: string, complete = this.complete): Promise<void> {
    this.language = language;
    this.complete = complete;
    this.loading = this.load(language, complete);
    return this.loading;
  }

  /**
   * Resolves once the texts of the screens after login are there, in the language asked for last. Dates and numbers
   * are from then on those of the user's country: "en-GB" writes the day before the month.
   */
  async ready(culture: string): Promise<void> {
    this.culture = culture;
    if (!this.complete) void this.loadTranslates(this.language, true);
    let awaited: Promise<void>;
    do {
      awaited = this.loading;
      await awaited;
    } while (awaited !== this.loading);
    await this.setDates();
  }

  private async load(code: string, complete: boolean): Promise<void> {
    const language = textLanguage(code);
    const names = complete ? [`texts/${language}`, `locales/${language}`] : [`locales/${language}`];
    const [tables] = await Promise.all([Promise.all(names.map((name) => this.file(name))), this.setDates()]);
    if (code !== this.language || complete !== this.complete) return;
    document.documentElement.lang = language;
    // A file that could not be read leaves the texts that were there.
    const kept = tables.includes(null) ? this.texts() : {};
    this.texts.set(Object.assign({}, kept, ...tables) as Texts);
  }

  private async setDates(): Promise<void> {
    const { culture, language } = this;
    // The user's country counts, whatever he reads there.
    const [, country] = (culture || language).split(/[-_]/);
    const locale = dateLocale(country ? `${textLanguage(language)}-${country}` : language);
    await loadDateLocale(locale);
    if (culture === this.culture && language === this.language) dayjs.locale(locale);
  }

  private async file(name: string): Promise<Texts | null> {
    try {
      return await firstValueFrom(this.http.get<Texts>(`assets/${name}.json`, SOON));
    } catch {
      console.error(`no texts from ${name}`);
      return null;
    }
  }
}

function asText(value: unknown, mark: string): string {
  if (value === undefined) return mark;
  return value === null ? '' : `${value as string}`;
}
