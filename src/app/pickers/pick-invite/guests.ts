import type { Invite } from '@app/domain/expense-form/invites.records';

/** The guests that an expense does not have yet; of several alike, each guest of the expense takes away one. */
export function deleteInvitesUse(candidates: readonly Invite[], used: readonly Invite[]): Invite[] {
  const left = [...candidates];
  for (const { code, prenom, nom } of used) {
    const index = left.findIndex((each) => (each.code ?? '') === code && each.prenom === prenom && each.nom === nom);
    if (index >= 0) left.splice(index, 1);
  }
  return left;
}

export const guestName = ({ nom, prenom }: Invite): string =>
  [(nom ?? '').toLocaleUpperCase(), prenom].filter(Boolean).join(' ');
