import type { ConfigGed } from '@app/core/session/user';

/** What the document store takes, in kilobytes. */
export const MAX_KO = 3072;

/** The company may want its pictures smaller still. */
export const imageLimitKo = (settings?: ConfigGed | null): number =>
  settings ? Math.min(MAX_KO, settings.poidsImageKo ?? 0) : MAX_KO;
