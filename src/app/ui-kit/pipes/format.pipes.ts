/*
 * Gives templates the display formats of FormatService as pipes. The classes inherit the injected
 * service from one abstract base and hand their arguments on, so the formatting rules stay in the
 * service; what is decided here is little more than default arguments, the month-and-year case and
 * the blank for a missing distance unit. The pipes are pure, as Angular assumes by default:
 * transform runs again when an argument changes by identity, so neither an object mutated in place
 * nor a change of language alone refreshes a text already shown.
 */
import { Pipe, PipeTransform, inject } from '@angular/core';
import dayjs from 'dayjs';
import type { Duration } from 'dayjs/plugin/duration';
import { EtatAvance } from '@app/domain/advances/advances.records';
import { EtatNote } from '@app/domain/notes/notes.records';
import { TypeCarburantOCR } from '@app/domain/receipts/documents.records';
import { TypeFormatCodeLibelle, UniteDistance } from '@app/core/session/user';
import { TypePeriodeLimite } from '@app/domain/approval/limits.records';
import { FormatService } from '@app/domain/format/format.service';
import type { Absence } from '@app/domain/format/absences';
import type { DateValue } from '@app/domain/format/utils';
import type { CodeLibelle, Devise } from '@app/core/records';
import type { TextKey } from '@app/core/texts/text-key';

// The formats of FormatService, for templates.

abstract class FormatPipe {
  /**
   * Angular creates pipes within an injection context, so this initializer can call inject() and
   * the subclasses need no constructor. Created with new outside such a context, a pipe would
   * throw here.
   */
  protected readonly format = inject(FormatService);
}

@Pipe({ name: 'qelAbsenceFormat' })
export class AbsenceFormatPipe extends FormatPipe implements PipeTransform {
  transform(absence: Absence): string {
    return this.format.formatAbsence(absence);
  }
}

@Pipe({ name: 'qelCurrencyFormat' })
export class CurrencyFormatPipe extends FormatPipe implements PipeTransform {
  /**
   * The defaults replace undefined only: a code of null goes to the service as null.
   */
  transform(
    amount: number | null | undefined,
    code: string | null = '',
    display: 'symbol' | 'code' = 'symbol',
  ): string {
    return this.format.formatCurrency(amount, code, display);
  }
}

@Pipe({ name: 'qelDeviseFormat' })
export class DeviseFormatPipe extends FormatPipe implements PipeTransform {
  transform(devise: Devise | CodeLibelle | null | undefined): string {
    // The language is the one dayjs is set to at the moment of the call, and the format is fixed
    // to the code.
    return this.format.formatDevise(devise, dayjs.locale(), TypeFormatCodeLibelle.Code);
  }
}

@Pipe({ name: 'qelDossierFormat' })
export class DossierFormatPipe extends FormatPipe implements PipeTransform {
  /**
   * A format left out goes on as undefined, so a default in the service, if it has one, would
   * apply.
   */
  transform(dossier: CodeLibelle | null | undefined, format?: TypeFormatCodeLibelle): string {
    return this.format.formatDossier(dossier, format);
  }
}

@Pipe({ name: 'qelNatureFormat' })
export class NatureFormatPipe extends FormatPipe implements PipeTransform {
  transform(nature: CodeLibelle | null | undefined, format?: TypeFormatCodeLibelle): string {
    return this.format.formatNature(nature, format);
  }
}

@Pipe({ name: 'qelDuration' })
export class DurationPipe extends FormatPipe implements PipeTransform {
  transform(duration: Duration): string {
    return this.format.formatDuration(duration);
  }
}

@Pipe({ name: 'qelDateUtc' })
export class DateUtcPipe extends FormatPipe implements PipeTransform {
  /**
   * In dayjs, 'L' is the localized token for a numeric date, which follows the locale's order of
   * day and month.
   */
  transform(value: DateValue | null | undefined, format = 'L'): string {
    return this.format.formatDateUtc(value, format);
  }
}

@Pipe({ name: 'qelDate' })
export class DatePipe extends FormatPipe implements PipeTransform {
  transform(value: DateValue | null | undefined, format = 'L'): string {
    // 'moisAnnee' is a keyword, not a date pattern, so it is caught before it can reach
    // formatDate. The pipes for UTC dates and for days have no such branch and pass on whatever
    // format they get.
    return format === 'moisAnnee' ? this.format.formatMoisAnneePelorin(value) : this.format.formatDate(value, format);
  }
}

/** For days: an expense of the fifth stays on the fifth, wherever the phone is. */
@Pipe({ name: 'qelDay' })
export class DayPipe extends FormatPipe implements PipeTransform {
  transform(value: string | null | undefined, format = 'L'): string {
    return this.format.formatDay(value, format);
  }
}

@Pipe({ name: 'qelHtmlFormat' })
export class HtmlFormatPipe extends FormatPipe implements PipeTransform {
  /**
   * The result is a plain string, so Angular still sanitizes it when a template binds it to
   * innerHTML.
   */
  transform(text: string | null | undefined): string {
    return this.format.formatHtmlBaliseReturnLine(text);
  }
}

@Pipe({ name: 'qelEtatAvanceFormat' })
export class EtatAvanceFormatPipe extends FormatPipe implements PipeTransform {
  transform(etat: EtatAvance): string {
    return this.format.formatEtatAvance(etat);
  }
}

@Pipe({ name: 'qelEtatNoteFormat' })
export class EtatNoteFormatPipe extends FormatPipe implements PipeTransform {
  transform(etat: EtatNote): string {
    return this.format.formatEtatNote(etat);
  }
}

@Pipe({ name: 'qelTypeCarburantOCRFormat' })
export class TypeCarburantOCRFormatPipe extends FormatPipe implements PipeTransform {
  transform(type: TypeCarburantOCR): string {
    return this.format.formatTypeCarburantOCR(type);
  }
}

@Pipe({ name: 'translateOneOrMany' })
export class TranslateOneOrManyPipe extends FormatPipe implements PipeTransform {
  /**
   * The piped value is the count: 3 | translateOneOrMany: 'documentsSingle' : 'documents' calls
   * formatOneOrMany(3, 'documentsSingle', 'documents', true). Since showCount comes before the
   * open-ended args, a template that passes args must state showCount as well.
   */
  transform(count: number, one: TextKey, many: TextKey, showCount = true, ...args: unknown[]): string {
    return this.format.formatOneOrMany(count, one, many, showCount, ...args);
  }
}

@Pipe({ name: 'qelTypePeriodeLimiteEnCumulFormat' })
export class TypePeriodeLimiteEnCumulFormatPipe extends FormatPipe implements PipeTransform {
  transform(periode: TypePeriodeLimite): string {
    return this.format.formatTypePeriodeLimiteEnCumul(periode);
  }
}

@Pipe({ name: 'uniteDistanceFormat' })
export class UniteDistanceFormatPipe extends FormatPipe implements PipeTransform {
  transform(unite: UniteDistance | null | undefined): string {
    // Tested against null and undefined rather than for truthiness, so a unit with the value 0
    // would still be formatted.
    return unite === null || unite === undefined ? '' : this.format.formatUniteDistance(unite);
  }
}
