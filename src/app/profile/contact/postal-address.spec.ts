/*
 * Checks the rules for postal addresses: how one is built from a place, when two count as the
 * same, and what the page says and offers beside the work address. The cases rest on plain
 * records, with no services or requests.
 */
import type { Adresse } from '@app/domain/reference/reference.records';
import { atPlace, copyOf, isSameAddress } from './postal-address';
import { comparison } from './work-sites';

/**
 * Has a nom that the expected cities below lack, so atPlace must leave it out for the first case
 * to hold.
 */
const city = { id: 1, code: 'PAR', libelle: 'Paris', nom: 'Paris' };
const gare: Adresse = { adresseLine: '1 place de la Gare', codePostal: '51100', commune: 'Reims' };

describe('a postal address', () => {
  // The city is taken only when exactly one is found. None, an absent one or two of them give the
  // same blank city with the id 0, since there is no telling which is meant.
  it.each([
    { name: 'one city', cities: [city], ville: { id: 1, code: 'PAR', libelle: 'Paris' } },
    { name: 'no city', cities: [], ville: { id: 0, code: '0', libelle: '' } },
    { name: 'an absent city', cities: [null], ville: { id: 0, code: '0', libelle: '' } },
    { name: 'two cities of one name', cities: [city, city], ville: { id: 0, code: '0', libelle: '' } },
  ])('takes everything from a place with $name', ({ cities, ville }) => {
    expect(atPlace(gare, cities)).toEqual({ adresse1: gare, adresse2: '', cp: '51100', ville });
  });

  it('keeps no postcode of before', () => {
    // The postcode comes out as an empty string and not as a missing part, because a missing one
    // would leave the old postcode beside the new place.
    expect(atPlace({ adresseLine: 'Pont du Gard', codePostal: null }, [])).toMatchObject({ cp: '' });
  });

  it('is the same when it says the same, whatever the records are', () => {
    // The two differ in ways that must not count: adresse2 is null in one and empty in the other,
    // only one place has an id, and the cities are separate objects.
    const company = { adresse1: gare, adresse2: null, cp: '51100', ville: city };
    const loaded = { adresse1: { ...gare, id: 'x' }, adresse2: '', cp: '51100', ville: { ...city } };
    expect(isSameAddress(loaded, company)).toBe(true);
    expect(isSameAddress(copyOf({ ...company, ville: null }), { ...company, ville: null })).toBe(true);
    const others = [{ adresse1: null }, { adresse2: 'B' }, { cp: '51000' }, { ville: null }];
    // Each entry changes one part alone. Those that still pass as the same are collected, so a
    // failure shows which part was overlooked.
    expect(others.filter((change) => isSameAddress({ ...loaded, ...change }, company))).toEqual([]);
  });

  // After the text come offersCompany and offersSite. An address already in use is not offered
  // again, and the site is offered only where there is one. The last row shows that a match with
  // the site does not count without hasSite: the text then speaks of the company alone.
  it.each([
    [{ isCompany: false, isSite: false, hasSite: true }, 'diffAdressProSocieteEtablissement', true, true],
    [{ isCompany: true, isSite: false, hasSite: true }, 'sameAdressProSociete', false, true],
    [{ isCompany: false, isSite: true, hasSite: true }, 'sameAdressProEtablissement', true, false],
    [{ isCompany: true, isSite: true, hasSite: false }, 'sameAdressProSociete', false, false],
    [{ isCompany: false, isSite: true, hasSite: false }, 'diffAdressProSociete', true, false],
  ])('offers the addresses of the company: %j', (sites, text, offersCompany, offersSite) => {
    expect(comparison({ ...sites, hasCompany: true })).toEqual({ text, offersCompany, offersSite });
  });

  it('says nothing where company and site are one', () => {
    // Differs from the fourth row above only in hasSite. With a site that matches as well there is
    // nothing to tell apart, so the result is null and not a text.
    expect(comparison({ isCompany: true, isSite: true, hasCompany: true, hasSite: true })).toBeNull();
  });
});
