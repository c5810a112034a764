import { type Invite, TypeInvite } from '@app/domain/expense-form/invites.records';

/** A health professional whom the directory does not know. */
export const PS_NON_REF = 4;

/** False for a row that was opened and waits for its guest. */
export const isGuest = ({ id, nom }: Invite): boolean => !!nom || id !== 0;

export const isColleague = ({ typeInvite }: Invite): boolean => typeInvite === Number(TypeInvite.Interne);

export const isProfessional = ({ typeInvite }: Invite): boolean =>
  typeInvite === Number(TypeInvite.PS) || typeInvite === PS_NON_REF;

export function companyOf({ societe, fonction }: Invite): string {
  if (!societe) return '';
  return fonction ? `(${societe} / ${fonction})` : `(${societe})`;
}
