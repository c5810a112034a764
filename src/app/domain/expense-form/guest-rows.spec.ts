/*
 * Checks that a row taken from one list of guests is found again in the next, when others have
 * gone, been filled in or look exactly alike.
 */
import { placeOf, rowsOf } from './guest-rows';
import type { Invite } from './invites.records';

/**
 * Without a name the type is 0, so empty rows share one identity and differ by turn alone.
 */
const guest = (nom: string, id = 0): Invite => ({ id, nom, prenom: null, typeInvite: nom ? 1 : 0 });
const [anna, bruno, chloe, empty] = [guest('Anna', 1), guest('Bruno', 2), guest('Chloé', 3), guest('')];

it.each([
  ['moves up when one before him goes', [anna, bruno, chloe], 1, [bruno, chloe], 0],
  ['is gone', [anna, bruno], 0, [bruno], -1],
  ['is still the second of two who are told alike', [anna, bruno, anna], 2, [anna, anna], 1],
  ['is the one that is left of them', [anna, anna], 1, [anna], 0],
  ['waits for its guest, as the next one does after the first is filled', [empty, empty], 1, [anna, empty], 1],
])('a row %s', (_, shown, place, now, expected) => {
  // Every answer brings new records.
  expect(placeOf(rowsOf(shown)[place]!, structuredClone(now))).toBe(expected);
});
