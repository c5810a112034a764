import * as format from './format.pipes';
import { HighLightTermPipe } from './high-light-term.pipe';
import { SafeHtmlPipe, SafeUrlPipe } from './safe.pipes';
import { ConcatPipe, EmpreinteCarbonePipe, LangueFormatPipe, RangePipe } from './small.pipes';
import { TranslatePipe } from './translate.pipe';

/** Every display pipe, for the templates that use several of them. */
export const PipesModule = [
  TranslatePipe,
  HighLightTermPipe,
  SafeHtmlPipe,
  SafeUrlPipe,
  ConcatPipe,
  EmpreinteCarbonePipe,
  LangueFormatPipe,
  RangePipe,
  format.AbsenceFormatPipe,
  format.CurrencyFormatPipe,
  format.DeviseFormatPipe,
  format.DossierFormatPipe,
  format.NatureFormatPipe,
  format.DurationPipe,
  format.DateUtcPipe,
  format.DatePipe,
  format.DayPipe,
  format.HtmlFormatPipe,
  format.EtatAvanceFormatPipe,
  format.EtatNoteFormatPipe,
  format.TypeCarburantOCRFormatPipe,
  format.TranslateOneOrManyPipe,
  format.TypePeriodeLimiteEnCumulFormatPipe,
  format.UniteDistanceFormatPipe,
] as const;
