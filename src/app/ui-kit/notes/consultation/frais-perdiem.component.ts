/*
 * Derives from a per diem expense what its template needs: currency, days, duration and two flags
 * on how the journey is described. Apart from the currency, everything hangs on the one perdiem
 * signal, so a new model updates all of it together.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import type { ConsultationFrais } from '@app/domain/notes/consultation-frais.records';
import { ReglePerdiemAT, TypeDeplacementPerdiem, TypePerDiem } from '@app/domain/per-diem/per-diem.records';
import { Utils } from '@app/domain/format/utils';
import { CurrencyFormatPipe, DateUtcPipe, DurationPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { PerdiemTotalsComponent } from '../perdiem-totals.component';
import { perdiemDays } from './perdiem-days';

/** A per diem: the journey, what it brings in, and each of its days. */
@Component({
  selector: 'qel-frais-perdiem',
  templateUrl: './frais-perdiem.component.html',
  styleUrl: './frais-perdiem.component.scss',
  imports: [CurrencyFormatPipe, DateUtcPipe, DurationPipe, PerdiemTotalsComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FraisPerdiemComponent {
  readonly model = input.required<ConsultationFrais>();

  protected readonly currency = computed(() => this.model().frais.devFrais.code);
  /**
   * The type allows an expense without a per diem, but this component does not: days, duration and
   * both flags would then read from a missing object.
   */
  protected readonly perdiem = computed(() => this.model().perdiem!);
  protected readonly days = computed(() => perdiemDays(this.perdiem()));
  /** Other rules count by the hour, and name only the time at which a place was reached. */
  protected readonly countsDays = computed(() => {
    // regleAT matters for the Austrian type only. A German per diem counts days whatever the rule
    // says, while an Austrian one with a rule other than JoursCalendaires gives false, as does
    // every other type.
    const { typePerdiem, regleAT } = this.perdiem();
    return (
      typePerdiem === TypePerDiem.Allemand ||
      (typePerdiem === TypePerDiem.Autrichien && regleAT === ReglePerdiemAT.JoursCalendaires)
    );
  });
  /**
   * Worked out from the two dates on each new per diem.
   */
  protected readonly duration = computed(() =>
    Utils.dateDiffDuration(this.perdiem().dateDebut, this.perdiem().dateFin),
  );
  protected readonly isRoundTrip = computed(() => this.perdiem().perdiemTripMode === TypeDeplacementPerdiem.RoundTrip);
}
