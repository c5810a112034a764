import type { ContactPerso, SaisieInfoPerso } from '@app/domain/people/coordonnees.records';

/** E-mails and phones as they are saved. Whatever page saves them, those it does not show go back as they came. */
export const contactOf = (info: SaisieInfoPerso): ContactPerso => ({
  email1: info.email1Field.value,
  fax: info.faxField.value,
  email2: info.email2Field.value,
  abrege: info.abregeField.value,
  telephone: info.telephoneField.value,
  autreTelephone: info.autreTelephoneField.value,
  telephonePortable: info.telephonePortableField.value,
  secretariat: info.secretariatField.value,
  telephonePerso: info.telephonePersoField.value,
  ...(info.showContactUrgence && {
    nomPersonneUrgence: info.nomPersonneUrgenceField.value,
    telPersonneUrgence: info.telPersonneUrgenceField.value,
    autreTelPersonneUrgence: info.autreTelPersonneUrgenceField.value,
  }),
  autreTelVisible: info.autreTelephoneField.isVisible,
  autreTelUrgenceVisible: info.autreTelPersonneUrgenceField.isVisible,
  telPersoVisible: info.telephonePersoField.isVisible,
});
