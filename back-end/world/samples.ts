/** What is printed on the demo receipts, and what reading them gives. `tools/art/receipts.ts` draws them. */
export interface Sample {
  /**
   * The key of a sample: lines in reports.ts list it under `papers`, and `bytesOf` is asked for
   * it. It has to be unique and keep its extension.
   */
  file: string;
  seller: string;
  city: string;
  /**
   * An amount covers the whole row: the 39.8 of "2 Menu du midi" is for both menus, and `total`
   * does not multiply by the number in the label.
   */
  lines: [label: string, amount: number][];
  currency: string;
  /**
   * The tax is contained in the total, not added to it: 48.6 × 10 / 110 gives 4.42 for the
   * restaurant.
   */
  vat: { rate: number; value: number }[];
  group: string;
  /**
   * Time of day alone; the day comes from the expense, whose date is passed to `addSample`.
   */
  time: string;
  taxNumber: string;
  /**
   * Set for the fuel receipt only; the volume is in litres, as printed in its row.
   */
  fuel?: { fuel: number; volume: number };
}

/**
 * Has to stand above SAMPLES, which reads it while the module loads.
 */
const DIESEL = 2;

/**
 * The amounts are tied to lines in reports.ts. Fuel 71.35, train 86 and parking 14.4 make up the
 * 171.75 of one line there, train and parking the 100.4 of another. Change a price here and such
 * lines no longer agree with their receipts.
 */
export const SAMPLES: Sample[] = [
  {
    file: 'restaurant.jpg',
    seller: 'Chez Colette',
    city: 'Lyon',
    lines: [
      ['2 Menu du midi', 39.8],
      ['1 Eau minérale', 4.2],
      ['2 Café', 4.6],
    ],
    currency: 'EUR',
    vat: [{ rate: 10, value: 4.42 }],
    group: 'REPAS',
    time: '12:42:00',
    taxNumber: 'FR48391247006',
  },
  {
    file: 'hotel.jpg',
    seller: 'Hôtel des Quais',
    city: 'Lyon',
    lines: [
      ['1 Chambre', 118],
      ['1 Petit déjeuner', 14],
    ],
    currency: 'EUR',
    vat: [{ rate: 10, value: 12 }],
    group: 'HOTEL',
    time: '08:15:00',
    taxNumber: 'FR07512884130',
  },
  {
    file: 'fuel.jpg',
    seller: 'Station Relais Sud',
    city: 'Vienne',
    lines: [['Gazole 41,20 l', 71.35]],
    currency: 'EUR',
    vat: [{ rate: 20, value: 11.89 }],
    group: 'CARBURANT',
    time: '18:03:00',
    taxNumber: 'FR31448120975',
    fuel: { fuel: DIESEL, volume: 41.2 },
  },
  {
    file: 'train.pdf',
    seller: 'Rail Express',
    city: 'Paris',
    lines: [
      ['Paris - Lyon, seconde', 79],
      ['Réservation', 7],
    ],
    currency: 'EUR',
    vat: [{ rate: 10, value: 7.82 }],
    group: 'TRANSPORT',
    time: '07:00:00',
    taxNumber: 'FR60552013348',
  },
  {
    file: 'parking.jpg',
    seller: 'Parc Bellecour',
    city: 'Lyon',
    lines: [['Stationnement 4 h 10', 14.4]],
    currency: 'EUR',
    vat: [{ rate: 20, value: 2.4 }],
    group: 'PARKING',
    time: '16:55:00',
    taxNumber: 'FR22790331846',
  },
  {
    file: 'tea-room.jpg',
    seller: 'The Copper Kettle',
    city: 'London',
    lines: [
      ['2 Cream tea', 19],
      ['1 Sandwich', 7.4],
    ],
    currency: 'GBP',
    vat: [{ rate: 20, value: 4.4 }],
    group: 'REPAS',
    time: '15:20:00',
    taxNumber: 'GB287619034',
  },
  {
    file: 'stationery.jpg',
    seller: 'Papeterie du Canal',
    city: 'Paris',
    lines: [
      ['3 Carnet A5', 17.7],
      ['1 Recharge stylo', 5.2],
      ['2 Chemise', 5],
    ],
    currency: 'EUR',
    vat: [{ rate: 20, value: 4.65 }],
    group: 'FOURNITURE',
    time: '10:31:00',
    taxNumber: 'FR95408817263',
  },
];

/**
 * Sums of decimal fractions can be off in the last binary digits, so the result is rounded to two
 * places; `toFixed` gives text, which `Number` turns back. Without rows it is 0.
 */
export const total = ({ lines }: Sample) => Number(lines.reduce((sum, [, amount]) => sum + amount, 0).toFixed(2));
