import type { Personne } from '@app/core/records';

/** The name as it stands in lists, without what is missing. */
export const nomPrenom = (person?: Pick<Personne, 'nom' | 'prenom'> | null): string =>
  [person?.nom, person?.prenom].filter(Boolean).join(' ');
