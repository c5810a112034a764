/*
 * Checks three rules behind the controls without rendering anything: when another VAT line may be
 * added, how two address lists merge, and how a form group follows a changed list of zones. The
 * functions are called directly on small hand-made records.
 */
import { FormControl, FormGroup } from '@angular/forms';
import type { Adresse } from '@app/domain/reference/reference.records';
import { mergeWithDistinct } from './adresses/merge-adresses';
import { hasTauxRestant } from './tva/rates';
import { type Zone, ZoneType } from '@app/domain/expense-form/champs.records';
import { markUnsent } from '@app/ui-kit/forms/unsent-entries';
import { alignControls } from './zones/zone';

describe('rules of the controls', () => {
  // Kind 1 stops at the first chosen rate, even with rate 2 still free; kind 2 goes on until the
  // rates are used up. Id 0 counts neither as a rate left nor as one taken.
  it.each([
    ['one rate for each receipt, none chosen', 1, [1], [], true],
    ['one rate for each receipt, one chosen', 1, [1, 2], [1], false],
    ['several rates, one left', 2, [1, 2, 3], [1, 2], true],
    ['several rates, none left', 2, [0, 1, 2], [1, 2], false],
    ['the line without a rate takes no place', 2, [1], [0], true],
    ['an unknown kind', 3, [1], [], false],
  ])('offers another VAT line: %s', (_case, typeTauxTVA, offered, chosen, expected) => {
    const taux = offered.map((id) => ({ id, valeur: id }));
    const tauxChoisis = chosen.map((idTaux) => ({ idTaux, valeur: idTaux, mntTVATicket: 0 }));
    expect(hasTauxRestant({ taux, tauxChoisis, typeTauxTVA })).toBe(expected);
  });

  it('lists each address once: by its place, or else by its text', () => {
    // A latitude of 0 would count as none here and leave out geoPoint, so the cases use 1 and 2.
    const at = (formattedAddress: string, latitude?: number): Adresse => ({
      formattedAddress,
      ...(latitude && { geoPoint: { latitude, longitude: 3 } }),
    });
    // "My home" falls away for sharing latitude 1, the bare "Home" and "Work" for repeating a
    // text; the first of each stays.
    const merged = mergeWithDistinct([at('Home', 1)], [at('My home', 1), at('Home'), at('Work', 2), at('Work')]);
    expect(merged).toEqual([at('Home', 1), at('Work', 2)]);
    expect(mergeWithDistinct(null, undefined)).toEqual([]);
  });

  it('keeps a control for each zone, what the form refused in it, and a locked one out of the way', () => {
    const zone = (numero: number, more: Partial<Zone> = {}): Zone => ({
      numero,
      type: ZoneType.Text,
      value: '',
      libelleField: '',
      isVisible: true,
      isObligatoire: true,
      isModifiable: true,
      ...more,
    });
    const group = new FormGroup<Record<string, FormControl>>({});
    alignControls(group, [zone(1), zone(3), zone(7, { isModifiable: false })]);
    // Zone 1 is obligatory but empty, hence invalid.
    expect([group.controls['1']!.valid, group.controls['7']!.disabled]).toEqual([false, true]);

    group.controls['1']!.setValue('refused');
    markUnsent(group.controls['1']!);
    group.controls['3']!.setValue('lost');
    // Zone 1 keeps "refused" because it is marked unsent; unmarked, zone 3 gives up "lost" for
    // "known". The number in zone 8 swaps its comma for a point.
    alignControls(group, [zone(1), zone(3, { value: 'known' }), zone(8, { type: ZoneType.Number, value: '3,125' })]);
    expect(group.value).toEqual({ 1: 'refused', 3: 'known', 8: '3.125' });
    expect(group.valid).toBe(true);
  });
});
