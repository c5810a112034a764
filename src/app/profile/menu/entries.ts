/*
 * Builds the list of entries in the profile menu from fixed constants. entriesOf keeps their
 * order: identity and contact details come first, the terms of use last, and what depends on
 * rights or on a vehicle stands between them.
 */
import type { TextKey } from '@app/core/texts/text-key';
import type { SaisieProfil } from '@app/domain/people/profil.records';

export interface EntreeProfil {
  title: TextKey;
  subtitle: TextKey;
  /** A name of the toolkit's icons; the delegations have a drawing of their own. */
  icon: string;
  path: string;
}

type Rights = Pick<SaisieProfil, 'showReferencesBancaires' | 'showVehiculesPersonnels' | 'allowDeleg'>;

const entry = (title: TextKey, subtitle: TextKey, icon: string, path: string): EntreeProfil => ({
  title,
  subtitle,
  icon,
  path,
});

const IDENTITE = entry('identite', 'profilNomLangue', 'person', '/profil/identite-profil');
const COORDONNEES = entry(
  'profilMesCoordonnees',
  'profilMailsAdressesPostales',
  'person',
  '/profil/coordonnees-profil/0',
);
const BANQUE = entry(
  'profilReferencesBancaires',
  'profilNumeroDeCompte',
  'card',
  '/profil/references-bancaires-profil',
);
const VEHICULES = entry('profilVehiculesPersonnels', 'vosVehicules', 'car', '/profil/vehicules-personnels');
/**
 * Leads out of /profil to the delegation routes, so the path is written in full.
 */
const DELEGATIONS = entry('delegations', 'donnerDesDelegations', '', '/delegations-travailler-pour/mes-delegations');
const CGU = entry('zephCGU', '', 'information-circle', '/profil/cgu-profil');

/** A profile that could not be loaded gives no rights: what everybody may open is still there. */
export function entriesOf(profil: Rights | object, hasVehicules: boolean): EntreeProfil[] {
  // Rights missing from the object come out undefined. Number(undefined) is NaN and leaves the
  // bank entry out, while 1, '1' and true all give 1; the other rights need only be truthy.
  const { showReferencesBancaires, showVehiculesPersonnels, allowDeleg }: Rights = profil;
  return [
    IDENTITE,
    COORDONNEES,
    ...(Number(showReferencesBancaires) === 1 ? [BANQUE] : []),
    ...(showVehiculesPersonnels || hasVehicules ? [VEHICULES] : []),
    ...(allowDeleg ? [DELEGATIONS] : []),
    CGU,
  ];
}
