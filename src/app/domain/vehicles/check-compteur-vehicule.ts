import type { ReleveCompteur, ReleveOuFrais, VehiculeSociete } from './releve-compteur.records';

export const isReleve = (item: ReleveOuFrais): item is ReleveCompteur =>
  ((item as Partial<ReleveCompteur>).idReleve ?? null) !== null;

/** Whether the readings of a vehicle look complete. The back-end decides at submission; this only marks what is left. */
export function checkCompteurVehicule(vehicule: VehiculeSociete): boolean {
  const releves = (vehicule.listeRelevesOuFraisSuiviKm ?? []).filter(isReleve);
  if (vehicule.isDefaultFlaggedVehicle) return releves.some(({ idReleve }) => idReleve > 0);
  return !!releves[0]?.fraisAssocies?.length;
}
