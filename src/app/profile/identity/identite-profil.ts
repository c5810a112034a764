import type { IdentiteProfil, SaisieProfil } from '@app/domain/people/profil.records';

/** The identity as it is saved: what the page does not show goes back as it came. */
export const identiteOf = (profil: SaisieProfil): IdentiteProfil => ({
  autrePrenom: profil.autrePrenomField.value,
  dateNaissance: profil.dateNaissanceField.value,
  langue: profil.langueField.value?.code ?? null,
  nom: profil.nomField.value,
  nomPourVoyager: profil.nomPourVoyagerField.value,
  nomJeuneFille: profil.nomJeuneFilleField.value,
  pays: profil.paysField.value?.id ?? null,
  prenom: profil.prenomField.value,
  // Undefined leaves the title out of the request; null would take it away.
  titre: profil.titreField ? profil.titreField.value?.id : null,
  sexe: profil.sexeField.value,
  villeNaissance: profil.villeNaissanceField.value?.id ?? null,
});
