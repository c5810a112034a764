/*
 * Checks that a text with reserved signs comes back whole from the address mapAddress builds.
 */
import { mapAddress } from './map-search.service';

it('looks for the whole address, whatever signs it holds', () => {
  const text = 'Smith & Sons #3 + 50% off, 4 Straße?';
  const address = new URL(mapAddress(text));
  expect(address.searchParams.get('q')).toBe(text);
  expect(address.hash).toBe('');
});
