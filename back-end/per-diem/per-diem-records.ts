/*
 * Turns a per diem into the two shapes that are sent out: the whole entry form and the summary of
 * a saved one. Both take the settings of the scheme and the totals from the per-diems module, then
 * pair days or stages with the allowance at the same index. Whether the scheme goes by stage
 * decides which lines are built; the form sends its other list empty.
 */
import { field, REQUIRED } from '../fields.ts';
import { found } from '../http.ts';
import { inEurosAt } from '../world/currencies.ts';
import {
  dayAllowances,
  hours,
  Lodging,
  SCHEMES,
  stageAllowances,
  total,
  TravelKind,
  type PerDiem,
} from '../world/per-diems.ts';

/**
 * Id 0 stands for no choice yet and gives null, which leaves the required field empty.
 */
const lodging = (id: number) => field('Lodging', id ? { id, code: '', libelle: '' } : null, REQUIRED);

/**
 * An empty clock is a date not entered yet. Otherwise the text carries no zone, so Date reads it
 * as local time and toISOString turns it into UTC, which undoes what clock in per-diem.ts does.
 */
const moment = (clock: string) => (clock ? new Date(clock).toISOString() : null);

/** The whole form, as every answer returns it. */
export function perDiemForm(entry: PerDiem, messages: string[] = []) {
  const { type, rule, byStage, meals, needsRemark, zones } = SCHEMES[entry.scheme];
  const { gross, deducted, net, lodging: lodgingTotal } = total(entry);
  return {
    typePerDiem: type,
    regle: rule,
    dateDebutField: field('Start', moment(entry.start), REQUIRED),
    dateFinField: field('End', moment(entry.end), REQUIRED),
    typeDeplacementField: field('Kind of journey', entry.kind, REQUIRED),
    destinationField: field('Destination', entry.zone, REQUIRED),
    remarqueField: field('Remark', entry.remark || null, { isObligatoire: needsRemark }),
    domesticZone: zones[0],
    codeDeviseSociete: 'EUR',
    deducMatin: meals[0],
    deducMidi: meals[1],
    deducSoir: meals[2],
    totalPerdiem: net,
    totalAllowance: gross,
    totalDeduction: deducted,
    indemniteHebergement: lodgingTotal,
    messages,
    lignesJourPerdiem: byStage ? [] : days(entry),
    lignes: byStage ? stages(entry) : [],
  };
}

function days(entry: PerDiem) {
  const allowances = dayAllowances(entry);
  // The outer edges of a day are locked: the first leg cannot change its start, nor the last leg
  // its end.
  return entry.days.map((day, i) => {
    const { gross, lodging: night, wanted, deducted } = found(allowances[i]);
    // Only the first day begins at the start of the journey and only the last stops at its end.
    // From the 3rd at 09:30 to the 5th at 17:00, the days run 09:30 to 23:59, 00:00 to 23:59 and
    // 00:00 to 17:00.
    return {
      // Each kind of journey names its days in its own way.
      [entry.kind === TravelKind.several ? 'dateJour' : 'dateLigne']: `${day.date}T00:00:00`,
      heureDebut: `${day.date}T${i ? '00:00' : entry.start.slice(11, 16)}:00`,
      heureFin: `${day.date}T${i === entry.days.length - 1 ? entry.end.slice(11, 16) : '23:59'}:00`,
      deductionMatin: day.meals[0],
      deductionMidi: day.meals[1],
      deductionSoir: day.meals[2],
      deductionInitiale: wanted,
      deductionJour: deducted,
      montantPerDiem: gross,
      indemniteHebergement: night,
      indemniteJour: gross,
      remboursementLogementField: lodging(day.lodging),
      subLinesDuJour: day.legs.map((leg, j) => ({
        destinationField: field('Destination', leg.zone, REQUIRED),
        heureDebutField: field('Start', leg.from, { isObligatoire: true, isModifiable: j > 0 }),
        heureFinField: field('End', leg.to, { isObligatoire: true, isModifiable: j < day.legs.length - 1 }),
      })),
    };
  });
}

function stages(entry: PerDiem) {
  const allowances = stageAllowances(entry);
  return entry.stages.map(({ at, zone, meals, lodging: kind, nights }, i) => {
    const own = found(allowances[i]);
    const code = zone?.currencyCode ?? 'EUR';
    // Gives an amount twice: converted to euros under the plain name, and unconverted in the
    // currency of the zone under the longer one.
    const both = (name: string, amount: number) => ({
      [name]: { montant: inEurosAt(amount, code), devise: { code: 'EUR' } },
      [`${name}DeviseDest`]: { montant: amount, devise: { code } },
    });
    // A stage lasts until the next one begins, the last until the journey ends.
    return {
      dateEtapeField: field('Date', at, REQUIRED),
      destinationField: field('Place', zone, REQUIRED),
      dureeLigneFormate: duration(hours(at, entry.stages[i + 1]?.at ?? entry.end)),
      nbRepasMatinField: field('Breakfasts', meals[0], REQUIRED),
      nbRepasMidiField: field('Lunches', meals[1], REQUIRED),
      nbRepasSoirField: field('Dinners', meals[2], REQUIRED),
      remboursementLogementField: lodging(kind),
      nbRemboursementLogementField: field('Nights', nights, { isVisible: kind === Lodging.noReceipt }),
      ...both('perdiemBrut', own.gross),
      ...both('totalDeduction', own.deducted),
      ...both('totalDeductionInitiale', own.wanted),
    };
  });
}

function duration(length: number): string {
  // Rounding comes before splitting, so that no 60 minutes can appear: 7.9999 hours are 480
  // minutes, hence "8 h 00".
  const minutes = Math.round(length * 60);
  return `${Math.floor(minutes / 60)} h ${String(minutes % 60).padStart(2, '0')}`;
}

/** A saved per diem, as the view of its expense shows it. */
export function perDiemSummary(entry: PerDiem) {
  const { type, rule, byStage } = SCHEMES[entry.scheme];
  const { gross, deducted, net, lodging: lodgingTotal } = total(entry);
  // Going by stage counts as several destinations, whatever kind the entry holds.
  const isSeveral = byStage || entry.kind === TravelKind.several;
  // The Z is put behind the traveller's clock time without converting it, unlike in the form.
  const line = (date: string, zone: string | undefined, from: string, to: string, nights: number) => ({
    dateLigne: `${date}T00:00:00Z`,
    heureDebut: `${date}T${from}:00Z`,
    heureFin: `${date}T${to}:00Z`,
    nombreHebergement: nights,
    zone: { nom: zone ?? '' },
  });
  const amounts = (own: ReturnType<typeof dayAllowances>[number] | undefined, code = 'EUR') => ({
    indemniteJour: inEurosAt(own?.gross ?? 0, code),
    deductionJour: inEurosAt(own?.deducted ?? 0, code),
    indemniteHebergement: inEurosAt(own?.lodging ?? 0, code),
  });
  const ofDays = dayAllowances(entry);
  const ofStages = stageAllowances(entry);
  // A round trip shows only the last leg of a day. With several destinations, all legs are listed
  // and each repeats the amounts of its whole day.
  return {
    typePerdiem: type,
    regleAT: rule,
    perdiemTripMode: isSeveral ? TravelKind.several : TravelKind.roundTrip,
    nomZoneAllerRetour: entry.zone?.nomZone ?? '',
    dateDebut: `${entry.start}Z`,
    dateFin: `${entry.end}Z`,
    totalAllowance: gross,
    totalDeduction: deducted,
    totalPerdiem: net,
    indemniteHebergement: lodgingTotal,
    lignes: byStage
      ? entry.stages.map(({ at, zone }, i) => ({
          // The allowance for the nights is already that of all of them.
          ...line(at.slice(0, 10), zone?.nomZone, at.slice(11, 16), at.slice(11, 16), 1),
          ...amounts(ofStages[i], zone?.currencyCode),
        }))
      : entry.days.flatMap(({ date, legs }, i) =>
          (isSeveral ? legs : legs.slice(-1)).map((leg) => ({
            ...line(date, leg.zone?.nomZone, leg.from, leg.to, 1),
            ...amounts(ofDays[i]),
          })),
        ),
  };
}
