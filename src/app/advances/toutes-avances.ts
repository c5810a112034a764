import type { AvanceListeRequest } from '@app/core/http/envelopes';

/** The user's requests in one page, the latest first. */
export const TOUTES: Readonly<AvanceListeRequest> = {
  tris: [{ champ: 2, sens: 2 }],
  filtres: [],
  numPage: 0,
  nombreLignes: 500,
};
