/*
 * Turns the per diem held on the phone into the list of actions that the back-end is sent. Both
 * computeList and saveList begin with the remark; the first adds the lines, the second adds what
 * the kind of journey needs and ends with the save action. Where lines or choices are built,
 * hasStages is asked before isRoundTrip, so a journey told by stages does not have its days sent.
 * The start and end of the journey go as real moments in UTC, whereas lines keep the digits of the
 * local clock.
 */
import dayjs from 'dayjs';
import { dayOf, localText } from '@app/domain/format/local-date';
import {
  type ActionPerdiem,
  CodeChampPerdiem,
  type LigneEtapePerdiem,
  type LigneJourPerdiem,
  type LigneMultiDestPerdiem,
  ReglePerdiemAT,
  type SaisiePerdiem,
  TypeDeplacementPerdiem,
  TypeIndemniteLogement,
  TypePerDiem,
  type ZonePerdiem,
} from '@app/domain/per-diem/per-diem.records';

/**
 * Addresses a field of the whole per diem: customAction is 0 and there is no customValue.
 * dayChoices sets both to reach a single day.
 */
export const changeField = (fieldKeyName: CodeChampPerdiem, value: string | number): ActionPerdiem => ({
  action: 1,
  customAction: 0,
  fieldKeyName,
  value,
});

/** The moment that the user's clock shows, to the minute. */
export const changeDate = (key: CodeChampPerdiem.dateDebut | CodeChampPerdiem.dateFin, date: string): ActionPerdiem =>
  changeField(key, dayjs(date).second(0).millisecond(0).toISOString());

const SAVE: ActionPerdiem = { action: 6, customAction: null, customValue: null, fieldKeyName: null, value: null };

/** The journey is told by its stages, not by its days. */
export const hasStages = ({ regle, typePerDiem }: SaisiePerdiem): boolean =>
  typePerDiem === TypePerDiem.Polonais ||
  (typePerDiem === TypePerDiem.Autrichien && regle === ReglePerdiemAT.VingtQuatreHeures);

export const isRoundTrip = ({ typeDeplacementField }: SaisiePerdiem): boolean =>
  typeDeplacementField.value === TypeDeplacementPerdiem.RoundTrip;

/** Which day a line is about: each kind of journey names it in its own way. */
export const dateOf = (perdiem: SaisiePerdiem, day: LigneJourPerdiem): string =>
  isRoundTrip(perdiem) ? day.dateLigne : day.dateJour;

/**
 * The lines are built from the per diem as it is at the call, so it has to be called after the
 * last edit that should count.
 */
export const computeList = (perdiem: SaisiePerdiem, remark: string): ActionPerdiem[] => [
  changeField(CodeChampPerdiem.remarque, remark),
  sendLines(perdiem),
];

export function saveList(perdiem: SaisiePerdiem, remark: string): ActionPerdiem[] {
  const head = changeField(CodeChampPerdiem.remarque, remark);
  // The back-end keeps the stages that it has computed.
  if (hasStages(perdiem)) return [head, SAVE];
  // flatMap passes the index of the day on as customValue, so the order of the days must not
  // change before this. Two days give 1 + 2 × 4 + 1 = 10 actions. The amounts of the days are not
  // part of them.
  if (isRoundTrip(perdiem)) return [head, ...perdiem.lignesJourPerdiem.flatMap(dayChoices), SAVE];
  return [head, sendLines(perdiem), SAVE];
}

function dayChoices(day: LigneJourPerdiem, customValue: number): ActionPerdiem[] {
  const choices: [CodeChampPerdiem, number][] = [
    [CodeChampPerdiem.petitDej, flag(day.deductionMatin)],
    [CodeChampPerdiem.dejeuner, flag(day.deductionMidi)],
    [CodeChampPerdiem.diner, flag(day.deductionSoir)],
    [CodeChampPerdiem.lodgingType, lodgingOf(day)],
  ];
  // Every choice is sent, also those that are off, so a meal that was switched off again goes out
  // as 0.
  return choices.map(([fieldKeyName, value]) => ({ action: 1, customAction: 1, customValue, fieldKeyName, value }));
}

const flag = (isSet: boolean) => (isSet ? 1 : 0);
/**
 * Where no lodging is chosen, Undefined is sent in its place, so the value is there in every line
 * and choice.
 */
const lodgingOf = ({ remboursementLogementField }: LigneJourPerdiem | LigneEtapePerdiem) =>
  remboursementLogementField.value?.id ?? TypeIndemniteLogement.Undefined;

/**
 * All lines go as one JSON text in a single action, since changeField takes only a text or a
 * number. A property that is undefined drops out on the way.
 */
const sendLines = (perdiem: SaisiePerdiem) =>
  changeField(CodeChampPerdiem.lignesMultiDest, JSON.stringify(linesOf(perdiem)));

function linesOf(perdiem: SaisiePerdiem): LigneMultiDestPerdiem[] {
  if (hasStages(perdiem)) return perdiem.lignes.map((stage) => stageLine(perdiem, stage));
  const { lignesJourPerdiem: days } = perdiem;
  return isRoundTrip(perdiem)
    ? days.map((day) => dayLine(perdiem, day))
    : days.flatMap((day) => legLines(perdiem, day));
}

/** The digits that the clock shows, marked as if it were that of Greenwich. */
const clockText = (date: string) => `${localText(dayjs(date).toDate())}.000Z`;
/**
 * Joins a day and a time of the form HH:mm without converting either: 2026-03-29 and 12:00 give
 * 2026-03-29T12:00:00.000Z.
 */
const clockTextOn = (day: string, time: string) => `${dayOf(day)}T${time}:00.000Z`;

/**
 * Has to be spread before the real values, which then overwrite it. What a kind of line does not
 * know is thus sent as 0 and not left out.
 */
const NOTHING = {
  deductionJour: 0,
  deductionMatin: 0,
  deductionMidi: 0,
  deductionSoir: 0,
  indemniteHebergement: 0,
  nombreHebergement: 0,
  indemniteJour: 0,
  typeHebergement: TypeIndemniteLogement.Undefined,
};

/**
 * Date and destination of the stage must be set, as both are read without a check. The date serves
 * as dateLigne and as heureDebut, and no end is sent.
 */
function stageLine(perdiem: SaisiePerdiem, stage: LigneEtapePerdiem): LigneMultiDestPerdiem {
  const date = clockText(stage.dateEtapeField.value!);
  const zone = stage.destinationField.value!;
  // hasStages lets only Polish and Austrian per diems come here, so all that is not Polish is
  // Austrian and gets 0, even if the field holds a count.
  const hasBreakfast = perdiem.typePerDiem === TypePerDiem.Polonais;
  return {
    dateLigne: date,
    heureDebut: date,
    ...NOTHING,
    deductionMatin: hasBreakfast ? stage.nbRepasMatinField.value : 0,
    deductionMidi: stage.nbRepasMidiField.value,
    deductionSoir: stage.nbRepasSoirField.value,
    nombreHebergement: stage.nbRemboursementLogementField.value,
    typeHebergement: lodgingOf(stage),
    zone: { ...zoneOf(perdiem, zone), currencyCode: zone.currencyCode },
  };
}

/**
 * Every day gets the one destination of the journey, which must be set. The breakfast is not taken
 * over and stays at the 0 of NOTHING, whatever the day says.
 */
function dayLine(perdiem: SaisiePerdiem, day: LigneJourPerdiem): LigneMultiDestPerdiem {
  return {
    dateLigne: clockTextOn(day.dateLigne, '00:00'),
    heureDebut: clockText(day.heureDebut),
    heureFin: clockText(day.heureFin),
    ...NOTHING,
    deductionMidi: flag(day.deductionMidi),
    deductionSoir: flag(day.deductionSoir),
    typeHebergement: lodgingOf(day),
    zone: { ...zoneOf(perdiem, perdiem.destinationField.value!), currencyCode: '' },
  };
}

/** The last leg carries what belongs to the whole day. */
function legLines(perdiem: SaisiePerdiem, day: LigneJourPerdiem): LigneMultiDestPerdiem[] {
  const at = (time: string) => clockTextOn(day.dateJour, time);
  // For all legs but the last the condition is false, and spreading false adds nothing, so they
  // keep their zeros. With two legs, index 0 has zeros and index 1 has the meals, amounts and
  // lodging of the day. A day without legs yields no line.
  return day.subLinesDuJour.map(({ destinationField, heureDebutField, heureFinField }, index, legs) => ({
    dateLigne: at('00:00'),
    heureDebut: at(heureDebutField.value),
    heureFin: at(heureFinField.value),
    ...NOTHING,
    ...(index === legs.length - 1 && {
      deductionJour: day.deductionJour,
      deductionMatin: flag(day.deductionMatin),
      deductionMidi: flag(day.deductionMidi),
      deductionSoir: flag(day.deductionSoir),
      indemniteHebergement: day.indemniteHebergement,
      indemniteJour: day.indemniteJour,
      typeHebergement: lodgingOf(day),
    }),
    zone: zoneOf(perdiem, destinationField.value!, true),
  }));
}

/**
 * The rate for a part of a day is added for legs alone; for stages and days the key is absent, not
 * 0.
 */
function zoneOf(
  { domesticZone }: SaisiePerdiem,
  { bareme24, bareme8_24, hebergement, nomZone }: ZonePerdiem,
  hasPartOfDay = false,
): LigneMultiDestPerdiem['zone'] {
  // Zones are compared by name, since they need not be the same object. Without a domesticZone a
  // named zone counts as not domestic.
  return {
    bareme: { bareme24, ...(hasPartOfDay && { bareme8_24 }), lodging: hebergement, idBareme: 0 },
    domestique: nomZone === domesticZone?.nomZone,
    nom: nomZone,
  };
}
