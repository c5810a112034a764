/*
 * Turns values and records into display text: amounts, dates, durations, people, coded items and
 * states. The context supplies the user's formats, the company currency and the list of
 * currencies, which the service keeps up to date through a subscription. Dates pass through
 * inOrder before dayjs formats them, numbers go through a shared cache of browser formatters, and
 * states are looked up in tables of text keys and colours. Absent values mostly give an empty
 * string, so templates can call the methods without testing first.
 */
import { Injectable, inject } from '@angular/core';
import dayjs from 'dayjs';
import type { Duration } from 'dayjs/plugin/duration';
import advancedFormat from 'dayjs/plugin/advancedFormat';
import localeData from 'dayjs/plugin/localeData';
import localizedFormat from 'dayjs/plugin/localizedFormat';
import utc from 'dayjs/plugin/utc';
import weekOfYear from 'dayjs/plugin/weekOfYear';
import weekYear from 'dayjs/plugin/weekYear';
import { ContextService } from '@app/core/context/context.service';
import { BadgeColor } from './state-texts';
import { EtatAvance } from '@app/domain/advances/advances.records';
import { EtatNote } from '@app/domain/notes/notes.records';
import { EtatVoyage } from '@app/domain/travel/travel.records';
import { type FormatSettings, FormatPersonne, TypeFormatCodeLibelle, UniteDistance } from '@app/core/session/user';
import type { Absence } from './absences';
import { TypeCarburant } from '@app/domain/vehicles/vehicles.records';
import { TypeCarburantOCR } from '@app/domain/receipts/documents.records';
import { TypeIndemniteLogement } from '@app/domain/per-diem/per-diem.records';
import { TypePeriodeLimite } from '@app/domain/approval/limits.records';
import type { CodeLibelle, Devise, Personne } from '@app/core/records';
import type { TextKey } from '@app/core/texts/text-key';
import { numberLocale } from '@app/core/texts/languages';
import { TranslateService } from '@app/core/texts/translate.service';
import { dayOf } from './local-date';
import { inOrder } from './date-order';
import * as texts from './state-texts';
import { type DateValue, Utils } from './utils';

// Extending changes the one dayjs that the program shares. `Do` needs advancedFormat, `L` and `LT`
// need localizedFormat, and `weekYear()` relies on the `week()` that weekOfYear adds.
dayjs.extend(advancedFormat);
dayjs.extend(localeData);
dayjs.extend(localizedFormat);
dayjs.extend(utc);
dayjs.extend(weekOfYear);
dayjs.extend(weekYear);

type Format = TypeFormatCodeLibelle;
type Item = CodeLibelle | null | undefined;
type MaybeDate = DateValue | null | undefined;

/** Turns records and values into the texts that screens show, in the user's formats and language. */
@Injectable({ providedIn: 'root' })
export class FormatService {
  private readonly translate = inject(TranslateService);
  private formatSettings?: FormatSettings;
  private codeDeviseSociete = '';
  private devises?: Devise[] = [];

  constructor() {
    // A state without a user, or without these settings, keeps the last known formats and company
    // currency. The currencies are replaced each time, even by undefined, and amounts are then
    // empty until a list arrives.
    inject(ContextService).state$.subscribe(({ user, devises }) => {
      this.formatSettings = user?.formatSettings ?? this.formatSettings;
      this.codeDeviseSociete = user?.codeDeviseSociete ?? this.codeDeviseSociete;
      this.devises = devises;
    });
  }

  formatCodeLibelle(item: Item, format?: Format): string {
    if (!item) return '';
    switch (format) {
      case TypeFormatCodeLibelle.Code:
        return item.code ?? '';
      case TypeFormatCodeLibelle.Libelle:
        return item.libelle ?? '';
      case TypeFormatCodeLibelle.CodeEtLibelle:
        return Utils.formatCodeLibelle(item);
      default:
        // Without a format, neither passed nor found in the settings, nothing is shown.
        return '';
    }
  }

  formatNature(item: Item, format?: Format): string {
    // A format that the caller passes wins over the user's setting. `??` gives way only to null
    // and undefined, so a format whose enum value is 0 would still count; the methods below work
    // alike.
    return this.formatCodeLibelle(item, format ?? this.formatSettings?.natureFormat);
  }

  formatService(item: Item, format?: Format): string {
    return this.formatCodeLibelle(item, format ?? this.formatSettings?.serviceFormat);
  }

  formatDossier(item: Item, format?: Format): string {
    return this.formatCodeLibelle(item, format ?? this.formatSettings?.dossierFormat);
  }

  formatPays(item: Item, format?: Format): string {
    return this.formatCodeLibelle(item, format ?? this.formatSettings?.paysFormat);
  }

  formatLieu(item: Item, format?: Format): string {
    return this.formatCodeLibelle(item, format ?? this.formatSettings?.lieuFormat);
  }

  formatTypeNote(item: Item, format?: Format): string {
    return this.formatCodeLibelle(item, format ?? this.formatSettings?.typeNoteFormat);
  }

  formatLibelleCode(item: Item): string {
    if (!item) return '';
    return item.code ? `${item.libelle} (${item.code})` : (item.libelle ?? '');
  }

  formatSociete(item: Item): string {
    return this.formatLibelleCode(item);
  }

  formatAuditCodeLibelleCodeSoc(value: CodeLibelle | { item: CodeLibelle | string } | string): string {
    // Takes three shapes: a bare text, a record, or either of them wrapped in `item`. A text is
    // returned as it is, and a record with code A, name B and codeSoc C becomes 'A - B (C)'.
    const item = typeof value === 'object' && 'item' in value ? value.item : value;
    if (typeof item === 'string') return item;
    const text = `${item.code} - ${item.libelle}`;
    return item.codeSoc ? `${text} (${item.codeSoc})` : text;
  }

  formatVille(ville: Item): string {
    return ville?.libelle ?? '';
  }

  formatDevise(devise: Devise | CodeLibelle | null | undefined, locale: string, format?: Format): string {
    if (!devise) return '';
    // A currency beside an amount comes without its name.
    const label = devise.libelle ?? this.devises?.find(({ code }) => code === devise.code)?.libelle ?? '';
    // Without a code there is no symbol to look up, so the name is returned whatever the format.
    if (!devise.code) return label;
    const symbol = Utils.getCurrencySymbolFromDeviseCode(locale, devise.code) || devise.code;
    switch (format ?? this.formatSettings?.deviseFormat) {
      case TypeFormatCodeLibelle.Code:
        return symbol;
      case TypeFormatCodeLibelle.Libelle:
        return label;
      case TypeFormatCodeLibelle.CodeEtLibelle:
        return `${symbol} - ${label}`;
      default:
        return '';
    }
  }

  formatCurrency(
    amount: number | null | undefined,
    code?: string | null,
    display: 'symbol' | 'code' = 'symbol',
  ): string {
    // Zero is an amount and is written; only missing values and NaN are left out. While the
    // currencies are undefined, the number of decimals cannot be looked up and the text stays
    // empty.
    if (amount === null || amount === undefined || Number.isNaN(amount) || !this.devises) return '';
    // `||` rather than `??`, so that an empty code also means the company's currency.
    const currency = code || this.codeDeviseSociete;
    const digits = this.devises.find((devise) => devise.code === currency)?.nbDecimales ?? 2;
    // Equal limits fix the number of decimals: with two, 2 is written as 2.00, and with none,
    // 1234.5 is rounded to 1,235.
    const options = { minimumFractionDigits: digits, maximumFractionDigits: digits };
    try {
      // The formatter throws a RangeError for a code that is not made of three letters, and
      // creating it inside the `try` is what lets the fallback write '3.00 not a code' instead.
      return numberFormat({
        ...options,
        style: 'currency',
        currency,
        currencyDisplay: display,
      }).format(amount);
    } catch {
      // No currency of the browser's: the amount still has to be readable.
      return `${numberFormat(options).format(amount)} ${currency}`.trim();
    }
  }

  formatDecimal(value: number, digits = 2): string {
    return numberFormat({
      minimumFractionDigits: digits,
      maximumFractionDigits: digits,
    }).format(value);
  }

  /**
   * Takes a ratio, as the percent style multiplies by 100 itself: 0.25 with no digits is written
   * as 25 %, spaced as the language wants it.
   */
  formatPercentage(ratio: number, digits: number): string {
    return numberFormat({
      style: 'percent',
      minimumFractionDigits: digits,
      maximumFractionDigits: digits,
    }).format(ratio);
  }

  formatSizeFile(bytes: number): string {
    const kilobytes = bytes / 1024;
    // The absolute value decides the unit, so -2048 bytes give -2.00 in the smaller one rather
    // than being judged by their sign. 1536 bytes give 1.50, and 1,048,576 bytes reach the limit
    // and give 1.00 in the larger one.
    return Math.abs(kilobytes) < 1024
      ? `${this.formatDecimal(kilobytes)} ${this.translate.translate('9409')}`
      : `${this.formatDecimal(kilobytes / 1024)} ${this.translate.translate('9408')}`;
  }

  formatPersonne(personne: Partial<Personne> | null | undefined, format?: FormatPersonne): string {
    if (!personne) return '';
    // A ready-made name wins over the requested format.
    if (personne.libelle) return personne.libelle;
    const nom = personne.nom ?? '';
    const prenom = personne.prenom ?? '';
    switch (format) {
      case FormatPersonne.NomPrenom:
        // The trim removes the blank that remains when one of the two names is missing.
        return `${nom} ${prenom}`.trim();
      case FormatPersonne.PrenomNom:
        return `${prenom} ${nom}`.trim();
      case FormatPersonne.NomPrenomMatricule:
        return `${nom} ${prenom}`.trim() + (personne.matricule?.trim() ? ` (${personne.matricule})` : '');
      case FormatPersonne.PremiereLettrePrenomNom:
        // Both names are needed, as a single initial would not be recognised as a pair; Marie
        // Durand gives MD.
        return nom && prenom ? (prenom.charAt(0) + nom.charAt(0)).toUpperCase() : '';
      default:
        return '';
    }
  }

  formatDate(value: MaybeDate, format = 'L'): string {
    // The absence test has to come first, because dayjs reads undefined as the present moment and
    // null or an empty text as an invalid date.
    return isAbsent(value) ? '' : dayjs(value).format(inOrder(format));
  }

  /** The day that the text names, whatever the time zone of the phone. */
  formatDay(value: MaybeDate, format = 'L'): string {
    return this.formatDate(typeof value === 'string' ? dayOf(value) : value, format);
  }

  /**
   * Shows the day and time in UTC rather than on the device: '2026-03-05T23:30Z' stays on 5 March
   * here, while formatDate gives 6 March in Paris.
   */
  formatDateUtc(value: MaybeDate, format = 'L'): string {
    return isAbsent(value) ? '' : dayjs.utc(value).format(inOrder(format));
  }

  formatHour(value: MaybeDate): string {
    return this.formatDate(value, 'LT');
  }

  formatMoisAnneePelorin(value: MaybeDate): string {
    // The blanks on both sides are part of the text; an absent date gives no blanks either.
    return isAbsent(value) ? '' : ` ${this.formatDay(value, 'MMMM YYYY')} `;
  }

  formatDateImputation(value: MaybeDate, periode: number): string {
    // Period 2 is written as a month and 3 as a week; any other value, like an absent date, goes
    // to formatDay.
    if (periode === 2) return this.formatDay(value, 'MMMM YYYY');
    if (periode !== 3 || isAbsent(value)) return this.formatDay(value);
    const date = dayjs(typeof value === 'string' ? dayOf(value) : value);
    // Both numbers follow the week rules of the current language. The year has to be the week's
    // own: 30 December 2024 lies in week 1 of 2025 in French, and the calendar year would give
    // week 1 of 2024.
    return `${date.week()} - ${date.weekYear()}`;
  }

  formatDatePlage(debut: MaybeDate, fin: MaybeDate, flag: boolean): string {
    // A range needs both ends; with one missing, nothing is written.
    if (isAbsent(debut) || isAbsent(fin)) return '';
    return this.translate.translate(flag ? '5965' : '10031', this.formatDay(debut), this.formatDay(fin));
  }

  formatDuration(duration: Duration): string {
    // Not by the library's own parts: it counts months of 30.4 days, whose rest would show as hours.
    const total = Math.floor(duration.asMinutes());
    // Days have no upper limit, while hours and minutes are what is left over. For 57,665 minutes
    // that is 40 days, 961 % 24 = 1 hour and 5 minutes.
    const [days, hours, minutes] = [Math.floor(total / 1440), Math.floor(total / 60) % 24, total % 60];
    const twoDigits = (value: number) => String(value).padStart(2, '0');
    // Parts that are zero are still written, in the singular. The filter below drops only those
    // whose translated text is empty.
    return [
      this.translate.translate(days > 1 ? 'nJoursPluriel' : 'nJoursSingulier', days),
      this.translate.translate(hours > 1 ? 'nbHeures' : 'nbHeureSingulier', twoDigits(hours)),
      this.translate.translate(minutes > 1 ? 'nbMinutes' : 'nbMinuteSingulier', twoDigits(minutes)),
    ]
      .filter(Boolean)
      .join(' ');
  }

  formatOneOrMany(count: number, one: TextKey, many: TextKey, showCount = true, ...args: unknown[]): string {
    // None and one take the singular. A hidden count is passed as an empty text, not left out, so
    // that the further arguments keep their positions in the translation; the trim removes the
    // blank that this may leave at either end.
    return this.translate.translate(count > 1 ? many : one, showCount ? count : '', ...args).trim();
  }

  formatHtmlBaliseReturnLine(text?: string | null): string {
    return (text ?? '').replace(/\n/g, '<br />');
  }

  formatUniteDistance(unite: UniteDistance): string {
    return this.translate.translate(unite === UniteDistance.km ? 'km' : 'mi');
  }

  formatEtatNote(etat: EtatNote): string {
    return this.text(texts.NOTE_TEXTS[etat]);
  }

  formatEtatNoteToBadgeColor(etat: EtatNote): BadgeColor {
    // A state that the table lacks gets no colour, just as `text` gives it no words.
    return texts.NOTE_COLORS[etat] ?? BadgeColor.None;
  }

  formatEtatAvance(etat: EtatAvance): string {
    return this.text(texts.AVANCE_TEXTS[etat]);
  }

  formatEtatAvanceToBadgeColor(etat: EtatAvance): BadgeColor {
    return texts.AVANCE_COLORS[etat] ?? BadgeColor.None;
  }

  formatEtatVoyageToBadgeColor(etat: EtatVoyage): BadgeColor {
    return texts.VOYAGE_COLORS[etat] ?? BadgeColor.None;
  }

  formatTypePeriodeLimiteEnCumul(periode: TypePeriodeLimite): string {
    return this.text(texts.PERIODE_TEXTS[periode]);
  }

  formatTypeCarburant(type: TypeCarburant): string {
    return this.text(texts.CARBURANT_TEXTS[type]);
  }

  formatTypeCarburantOCR(type: TypeCarburantOCR): string {
    return this.text(texts.CARBURANT_OCR_TEXTS[type]);
  }

  formatLodgingType(type: TypeIndemniteLogement): string {
    return this.text(texts.LOGEMENT_TEXTS[type]);
  }

  formatAbsence(absence: Absence): string {
    // Looked up by the reason first and then by the half-day. A reason without an entry, or an
    // entry without that half-day, gives an empty text.
    return this.text(texts.ABSENCE_TEXTS[absence.reason]?.[absence.absenceType]);
  }

  private text(key: TextKey | undefined): string {
    return key ? this.translate.translate(key) : '';
  }
}

/**
 * Not a test for truth, since the number 0 is a valid date, the first moment of 1970. The type
 * predicate lets callers go on with a value that is surely present.
 */
const isAbsent = (value: MaybeDate): value is null | undefined | '' =>
  value === null || value === undefined || value === '';

/**
 * Shared by all callers and never emptied; it gains one entry for each distinct pair of locale and
 * options.
 */
const numberFormats = new Map<string, Intl.NumberFormat>();

/** Making one takes as long as using it a hundred times, and lists show an amount in every row. */
function numberFormat(options: Intl.NumberFormatOptions): Intl.NumberFormat {
  const locale = numberLocale();
  // The locale is part of the key, so a change of language does not reuse formatters of the
  // previous one. The key also depends on the order in which the options are written: the same
  // options in another order only make a second entry.
  const key = JSON.stringify([locale, options]);
  const format = numberFormats.get(key) ?? new Intl.NumberFormat(locale, options);
  numberFormats.set(key, format);
  return format;
}
