import type { LignePerdiem, PerdiemConsulte } from '@app/domain/notes/consultation-frais.records';
import { TypeDeplacementPerdiem } from '@app/domain/per-diem/per-diem.records';

/** One day of a per diem, with the places that it led through. */
export interface PerdiemDay {
  readonly date: string;
  readonly places: readonly LignePerdiem[];
  readonly gross: number;
  /** Below 0, and never more than the day brings in. */
  readonly deduction: number;
  readonly lodging: number;
}

/** There and back, each line is a day; from place to place, the last line of a day carries its amounts. */
export function perdiemDays({ lignes, perdiemTripMode }: PerdiemConsulte): PerdiemDay[] {
  if (perdiemTripMode === TypeDeplacementPerdiem.RoundTrip) return lignes.map((ligne) => dayOfLines([], ligne, 1));
  if (perdiemTripMode !== TypeDeplacementPerdiem.MultiTrip) return [];
  return lignes
    .filter(({ dateLigne }, index) => dateLigne !== lignes[index - 1]?.dateLigne)
    .map((first) => {
      const places = lignes.filter(({ dateLigne }) => dateLigne === first.dateLigne);
      const last = places.at(-1)!;
      return dayOfLines(places, last, Math.max(1, last.nombreHebergement));
    });
}

function dayOfLines(places: LignePerdiem[], amounts: LignePerdiem, nights: number): PerdiemDay {
  const { dateLigne, deductionJour, indemniteHebergement, indemniteJour } = amounts;
  return {
    date: dateLigne,
    places,
    gross: indemniteJour,
    deduction: negative(Math.min(deductionJour, indemniteJour)),
    lodging: indemniteHebergement * nights,
  };
}

/** Without the minus sign that a zero would get. */
export const negative = (amount: number): number => (amount ? -amount : 0);
