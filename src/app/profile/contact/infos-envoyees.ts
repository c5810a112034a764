/*
 * Turns the two forms of the contact page into the bodies that are sent to save them, without
 * changing the forms. The home half joins the contact details to the address and to a description
 * of the bank account made from its kind alone. The work half writes its address in two shapes and
 * adds the assistant, the vehicle and the ids of two people. Empty values come out differently
 * from field to field, as null, undefined, an empty string or an empty object, so one cannot be
 * swapped for another without changing the body.
 */
import { TypeCompte } from '@app/domain/people/banque.records';
import type {
  AdresseProEnvoyee,
  InfosPersos,
  InfosPros,
  SaisieInfoPerso,
  SaisieInfoPro,
} from '@app/domain/people/coordonnees.records';
import type { Adresse } from '@app/domain/reference/reference.records';
import { contactOf } from '../contact-envoye';

/** E-mails and home address as they are saved. Of the bank account only its kind is told: it stays as it is. */
export const infosPersosOf = (info: SaisieInfoPerso, typeCompte: TypeCompte | undefined): InfosPersos => ({
  contact: contactOf(info),
  adressePerso: {
    adresse1AdressePerso: info.adresse1AdressePersoField.value,
    adresse2AdressePerso: info.adresse2AdressePersoField.value,
    cpAdressePerso: info.cpAdressePersoField.value,
    villeAdressePerso: info.villeAdressePersoField.value?.id ?? '',
  },
  referencesBancaires: {
    typeCompte: typeCompte ?? TypeCompte.Aucun,
    identifiantBancaire: typeCompte ? 1 : 0,
    bicModified: typeCompte === undefined ? null : false,
    ibanModified: typeCompte === TypeCompte.IbanEtBic ? false : null,
    bbanModified: typeCompte === TypeCompte.BbanEtBic ? false : null,
  },
});

/** The work address as it is saved, with what the page does not show as it came. */
export function infosProsOf(info: SaisieInfoPro): InfosPros {
  const { value: adresse } = info.adresse1AdresseProField;
  const { value: ville } = info.villeAdresseProField;
  // These lines go out twice, at the top and inside adressePro. Only the city differs: { id: 5,
  // code: 'REI', libelle: 'Reims' } at the top, and just 5 inside.
  const lignes = {
    adresse1AdressePro: adresse && adresseEnvoyee(adresse),
    adresse2AdressePro: info.adresse2AdresseProField.value,
    cpAdressePro: info.cpAdresseProField.value,
  };
  return {
    ...lignes,
    villeAdressePro: ville ? { id: ville.id, code: ville.code, libelle: ville.libelle } : {},
    adressePro: { ...lignes, villeAdressePro: ville?.id },
    assistantPro: assistantOf(info),
    vehiculeProDefaut: info.vehiculeProDefaut?.value?.id,
    idSignataire: info.signataire?.value?.id,
    idValideurFacture: info.valideurFacture?.value?.id ?? null,
  };
}

/**
 * Copies field by field, so a new field of Adresse is not sent until it is added here. A missing
 * point becomes null, SRID becomes srid, and isTravail and isPerso go out as false whatever the
 * record says.
 */
const adresseEnvoyee = (adresse: Adresse): AdresseProEnvoyee => ({
  id: adresse.id,
  adresseLine: adresse.adresseLine,
  codePostal: adresse.codePostal,
  pays: adresse.pays,
  commune: adresse.commune,
  formattedAddress: adresse.formattedAddress,
  geoPoint: adresse.geoPoint
    ? { latitude: adresse.geoPoint.latitude, longitude: adresse.geoPoint.longitude, srid: adresse.geoPoint.SRID }
    : null,
  type: adresse.type,
  idVM: adresse.idVM,
  airport: adresse.airport,
  // The back-end sends the station under another name than it takes.
  trainStation: adresse.trainSation,
  idFavoris: adresse.idFavoris,
  isFavoris: adresse.isFavoris,
  isTravail: false,
  isPerso: false,
});

/**
 * The last name decides. If its field is absent or holds an empty string, nothing is sent of the
 * assistant, even if a first name is filled in. Null is not an empty string, so it still sends all
 * five fields.
 */
const assistantOf = (info: SaisieInfoPro): InfosPros['assistantPro'] =>
  info.nomAssistantField && info.nomAssistantField.value !== ''
    ? {
        nomAssistant: info.nomAssistantField.value,
        prenomAssistant: info.prenomAssistantField?.value,
        emailAssistant: info.emailAssistantField?.value,
        telAssistant: info.telephoneAssistantField?.value,
        faxAssistant: info.faxAssistantField?.value,
      }
    : {};
