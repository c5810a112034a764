/*
 * Checks which menu entries a profile and a vehicle flag give, and in what order, by their titles
 * joined with spaces.
 */
import { emptyPage } from '@app/core/http/envelopes';
import { entriesOf } from './entries';

// The 0 and '1' rows show that the bank right is read as a number.
it.each([
  [emptyPage(), false, 'identite profilMesCoordonnees zephCGU'],
  [{ showReferencesBancaires: 0 }, true, 'identite profilMesCoordonnees profilVehiculesPersonnels zephCGU'],
  [{ showReferencesBancaires: '1' }, false, 'identite profilMesCoordonnees profilReferencesBancaires zephCGU'],
  [
    { showReferencesBancaires: true, showVehiculesPersonnels: true, allowDeleg: true },
    false,
    'identite profilMesCoordonnees profilReferencesBancaires profilVehiculesPersonnels delegations zephCGU',
  ],
])('the profile %j with a vehicle: %s', (profil, hasVehicules, expected) => {
  expect(
    entriesOf(profil, hasVehicules)
      .map(({ title }) => title)
      .join(' '),
  ).toBe(expected);
});
