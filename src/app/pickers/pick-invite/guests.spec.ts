/*
 * Pins down how used guests are taken out of a list of candidates: one for one, by exact
 * comparison.
 */
import type { Invite } from '@app/domain/expense-form/invites.records';
import { deleteInvitesUse } from './guests';

const guest = (id: number, code?: string, prenom: string | null = 'Jo'): Invite => ({
  id,
  code,
  nom: 'Doe',
  prenom,
  typeInvite: 1,
});
const ids = (candidates: Invite[], used: Invite[]) => deleteInvitesUse(candidates, used).map(({ id }) => id);

describe('deleteInvitesUse', () => {
  it('takes one candidate away for each guest of the expense', () => {
    // The single used guest removes only the first match, id 1; the ids themselves are not
    // compared.
    expect(ids([guest(1, 'A'), guest(2, 'A'), guest(3, 'B')], [guest(9, 'A')])).toEqual([2, 3]);
    expect(ids([guest(1, 'A'), guest(2, 'A')], [guest(8, 'A'), guest(9, 'A')])).toEqual([]);
  });

  it('compares code and names exactly', () => {
    expect(ids([guest(1, 'a'), guest(2, 'A', null)], [guest(9, 'A')])).toEqual([1, 2]);
    // A candidate without a code counts as having an empty one, whereas a used guest without a
    // code matches nobody.
    expect(ids([guest(1)], [guest(9, '')])).toEqual([]);
    expect(ids([guest(1)], [guest(9)])).toEqual([1]);
  });
});
