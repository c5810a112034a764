import type { FieldConfig } from '@app/core/forms/field-config';
import type { GeoPoint } from '@app/core/records';
import type { Adresse, Ville } from '@app/domain/reference/reference.records';
import type { ReferencesBancaires } from './banque.records';

type Texte = FieldConfig<string | null>;
type Identifie = { id: number } | null;

/** E-mails, phones, emergency contact and home address. */
export interface SaisieInfoPerso {
  email1Field: Texte;
  email2Field: Texte;
  faxField: Texte;
  abregeField: Texte;
  telephoneField: Texte;
  autreTelephoneField: Texte;
  telephonePortableField: Texte;
  secretariatField: Texte;
  telephonePersoField: Texte;
  nomPersonneUrgenceField: Texte;
  telPersonneUrgenceField: Texte;
  autreTelPersonneUrgenceField: Texte;
  showContactUrgence: boolean;
  adresse1AdressePersoField: FieldConfig<Adresse | null>;
  adresse2AdressePersoField: Texte;
  cpAdressePersoField: Texte;
  villeAdressePersoField: FieldConfig<Ville | null>;
}

export interface ContactPerso {
  email1: string | null;
  email2: string | null;
  fax: string | null;
  abrege: string | null;
  telephone: string | null;
  autreTelephone: string | null;
  telephonePortable: string | null;
  secretariat: string | null;
  telephonePerso: string | null;
  /** These three only where the company asks for an emergency contact. */
  nomPersonneUrgence?: string | null;
  telPersonneUrgence?: string | null;
  autreTelPersonneUrgence?: string | null;
  autreTelVisible: boolean;
  autreTelUrgenceVisible: boolean;
  telPersoVisible: boolean;
}

/** The personal part of the profile as it is saved, by the contact page and by the bank page. */
export interface InfosPersos {
  contact: ContactPerso;
  adressePerso: {
    /** The contact page sends the address, the bank page its first line. */
    adresse1AdressePerso: Adresse | string | null;
    adresse2AdressePerso: string | null;
    cpAdressePerso: string | null;
    /** Without a town: an empty text from the contact page, null from the bank page. */
    villeAdressePerso: number | '' | null;
  };
  referencesBancaires: ReferencesBancaires;
}

/** Work address, assistant and those who approve. */
export interface SaisieInfoPro {
  adresse1AdresseProField: FieldConfig<Adresse | null>;
  adresse2AdresseProField: Texte;
  cpAdresseProField: Texte;
  villeAdresseProField: FieldConfig<Ville | null>;
  nomAssistantField?: Texte;
  prenomAssistantField?: Texte;
  emailAssistantField?: Texte;
  telephoneAssistantField?: Texte;
  faxAssistantField?: Texte;
  vehiculeProDefaut: FieldConfig<Identifie>;
  signataire: FieldConfig<Identifie>;
  valideurFacture: FieldConfig<Identifie>;
  adresse1Societe: Adresse | null;
  adresse2Societe: string | null;
  codePostalSociete: string | null;
  villeSociete: Ville | null;
  adresse1Etablissement: Adresse | null;
  adresse2Etablissement: string | null;
  codePostalEtablissement: string | null;
  villeEtablissement: Ville | null;
  isSameProfessionalAdress: boolean;
  isSameEstablishmentAdress: boolean;
}

/** The work address as it is saved, where two members have names of their own. */
export interface AdresseProEnvoyee extends Omit<Adresse, 'libelle' | 'geoPoint' | 'trainSation'> {
  geoPoint: (Omit<GeoPoint, 'SRID'> & { srid?: number }) | null;
  trainStation?: unknown;
  isTravail: false;
  isPerso: false;
}

interface LignesAdressePro {
  adresse1AdressePro: AdresseProEnvoyee | null;
  adresse2AdressePro: string | null;
  cpAdressePro: string | null;
}

/** The professional part of the profile as it is saved. */
export interface InfosPros extends LignesAdressePro {
  /** Without members when there is no town. */
  villeAdressePro: Partial<Pick<Ville, 'id' | 'code' | 'libelle'>>;
  adressePro: LignesAdressePro & { villeAdressePro?: number };
  /** Without members when there is no assistant. */
  assistantPro: Partial<
    Record<'nomAssistant' | 'prenomAssistant' | 'emailAssistant' | 'telAssistant' | 'faxAssistant', string | null>
  >;
  vehiculeProDefaut?: number;
  idSignataire?: number;
  idValideurFacture: number | null;
}
