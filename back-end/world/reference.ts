/*
 * Holds the lists from which the demo company's people choose: countries, services, sites,
 * analytic files, journeys, cost centres and VAT rates. Most rows pass through `item`, which gives
 * them the company's code, and take their id from their position. Other modules name some rows by
 * id, so new entries belong at the end of a list.
 */
import { COMPANY } from './people.ts';

export interface CodeLabel {
  id: number;
  code: string;
  libelle: string;
  codeSoc: string | null;
  isFavorite: boolean;
}

const item = (id: number, code: string, libelle: string, isFavorite = false): CodeLabel => ({
  id,
  code,
  libelle,
  codeSoc: COMPANY.code,
  isFavorite,
});

/**
 * Ids start at 1 in the order of the rows; 0 stays free to mean that nothing was chosen, as in the
 * files of a note.
 */
export const codeLabels = (...rows: [code: string, libelle: string][]) =>
  rows.map(([code, label], i) => item(i + 1, code, label));

/**
 * The position decides the id: `FR` is the 75th and gets 75, the number that new profiles hold in
 * `pays`. A code put in before it would shift that.
 */
const COUNTRY_CODES = (
  'AD AE AF AG AI AL AM AO AQ AR AS AT AU AW AX AZ BA BB BD BE BF BG BH BI BJ BL BM BN BO BQ BR BS BT BV BW BY BZ CA ' +
  'CC CD CF CG CH CI CK CL CM CN CO CR CU CV CW CX CY CZ DE DJ DK DM DO DZ EC EE EG EH ER ES ET FI FJ FK FM FO FR GA ' +
  'GB GD GE GF GG GH GI GL GM GN GP GQ GR GS GT GU GW GY HK HM HN HR HT HU ID IE IL IM IN IO IQ IR IS IT JE JM JO JP ' +
  'KE KG KH KI KM KN KP KR KW KY KZ LA LB LC LI LK LR LS LT LU LV LY MA MC MD ME MF MG MH MK ML MM MN MO MP MQ MR MS ' +
  'MT MU MV MW MX MY MZ NA NC NE NF NG NI NL NO NP NR NU NZ OM PA PE PF PG PH PK PL PM PN PR PS PT PW PY QA RE RO RS ' +
  'RU RW SA SB SC SD SE SG SH SI SJ SK SL SM SN SO SR SS ST SV SX SY SZ TC TD TF TG TH TJ TK TL TM TN TO TR TT TV TW ' +
  'TZ UA UG UM US UY UZ VA VC VE VG VI VN VU WF WS YE YT ZA ZM ZW'
).split(' ');
const NEIGHBOURS = ['FR', 'DE', 'PL', 'AT', 'GB'];

/** Those that a profile offers. */
export const LANGUAGES = 'en-US en-GB fr-FR de-DE es-ES it-IT nl-NL pl-PL pt-PT ru-RU tr-TR ja-JP zh-CN'.split(' ');

/** Every country, named in the user's language. */
export function countries(language: string): CodeLabel[] {
  // `Intl.DisplayNames` throws a RangeError on a malformed language tag. Countries belong to no
  // company, so the code that `item` sets is replaced by null.
  const names = new Intl.DisplayNames(language, { type: 'region' });
  return COUNTRY_CODES.map((code, i) => ({
    ...item(i + 1, code, names.of(code) ?? code, NEIGHBOURS.includes(code)),
    codeSoc: null,
  }));
}

export const PLACES = codeLabels(['CAP', 'Capital city'], ['VIL', 'Large town'], ['AUT', 'Elsewhere']);

const SITES = ['Paris', 'Lyon', 'Berlin'];
/**
 * Each name is paired with all the sites before the next name follows, so `Accounts Paris` is 1
 * with the code `ACC-PAR`, and `Sales Paris` is 28, the service that `newNote` sets.
 */
export const SERVICES = codeLabels(
  ...[
    'Accounts',
    'Customer care',
    'Design',
    'Human resources',
    'IT',
    'Legal',
    'Marketing',
    'Production',
    'Research',
    'Sales',
  ].flatMap((name) =>
    SITES.map((site): [string, string] => [`${name.slice(0, 3)}-${site.slice(0, 3)}`.toUpperCase(), `${name} ${site}`]),
  ),
);

export const ESTABLISHMENTS = SITES.map((site, i) => item(i + 1, site.slice(0, 3).toUpperCase(), site));

const PROJECTS =
  'Atlas Boreal Cobalt Delta Ember Fjord Granite Harbour Indigo Juniper Kestrel Lagoon Meridian Nimbus Onyx Prairie Quartz Ridge Summit Tundra Umbra Vega Willow Zephyr';

export interface File extends CodeLabel {
  level: 1 | 2 | 3;
  parentId: number;
}

const PHASES = ['design', 'installation'];
const TASKS = ['prototypes', 'site visits'];

/** The analytic files: projects, each with a phase and its task. */
export const FILES: File[] = PROJECTS.split(' ').flatMap((name, i): File[] => {
  // Projects take turns: even positions get design with prototypes, odd ones installation with
  // site visits.
  const [phase = '', task = ''] = [PHASES[i % 2], TASKS[i % 2]];
  const code = `P${100 + i}`;
  // Each level has its own range of ids: Atlas is 1, its phase 101 and its task 201, each pointing
  // to the one above. The ranges stay apart up to 100 projects.
  return [
    { ...item(i + 1, code, name), level: 1, parentId: 0 },
    { ...item(i + 101, `${code}-1`, `${name}, ${phase}`), level: 2, parentId: i + 1 },
    { ...item(i + 201, `${code}-1-A`, `${name}, ${phase}, ${task}`), level: 3, parentId: i + 101 },
  ];
});

/** Journeys that people make often, with their length. */
export const JOURNEYS = [
  { id: 1, libelle: 'Home to the Paris office', km: 18 },
  { id: 2, libelle: 'Paris office to the airport', km: 32 },
  { id: 3, libelle: 'Lyon office to the plant', km: 47 },
];

/** What may stand in the company's own field "Cost centre". */
export const COST_CENTRES = ['Exhibitions', 'Prospecting', 'Support', 'Maintenance'].map((libelleBase, i) => ({
  value: `C${i + 1}`,
  libelleBase,
}));

/**
 * The order matters: `spent` in report-lines.ts uses the ids 3 and 4, which are 10 and 20 here.
 */
export const VAT_RATES = [0, 5.5, 10, 20].map((valeur, i) => ({ id: i + 1, valeur }));
