/** What an expense of a nature asks for, beside date, amount and receipt. */
export type NatureKind =
  | 'meal'
  | 'hotel'
  | 'breakfast'
  | 'transport'
  | 'fuel'
  | 'mileage'
  | 'cycling'
  | 'companyCar'
  | 'gift'
  | 'invoice'
  | 'flat'
  | 'plain';

export interface Nature {
  id: number;
  code: string;
  libelle: string;
  icone: string;
  kind: NatureKind;
  /** The group into which the reading of receipts sorts it. */
  group: string;
}

export const GROUPS = [
  { code: 'CARBURANT', libelle: 'Fuel', icone: 'zmdi zmdi-gas-station' },
  { code: 'FOURNITURE', libelle: 'Supplies', icone: 'zmdi zmdi-mall' },
  { code: 'HOTEL', libelle: 'Hotel', icone: 'zmdi zmdi-hotel' },
  { code: 'PARKING', libelle: 'Parking', icone: 'zmdi zmdi-parking' },
  { code: 'PEAGE', libelle: 'Toll', icone: 'qel qel-peage' },
  { code: 'REPAS', libelle: 'Meals', icone: 'zmdi zmdi-cutlery' },
  { code: 'TRANSPORT', libelle: 'Transport', icone: 'zmdi zmdi-airplane' },
  { code: 'AUTRE', libelle: 'Other expenses', icone: 'qel qel-nature-pourboire' },
];

const SPECIFIC: [code: string, libelle: string, group: string, kind: NatureKind][] = [
  ['REP', 'Meal with guests', 'REPAS', 'meal'],
  ['HOT', 'Hotel', 'HOTEL', 'hotel'],
  ['PDJ', 'Hotel breakfast', 'HOTEL', 'breakfast'],
  ['TRA', 'Train', 'TRANSPORT', 'transport'],
  ['CAR', 'Fuel', 'CARBURANT', 'fuel'],
  ['IKM', 'Mileage allowance', '', 'mileage'],
  ['PAR', 'Parking', 'PARKING', 'plain'],
  ['PEA', 'Toll', 'PEAGE', 'plain'],
  ['FOU', 'Office supplies', 'FOURNITURE', 'plain'],
  ['DIV', 'Tips', 'AUTRE', 'plain'],
];

const THINGS = (
  'Books,Business cards,Catering,Cloud services,Coffee and water,Courier,Customs duties,Exhibition stand,Flowers,' +
  'Furniture,Gifts,Insurance,Internet access,IT equipment,Laundry,Luggage,Medical costs,Membership fees,Newspapers,' +
  'Passport and visa,Phone calls,Photocopies,Postage,Printing,Room hire,Safety equipment,Software,Tools,Translation'
).split(',');
const KINDS: Record<string, NatureKind | undefined> = {
  Gifts: 'gift',
  Laundry: 'flat',
  Software: 'invoice',
  Translation: 'invoice',
};
const PURPOSES =
  'customers,training,trade fairs,recruitment,projects,maintenance,research,board,subsidiaries,events'.split(',');

const ROAD: typeof SPECIFIC = [
  ['VEL', 'Mileage by bicycle', '', 'cycling'],
  ['VSO', 'Distance with a company car', '', 'companyCar'],
];

/** Three hundred, as in a company that has kept every nature since it began. */
export const NATURES: Nature[] = [
  ...SPECIFIC,
  ...THINGS.flatMap((thing, i) =>
    PURPOSES.map((purpose, j): (typeof SPECIFIC)[0] => [
      String(100 + 10 * i + j),
      `${thing} (${purpose})`,
      'AUTRE',
      KINDS[thing] ?? 'plain',
    ]),
  ),
  ...ROAD,
].map(([code, libelle, group, kind], i) => ({
  id: i + 1,
  code,
  libelle,
  kind,
  group,
  icone: GROUPS.find((each) => each.code === group)?.icone ?? (kind === 'cycling' ? 'zmdi zmdi-bike' : 'zmdi zmdi-car'),
}));

/** Its number is a distance that the driver declares. */
export const isDistance = (chosen?: Nature) => ['cycling', 'companyCar'].includes(chosen?.kind ?? '');

/** What natures that differ only in their purpose have in common. */
export const familyOf = (chosen?: Nature) => chosen?.libelle.replace(/ \(.*/, '') ?? '';

/** How a nature's amount goes with its number: 1 so much each, 2 so much for all of them. */
export const countingOf = (chosen?: Nature) => ({ PDJ: 1, HOT: 2 })[chosen?.code ?? ''] ?? 0;

/** By identifier or by code. */
export const nature = (key: unknown) => NATURES.find(({ id, code }) => id === Number(key) || code === key);
