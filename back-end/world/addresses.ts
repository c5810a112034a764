/** Kinds of a proposed address. */
export const AddressKind = { home: 1, work: 2, other: 5, favourite: 6 } as const;

/**
 * A place as the interface sends it, and the form that distance takes. The sample places all come
 * from address(), which leaves id and idFavoris null and marks none as a favourite.
 */
export interface Address {
  id: string | null;
  adresseLine: string;
  codePostal: string | null;
  /** Null for a place outside every town. */
  commune: string | null;
  pays: string;
  formattedAddress: string;
  /** Null until the address has been found on the map. */
  geoPoint: { latitude: number; longitude: number; SRID: number } | null;
  type: number;
  idVM: string;
  idFavoris: number | null;
  isFavoris: boolean;
  airport: null;
  trainSation: null;
}

/**
 * Builds an unsaved address of the kind "other". The middle part of formattedAddress drops
 * whichever of postcode and town is null, so the motorway stop reads "Aire de Villabé, autoroute
 * A6, 91100, France" and the Pont du Gard "Pont du Gard, Nîmes, France".
 */
const address = (
  adresseLine: string,
  codePostal: string | null,
  commune: string | null,
  pays: string,
  latitude: number,
  longitude: number,
): Address => ({
  id: null,
  adresseLine,
  codePostal,
  commune,
  pays,
  formattedAddress: [adresseLine, [codePostal, commune].filter(Boolean).join(' '), pays].join(', '),
  geoPoint: { latitude, longitude, SRID: 4326 },
  type: AddressKind.other,
  idVM: '',
  idFavoris: null,
  isFavoris: false,
  airport: null,
  trainSation: null,
});

/**
 * HOME, OFFICE and PLANT are the very objects that ADDRESSES lists, not copies. A caller that
 * changes one of them in place changes it for the place search too, so copy before marking a
 * favourite or setting an id.
 */
export const HOME = address('12 rue des Lilas', '94300', 'Vincennes', 'France', 48.8472, 2.4394);
export const OFFICE = address('85 boulevard Voltaire', '75011', 'Paris', 'France', 48.8588, 2.3797);
export const PLANT = address('3 quai Perrache', '69002', 'Lyon', 'France', 45.7466, 4.8237);

/** All that the place search knows. */
export const ADDRESSES = [
  HOME,
  OFFICE,
  PLANT,
  address('Aéroport de Paris-Charles-de-Gaulle', '95700', 'Roissy-en-France', 'France', 49.0097, 2.5479),
  address('1 place de la Gare', '51100', 'Reims', 'France', 49.2588, 4.0244),
  address('24 rue Esquermoise', '59800', 'Lille', 'France', 50.6386, 3.0608),
  address('Torstraße 21', '10119', 'Berlin', 'Germany', 52.5288, 13.4102),
  address('Lände 18', '1020', 'Wien', 'Austria', 48.2141, 16.3805),
  address('ul. Dobra 42', '00-312', 'Warszawa', 'Poland', 52.2399, 21.0256),
  address('9 rue de la République', '93200', 'Saint-Denis', 'France', 48.9362, 2.3574),
  address('Aire de Villabé, autoroute A6', '91100', null, 'France', 48.5886, 2.4553),
  address('Pont du Gard', null, 'Nîmes', 'France', 43.9475, 4.535),
];

/** Kilometres by road, a fifth more than as the crow flies; none for an address that is not on the map. */
export function distance(from: Address, to: Address): number {
  // Zero also comes out for two mapped places less than about 0.42 km apart, because the result is
  // rounded; a caller cannot tell the two cases apart by the number.
  if (!from.geoPoint || !to.geoPoint) return 0;
  const radians = (degrees: number) => (degrees * Math.PI) / 180;
  const [a, b] = [from.geoPoint, to.geoPoint];
  // The haversine of a difference in degrees. Squaring makes the order of the two points
  // irrelevant, and a gap of 350 degrees of longitude counts like one of 10.
  const half = (x: number, y: number) => Math.sin(radians(y - x) / 2) ** 2;
  const arc =
    half(a.latitude, b.latitude) +
    Math.cos(radians(a.latitude)) * Math.cos(radians(b.latitude)) * half(a.longitude, b.longitude);
  // The Earth's mean radius is 6371 km, and 1.2 adds the fifth for roads. HOME to OFFICE is about
  // 4.55 km in a straight line, 5.47 with the surcharge, and so returns 5.
  return Math.round(1.2 * 2 * 6371 * Math.asin(Math.sqrt(arc)));
}

/**
 * A town for the city search, a shape of its own beside Address. The code doubles as the
 * trigramme, and fullName adds the country code, which tells "Saint-Denis, FR" from "Saint-Denis,
 * RE".
 */
const city = (code: string, nom: string, codePays: string, latitude: number, longitude: number) => ({
  code,
  nom,
  libelle: nom,
  codePays,
  codeAdmin: '',
  fullName: `${nom}, ${codePays}`,
  trigramme: code,
  latitude,
  longitude,
});

/**
 * Ids follow the position, from 1 for Paris to 16 for Nîmes. Add new towns at the end: one put in
 * between renumbers all that come after it.
 */
export const CITIES = [
  city('PAR', 'Paris', 'FR', 48.8566, 2.3522),
  city('VIN', 'Vincennes', 'FR', 48.8474, 2.4396),
  city('LYS', 'Lyon', 'FR', 45.764, 4.8357),
  city('LIL', 'Lille', 'FR', 50.6292, 3.0573),
  city('REI', 'Reims', 'FR', 49.2583, 4.0317),
  city('MRS', 'Marseille', 'FR', 43.2965, 5.3698),
  city('TLS', 'Toulouse', 'FR', 43.6047, 1.4442),
  city('NTE', 'Nantes', 'FR', 47.2184, -1.5536),
  city('SXB', 'Strasbourg', 'FR', 48.5734, 7.7521),
  city('BER', 'Berlin', 'DE', 52.52, 13.405),
  city('VIE', 'Wien', 'AT', 48.2082, 16.3738),
  city('WAW', 'Warszawa', 'PL', 52.2297, 21.0122),
  city('LON', 'London', 'GB', 51.5074, -0.1278),
  // Two towns of one name, an ocean apart
  city('SDN', 'Saint-Denis', 'FR', 48.9362, 2.3574),
  city('RUN', 'Saint-Denis', 'RE', -20.8789, 55.4481),
  city('FNI', 'Nîmes', 'FR', 43.8367, 4.3601),
].map((each, i) => ({ id: i + 1, ...each }));
