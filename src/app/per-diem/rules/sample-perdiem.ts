/*
 * Builds complete per diem records from a few words, so that a test states only what matters to
 * it. sampleTrip takes the times of the journey and one entry for each day, whose legs come from
 * leg and whose zones come from zone. The amounts start at 0 and are left for the rules to fill
 * in.
 */
import type {
  LigneJourPerdiem,
  SaisiePerdiem,
  SousLigneJourPerdiem,
  ZonePerdiem,
} from '@app/domain/per-diem/per-diem.records';
import { TypeDeplacementPerdiem, TypeIndemniteLogement, TypePerDiem } from '@app/domain/per-diem/per-diem.records';

// Journeys for the tests, as short as the rules can be told.

const field = <T>(value: T) => ({
  value,
  libelleField: '',
  isVisible: true,
  isObligatoire: true,
  isModifiable: true,
});

export const zone = (nomZone: string, bareme24: number, bareme8_24: number, hebergement = 0): ZonePerdiem => ({
  nomZone,
  bareme24,
  bareme8_24,
  hebergement,
});

/** "08:30 to 12:00" in its zone, if it has one yet; a time may be missing. */
export function leg(times: string, where: ZonePerdiem | null = null): SousLigneJourPerdiem {
  // A missing side becomes an empty text: "to 12:00" has no start, and "to" alone has neither
  // time.
  const [from = '', to = ''] = times.split('to').map((time) => time.trim());
  return { destinationField: field(where), heureDebutField: field(from), heureFinField: field(to) };
}

/**
 * One entry stands for one day. Their number is not checked against the dates, so the caller must
 * give as many as the journey has.
 */
export interface SampleDay {
  /** "BLD" for breakfast, lunch and dinner. */
  meals?: string;
  /**
   * With receipt when left out, so no night is paid unless a test asks for it.
   */
  lodging?: TypeIndemniteLogement;
  /**
   * Given on a single day, even as an empty list, they turn the whole journey into one with
   * several destinations.
   */
  legs?: SousLigneJourPerdiem[];
}

/** The times of the journey are those of the clock. */
export function sampleTrip(
  [start, end]: [start: string, end: string],
  days: SampleDay[],
  more: { to?: ZonePerdiem; type?: TypePerDiem } = {},
): SaisiePerdiem {
  // Days are counted from midnight UTC, where each has exactly 86,400,000 milliseconds. A change
  // of the local clock can thus neither skip nor repeat a date.
  const first = Date.parse(`${start.slice(0, 10)}T00:00:00Z`);
  // Start and end carry no offset, so they are read in the local time zone and stored as UTC
  // moments.
  return {
    typePerDiem: more.type ?? TypePerDiem.Allemand,
    dateDebutField: field(new Date(start).toISOString()),
    dateFinField: field(new Date(end).toISOString()),
    typeDeplacementField: field(
      days.some(({ legs }) => legs) ? TypeDeplacementPerdiem.MultiTrip : TypeDeplacementPerdiem.RoundTrip,
    ),
    destinationField: field(more.to ?? null),
    domesticZone: zone('Deutschland', 28, 14),
    codeDeviseSociete: 'EUR',
    deducMatin: 0.2,
    deducMidi: 0.4,
    deducSoir: 0.4,
    totalPerdiem: 0,
    totalAllowance: 0,
    totalDeduction: 0,
    indemniteHebergement: 0,
    remarqueField: field(''),
    lignes: [],
    lignesJourPerdiem: days.map(({ meals = '', lodging = TypeIndemniteLogement.WithReceipt, legs = [] }, i) => {
      const date = `${new Date(first + i * 86_400_000).toISOString().slice(0, 10)}T00:00:00`;
      // Only the first day begins at the start of the journey and only the last ends with it; the
      // others run from 00:00 to 23:59.
      return {
        dateLigne: date,
        dateJour: date,
        heureDebut: i ? date : start,
        heureFin: i === days.length - 1 ? end : date.replace('T00:00', 'T23:59'),
        deductionMatin: meals.includes('B'),
        deductionMidi: meals.includes('L'),
        deductionSoir: meals.includes('D'),
        remboursementLogementField: field({ id: lodging }),
        subLinesDuJour: legs,
        deductionInitiale: 0,
        deductionJour: 0,
        montantPerDiem: 0,
        indemniteHebergement: 0,
        indemniteJour: 0,
      } satisfies LigneJourPerdiem;
    }),
  };
}
