/*
 * Mounts the booking card with one booking at a time and checks the words that reach the screen.
 * The draw helper lays a partial booking over a minimal one and returns the rendered element, and
 * text flattens that element into one line, so the expectations do not depend on the markup. The
 * expected strings hold raw text keys such as nuitsSingle, since the spec loads no translations.
 */
import { TestBed } from '@angular/core/testing';
import type { PrestationAccueil } from '@app/domain/travel/prestation.records';
import { NextPrestaComponent } from './next-presta.component';

/**
 * Half an hour before midnight UTC: a card that converted to a zone ahead of UTC, such as Paris,
 * would show 10 March and fail the check on the date.
 */
const START = '2026-03-09T23:30:00Z';
/**
 * The two names of a city differ, so a case reveals which one its layout uses: libelle for a
 * flight, nom for a train.
 */
const cities = {
  villeDebut: { nom: 'Paris', libelle: 'Paris (CDG)' },
  villeFin: { nom: 'Lyon', libelle: 'Lyon (LYS)' },
};

function draw(type: number, presta: Partial<PrestationAccueil>, niveauMax: number | null = null) {
  const fixture = TestBed.createComponent(NextPrestaComponent);
  // The spread comes last, so a case can replace dateDebut as well as add fields.
  const prestation = { idMission: 1, typePresta: { idTypePrestation: type }, dateDebut: START, ...presta };
  fixture.componentRef.setInput('nextPresta', { prestation, niveauMax });
  fixture.detectChanges();
  return fixture.nativeElement as HTMLElement;
}

/** What a reader sees, a blank between the pieces. */
function text(element: Node): string {
  const pieces = element.hasChildNodes() ? [...element.childNodes].map(text) : [element.nodeValue ?? ''];
  // Angular leaves comment nodes in the DOM as anchors, and their content is nothing a reader
  // sees.
  return element.nodeType === Node.COMMENT_NODE ? '' : pieces.join(' ').replace(/\s+/g, ' ').trim();
}

it.each<[string, number, Partial<PrestationAccueil>, string]>([
  ['a flight', 1, cities, 'Paris (CDG) Lyon (LYS)'],
  [
    'a train with its seat',
    2,
    { ...cities, dateHeureDepart: START, trainNumber: '6603', siegeNumber: '61' },
    '11:30 PM Paris train 6603 siege 61',
  ],
  [
    'a train without seat, coach or reference',
    2,
    { ...cities, dateHeureDepart: START, trainNumber: '6603' },
    '11:30 PM Paris Lyon',
  ],
  ['a hotel without name and address', 3, { ville: { libelle: 'Lyon' }, nbNuits: 1 }, 'Lyon nuitsSingle'],
  [
    'a hotel',
    3,
    { nomHotel: 'Central', adresse: { formattedAddress: '1 quai' }, nbNuits: 2 },
    'Central - 1 quai nuits',
  ],
  [
    'a rental',
    4,
    { ...cities, compagnieLibelle: 'Auto', nbPassages: 1, nbKm: 80 },
    'Paris - Auto nombreVoyageursSingle | 80 km',
  ],
  ['a taxi', 17, { adresseDepart: 'Gare', adresseArrivee: 'Hotel' }, '11:30 PM Gare Hotel'],
  ['a journey by car', 5, { adresseDepart: { formattedAddress: 'Office' } }, '23:30 Office'],
])('shows %s', (_case, type, presta, expected) => {
  const shown = text(draw(type, presta));
  expect(shown).toContain('maProchainePresta Mar 9, 2026');
  expect(shown).toContain(expected);
});

it('shows a pin in place of midnight, which stands for no time at all', () => {
  const presta = { dateDebut: '2026-03-09T00:00:00Z', adresseDepart: { formattedAddress: 'Office' } };
  const card = draw(6, presta);
  expect(text(card)).not.toContain('00:00');
  expect(card.querySelector('ion-icon[name="location-sharp"]')).not.toBeNull();
});

it('shows the level of alerts, information included, but none on other services', () => {
  // Level 0 is falsy but still an alert; the absence of one is null, the default in draw.
  expect(text(draw(1, cities, 0))).toContain('alerteInformation');
  expect(text(draw(1, cities))).not.toContain('alerte');
  // Category 2 has no entry in the component's titles, so the exact text starts with the date, and
  // level 3 adds nothing to it.
  const service = text(draw(18, { model: { categorieTypePresta: 2 }, prestaLibelle: 'Visa' }, 3));
  expect(service).toBe('Mar 9, 2026 11:30 PM Visa');
});

it.each([7, 9, 16])('shows nothing for bookings of type %i', (type) => {
  expect(text(draw(type, cities))).toBe('');
});
