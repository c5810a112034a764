import { inEurosAt, round } from './currencies.ts';
import type { Nature } from './natures.ts';

/** Daily allowances: what a journey pays for by its dates, destinations, meals and nights. */
export const TravelKind = { roundTrip: 1, several: 2 } as const;
export const Lodging = { none: 0, receipt: 1, noReceipt: 2, notNeeded: 3 } as const;

export interface Zone {
  nomZone: string;
  /** The rate of a whole day, and that of the days of leaving and coming back. */
  bareme24: number;
  bareme8_24: number;
  hebergement: number;
  currencyCode: string;
}

const zone = (nomZone: string, whole: number, part: number, hebergement: number, currencyCode = 'EUR'): Zone => ({
  nomZone,
  bareme24: whole,
  bareme8_24: part,
  hebergement,
  currencyCode,
});

const AUSTRIAN_ZONES = [
  zone('Österreich', 30, 15, 17),
  zone('Deutschland', 36, 18, 28),
  zone('Frankreich', 33, 16, 24),
  zone('Großbritannien', 37, 18, 36),
  zone('Polen', 33, 16, 25),
];

/** The rules that a company can follow; the first zone of each is its home country. */
export const SCHEMES = {
  german: {
    type: 1,
    rule: 0,
    byStage: false,
    needsRemark: false,
    meals: [0.2, 0.4, 0.4],
    zones: [
      zone('Deutschland', 28, 14, 20),
      zone('Frankreich', 53, 36, 105),
      zone('Frankreich, Paris', 58, 39, 159),
      zone('Großbritannien', 52, 35, 99),
      zone('Österreich', 50, 33, 117),
      zone('Polen', 34, 23, 124),
    ],
  },
  polish: {
    type: 2,
    rule: 0,
    byStage: true,
    needsRemark: true,
    meals: [0.25, 0.5, 0.25],
    zones: [
      zone('Polska', 45, 45, 67.5, 'PLN'),
      zone('Austria', 57, 57, 40),
      zone('Francja', 55, 55, 50),
      zone('Niemcy', 49, 49, 42),
      zone('Wielka Brytania', 45, 45, 55, 'GBP'),
    ],
  },
  austrianHours: { type: 3, rule: 1, byStage: true, needsRemark: false, meals: [0, 0.5, 0.5], zones: AUSTRIAN_ZONES },
  austrianDays: { type: 3, rule: 2, byStage: false, needsRemark: false, meals: [0, 0.5, 0.5], zones: AUSTRIAN_ZONES },
};
export type SchemeName = keyof typeof SCHEMES;

/** The line that a per diem is in its note; nobody can choose it for another expense. */
export const PER_DIEM: Nature = {
  id: 900,
  code: 'PDM',
  libelle: 'Per diem',
  icone: 'zmdi zmdi-calendar-alt',
  kind: 'plain',
  group: '',
};

export interface Leg {
  zone?: Zone;
  from: string;
  to: string;
}

export interface TravelDay {
  date: string;
  /** Breakfast, lunch and dinner that were provided. */
  meals: [boolean, boolean, boolean];
  lodging: number;
  legs: Leg[];
}

/** From this moment on, the traveller is in this zone. */
export interface Stage {
  at: string;
  zone?: Zone;
  meals: [number, number, number];
  lodging: number;
  nights: number;
}

/** All its times are those of the traveller's clock, as `2026-03-05T08:30:00`. */
export interface PerDiem {
  scheme: SchemeName;
  start: string;
  end: string;
  kind: number;
  zone?: Zone;
  remark: string;
  days: TravelDay[];
  stages: Stage[];
}

export const newPerDiem = (scheme: SchemeName): PerDiem => ({
  scheme,
  start: '',
  end: '',
  kind: TravelKind.roundTrip,
  remark: '',
  days: [],
  stages: [],
});

/** Real ones, also on a day when the clock changes. */
export const hours = (from: string, to: string) => (Date.parse(to) - Date.parse(from)) / 3_600_000;

/** Lays out the days and the first stage for new dates, and keeps what was said of those that remain. */
export function plan(perDiem: PerDiem) {
  const { start, end, days, stages } = perDiem;
  if (!start || !end || start >= end) {
    perDiem.days = perDiem.stages = [];
    return;
  }
  const first = Date.parse(start.slice(0, 10));
  const count = (Date.parse(end.slice(0, 10)) - first) / 86_400_000 + 1;
  perDiem.days = Array.from({ length: count }, (_, i): TravelDay => {
    const date = new Date(first + i * 86_400_000).toISOString().slice(0, 10);
    const former = days.find((day) => day.date === date);
    return {
      date,
      meals: former?.meals ?? [false, false, false],
      // No night follows the last day.
      lodging: (i < count - 1 && former?.lodging) || Lodging.receipt,
      legs: [
        {
          zone: former?.legs.at(-1)?.zone,
          from: i ? '00:00' : start.slice(11, 16),
          to: i === count - 1 ? end.slice(11, 16) : '23:59',
        },
      ],
    };
  });
  const firstStage = stages[0] ?? { meals: [0, 0, 0], lodging: Lodging.receipt, nights: 0 };
  perDiem.stages = [{ ...firstStage, at: start }, ...stages.slice(1).filter(({ at }) => at > start && at < end)];
}

export interface Allowance {
  gross: number;
  lodging: number;
  /** What the meals would take off, and what they do: never more than there is. */
  wanted: number;
  deducted: number;
}

const allowance = (basis: number, lodging: number, wanted: number): Allowance => ({
  gross: round(basis + lodging),
  lodging: round(lodging),
  wanted: round(wanted),
  deducted: round(Math.min(wanted, basis + lodging)),
});

const share = ({ scheme }: PerDiem, meals: readonly (boolean | number)[]) =>
  meals.reduce<number>((sum, meal, i) => sum + Number(meal) * (SCHEMES[scheme].meals[i] ?? 0), 0);

/** A day counts where it ends, but the last one where the traveller was before he came home. */
function zoneOf(perDiem: PerDiem, { legs }: TravelDay, isLast: boolean): Zone | undefined {
  if (perDiem.kind === TravelKind.roundTrip) return perDiem.zone;
  const home = SCHEMES[perDiem.scheme].zones[0];
  const [before, last] = legs.slice(-2).map((leg) => leg.zone);
  return isLast && legs.length > 1 && last?.nomZone === home?.nomZone ? before : legs.at(-1)?.zone;
}

/** One night on the road without a bed: the second day is part of the first. */
const isOneNight = ({ start, end, days }: PerDiem) =>
  days.length === 2 &&
  start.slice(11) > '16:00:00' &&
  end.slice(11) < '08:00:00' &&
  days[0]?.lodging === Lodging.notNeeded;

export function dayAllowances(perDiem: PerDiem): Allowance[] {
  const last = perDiem.days.length - 1;
  return perDiem.days.map((day, i) => {
    const zone = zoneOf(perDiem, day, i === last);
    if (!zone) return allowance(0, 0, 0);
    const own = allowance(
      i === 0 || i === last ? zone.bareme8_24 : zone.bareme24,
      day.lodging === Lodging.noReceipt ? zone.hebergement : 0,
      zone.bareme24 * share(perDiem, day.meals),
    );
    if (i !== 1 || !isOneNight(perDiem)) return own;
    // With several destinations its meals are still told.
    return { ...own, gross: 0, lodging: 0, deducted: perDiem.kind === TravelKind.roundTrip ? 0 : own.deducted };
  });
}

/** The part of a whole day's rate that the hours beyond whole days earn. */
const partOfDay = (scheme: SchemeName, rest: number) =>
  scheme === 'polish'
    ? rest && (rest < 8 ? 1 / 3 : rest <= 12 ? 1 / 2 : 1)
    : rest <= 3
      ? 0
      : Math.min(1, Math.ceil(rest) / 12);

/** In the currency of each stage's zone. */
export const stageAllowances = (perDiem: PerDiem): Allowance[] =>
  perDiem.stages.map(({ at, zone, meals, lodging, nights }, i) => {
    if (!zone) return allowance(0, 0, 0);
    const length = hours(at, perDiem.stages[i + 1]?.at ?? perDiem.end);
    return allowance(
      zone.bareme24 * (Math.floor(length / 24) + partOfDay(perDiem.scheme, length % 24)),
      lodging === Lodging.noReceipt ? zone.hebergement * nights : 0,
      zone.bareme24 * share(perDiem, meals),
    );
  });

/** In euros. */
export function total(perDiem: PerDiem) {
  const { byStage } = SCHEMES[perDiem.scheme];
  const rows = byStage ? stageAllowances(perDiem) : dayAllowances(perDiem);
  // Each is exchanged by itself, so that the totals agree with one another.
  const exchanged = rows.map(({ gross, deducted, lodging }, i) => {
    const code = (byStage && perDiem.stages[i]?.zone?.currencyCode) || 'EUR';
    return {
      gross: inEurosAt(gross, code),
      deducted: inEurosAt(deducted, code),
      lodging: inEurosAt(lodging, code),
    };
  });
  const sum = (amount: (row: (typeof exchanged)[0]) => number) =>
    round(exchanged.reduce((all, row) => all + amount(row), 0));
  return {
    gross: sum(({ gross }) => gross),
    deducted: sum(({ deducted }) => deducted),
    lodging: sum(({ lodging }) => lodging),
    net: sum(({ deducted, gross }) => Math.max(0, gross - deducted)),
  };
}
