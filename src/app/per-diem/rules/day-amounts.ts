import dayjs from 'dayjs';
import {
  type LigneJourPerdiem,
  type SaisiePerdiem,
  type SousLigneJourPerdiem,
  TypeDeplacementPerdiem,
  TypeIndemniteLogement,
  type ZonePerdiem,
} from '@app/domain/per-diem/per-diem.records';

// What the German rules make of each day. Austrian days are shown so until their back-end has computed them.

/** Every day and the totals anew. */
export function withAmounts(perdiem: SaisiePerdiem): SaisiePerdiem {
  const computed = withDayAmounts(perdiem);
  const sum = (amount: (day: LigneJourPerdiem) => number) =>
    computed.lignesJourPerdiem.reduce((total, day) => total + amount(day), 0);
  return {
    ...computed,
    totalAllowance: sum(({ montantPerDiem }) => montantPerDiem),
    totalDeduction: sum(({ deductionJour }) => deductionJour),
    totalPerdiem: sum(({ deductionJour, montantPerDiem }) => Math.max(0, montantPerDiem - deductionJour)),
    indemniteHebergement: sum(({ indemniteHebergement }) => indemniteHebergement),
  };
}

/** The days alone: after a change of the dates the totals are those of the back-end. */
export function withDayAmounts(perdiem: SaisiePerdiem): SaisiePerdiem {
  const { destinationField, lignesJourPerdiem: days, typeDeplacementField } = perdiem;
  if (!typeDeplacementField.value) return perdiem;
  const isRoundTrip = typeDeplacementField.value === TypeDeplacementPerdiem.RoundTrip;
  const isOneNight = isCaseRegleDeMinuit(perdiem);

  return {
    ...perdiem,
    lignesJourPerdiem: days.map((day, index) => {
      const isLast = index === days.length - 1;
      const zone = isRoundTrip ? destinationField.value : zoneOfDay(day.subLinesDuJour, isLast);
      const isWithoutReceipt = day.remboursementLogementField.value?.id === TypeIndemniteLogement.WithoutReceipt;
      const lodging = zone && isWithoutReceipt ? zone.hebergement : 0;
      const rate = zone && (index === 0 || isLast ? (zone.bareme8_24 ?? 0) : zone.bareme24);
      const earned = (rate ?? (isRoundTrip ? day.montantPerDiem : 0)) + lodging;

      const isPartOfFirst = isOneNight && index === 1;
      const montantPerDiem = isPartOfFirst ? 0 : earned;
      const deduction = mealDeduction(perdiem, day, zone?.bareme24 ?? 0);
      return {
        ...day,
        montantPerDiem,
        indemniteHebergement: isPartOfFirst ? 0 : lodging,
        indemniteJour: isRoundTrip ? day.indemniteJour : montantPerDiem,
        deductionInitiale: Math.round(100 * deduction) / 100,
        // With several destinations a night without a bed takes nothing from the second day's deduction.
        deductionJour: Math.min(deduction, isRoundTrip ? montantPerDiem : earned),
      };
    }),
  };
}

/** Meals take their share off the rate of a whole day, also on the days of leaving and coming back. */
function mealDeduction({ deducMatin, deducMidi, deducSoir }: SaisiePerdiem, day: LigneJourPerdiem, rate: number) {
  return (
    (day.deductionMatin ? rate * deducMatin : 0) +
    (day.deductionMidi ? rate * deducMidi : 0) +
    (day.deductionSoir ? rate * deducSoir : 0)
  );
}

/** Away after 16:00, back before 8:00 and no bed in between: that counts as one day. */
export function isCaseRegleDeMinuit({ dateDebutField, dateFinField, lignesJourPerdiem: days }: SaisiePerdiem): boolean {
  const start = dayjs(dateDebutField.value);
  return (
    days.length > 1 &&
    days[0]!.remboursementLogementField.value?.id === TypeIndemniteLogement.NoLodging &&
    start.isAfter(start.hour(16).minute(0)) &&
    dayjs(dateFinField.value).isBefore(start.add(1, 'day').hour(8).minute(0))
  );
}

const isHome = (zone: ZonePerdiem) => zone.nomZone.toLowerCase() === 'deutschland';

/** A day counts where it ends; the last one, where the traveller was before he came home. */
export function zoneOfDay(legs: SousLigneJourPerdiem[], isLast: boolean): ZonePerdiem | null {
  const last = legs.at(-1)?.destinationField.value ?? null;
  const before = legs.at(-2)?.destinationField.value;
  return isLast && last && isHome(last) && before && !isHome(before) ? before : last;
}
