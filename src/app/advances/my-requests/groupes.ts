/*
 * Sorts advance requests into groups and explains why one is unusable. A group has two conditions:
 * etats for the back-end query, and shows for what the states can't tell.
 */
import type { TextKey } from '@app/core/texts/text-key';
import { type Avance, EtatAvance } from '@app/domain/advances/advances.records';

const WAITING: readonly EtatAvance[] = [EtatAvance.Attente, EtatAvance.AttenteGestAvance];

/** Requests of the same fate. */
export interface Groupe {
  readonly titre: TextKey;
  readonly icon: string;
  readonly etats: readonly EtatAvance[];
  readonly shows: (avance: Avance) => boolean;
}

/** The employee can still spend of it. */
export const isDispo = ({ cloturee, montantDispo, statut }: Avance): boolean =>
  statut === EtatAvance.Validee && !cloturee && Number(montantDispo) > 0;

export const GROUPES: readonly Groupe[] = [
  { titre: 'avancesDispo', icon: 'folder-open', etats: [EtatAvance.Validee], shows: isDispo },
  {
    titre: 'avancesAttente',
    icon: 'hourglass',
    etats: WAITING,
    shows: () => true,
  },
  {
    titre: 'avancesNonDispo',
    icon: 'file-tray-full',
    etats: [EtatAvance.Refusee, EtatAvance.Indefini, EtatAvance.Validee],
    // The exact opposite of the first group, as both ask for Validee: with 50 left an advance goes
    // there, with 0 here.
    shows: (avance) => !isDispo(avance),
  },
];

/** Why an advance can't be used any more. */
export function etatLine({ cloturee, montantDispo, statut }: Avance): TextKey | null {
  // Comes first, so a waiting request gets no reason even if it is closed or has nothing left.
  if (WAITING.includes(statut!)) return null;
  if (cloturee) return 'cloturee';
  if (statut === EtatAvance.Refusee) return 'refusee';
  return typeof montantDispo === 'number' && montantDispo <= 0 ? 'mtDepense' : null;
}
