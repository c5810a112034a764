/*
 * Decides which entries the menu of a note shows. A fixed list holds the label and icon of each
 * action, a record built per call says which actions apply, and the list is filtered by it.
 */
import type { TextKey } from '@app/core/texts/text-key';
import type { ValeursMenuNote } from './notes.modals';
import { OriginMenu } from './notes.records';

export type MenuAction = 'delete' | 'compteurs' | 'edit' | 'fullscreen' | 'calendaire';

export interface MenuEntry {
  readonly action: MenuAction;
  readonly label: TextKey;
  readonly icon?: string;
  /** Of the application's own pictograms. */
  readonly qelIcon?: string;
}

/**
 * The order here is the order in the menu, since filtering keeps it.
 */
const ENTRIES: readonly MenuEntry[] = [
  { action: 'delete', label: 'supprimer', icon: 'trash' },
  { action: 'compteurs', label: 'zephReleveDeCompteur', qelIcon: 'qel qel-compteurs_km' },
  { action: 'edit', label: 'modifierEntete', icon: 'pencil' },
  { action: 'fullscreen', label: 'vueDefilement', icon: 'albums' },
  { action: 'calendaire', label: 'vueCalendaire', icon: 'calendar' },
];

const FLAGGED_VEHICLE = 3;

/** What the menu offers, by where it was opened. */
export function menuEntries(values: ValeursMenuNote): MenuEntry[] {
  const { origin, typeCompteur, typeDisplayCompteurVehicule = 0 } = values;
  const isOwner = origin === OriginMenu.DetailNote;
  const isApprover = origin === OriginMenu.DetailNoteControle;
  // Either reason is enough: type 3 with a flagged vehicle needs no distance, whereas a display
  // type of 1 without a distance gives nothing.
  const needsReadings =
    (typeDisplayCompteurVehicule > 0 && values.hasFraisKm) ||
    (typeCompteur === FLAGGED_VEHICLE && values.hasDefaultVehicleFlagged);
  // Typed unknown because optional values can leave undefined, which filter treats as no. The
  // record must name every MenuAction, so a new action without a rule does not compile.
  const isOffered: Record<MenuAction, unknown> = {
    delete: isOwner,
    compteurs: !isApprover && needsReadings,
    // An extra file that approvers must not see would show in the header.
    edit: isOwner || (isApprover && (!values.isDossierSupp || values.affichageDossierSuppletifControleur)),
    fullscreen: isApprover,
    calendaire: values.showCalendaire && (isApprover || !values.delegue),
  };
  return ENTRIES.filter(({ action }) => isOffered[action]);
}
