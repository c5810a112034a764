/*
 * Builds sample journeys dated back from today, for each set of rules. `journey` sets the dates,
 * lets `plan` lay out days and stages, then fills in zones, a night without receipt and a dinner;
 * `journeysOfAllRules` alters the results for rarer cases.
 */
import { day } from './days.ts';
import { Lodging, newPerDiem, plan, SCHEMES, TravelKind, type PerDiem, type SchemeName } from './per-diems.ts';

const at = (ago: number, time: string) => `${day(-ago).slice(0, 10)}T${time}:00`;

/**
 * A name that the scheme lacks gives undefined, and the allowance for that day or stage is then 0.
 */
const zoneOf = (scheme: SchemeName, name: string | undefined) =>
  SCHEMES[scheme].zones.find(({ nomZone }) => nomZone === name);

/** A journey of so many nights: to one zone and back, or through one zone a day. */
export function journey(ago: number, nights: number, zones: string[], scheme: SchemeName = 'german'): PerDiem {
  const perDiem: PerDiem = {
    ...newPerDiem(scheme),
    start: at(ago, '08:30'),
    end: at(ago - nights, '19:00'),
    kind: zones.length > 1 ? TravelKind.several : TravelKind.roundTrip,
    zone: zoneOf(scheme, zones[0]),
    remark: 'Evening with customers',
  };
  // Needs both dates, and replaces `days` and `stages`, so whatever is set on these must come
  // after it.
  plan(perDiem);
  perDiem.days.forEach(({ legs }, i) => {
    for (const leg of legs) leg.zone = zoneOf(scheme, zones[i % zones.length]);
  });
  for (const stage of perDiem.stages) stage.zone = perDiem.zone;
  Object.assign(perDiem.days[0] ?? {}, { lodging: Lodging.noReceipt, meals: [false, false, true] });
  return perDiem;
}

/** One of each set of rules, with what is seldom met. */
export function journeysOfAllRules(): PerDiem[] {
  // On the last day the meals would take off 53, but the part rate is 36, so 36 is deducted.
  const german = journey(36, 2, ['Frankreich', 'Frankreich, Paris', 'Frankreich']);
  const [first, , last] = german.days;
  first?.legs.splice(
    0,
    1,
    { zone: zoneOf('german', 'Deutschland'), from: '08:30', to: '11:59' },
    { zone: zoneOf('german', 'Frankreich'), from: '12:00', to: '23:59' },
  );
  // More than the day brings.
  Object.assign(last ?? {}, { meals: [true, true, true] });

  const polish = journey(32, 3, ['Niemcy'], 'polish');
  // Stages must stay in order of time, since each one lasts until the next begins.
  polish.stages.push({
    at: at(30, '14:15'),
    zone: zoneOf('polish', 'Wielka Brytania'),
    meals: [1, 0, 1],
    lodging: Lodging.noReceipt,
    nights: 1,
  });

  const byHour = journey(28, 1, ['Deutschland'], 'austrianHours');
  Object.assign(byHour.stages[0] ?? {}, { meals: [0, 2, 2] });
  const byDay = journey(26, 2, ['Frankreich'], 'austrianDays');
  Object.assign(byDay.days[2] ?? {}, { meals: [false, true, true] });
  return [german, polish, byHour, byDay];
}
