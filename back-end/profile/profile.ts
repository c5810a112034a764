/*
 * Serves the pages on which a user sees and changes his own data: identity, contacts and home,
 * work address and assistant, and bank account. They work on the profile of session.used, so
 * whoever works for a colleague edits that colleague's data. Reading wraps the values as labelled
 * fields, some of them shown or required according to the rules of the profile. Saving checks
 * first and writes afterwards, so a refusal leaves the record as it was. Contacts and bank share
 * one route for saving, which tells them apart by whether an IBAN member was sent.
 */
import { field, REQUIRED } from '../fields.ts';
import { check, jsonText, type Area } from '../http.ts';
import { CITIES, OFFICE, PLANT, type Address } from '../world/addresses.ts';
import { AccountKind, cityNamed, type BankAccount, type Profile } from '../world/profiles.ts';
import { countries } from '../world/reference.ts';

/**
 * The keys are the names in the stored contact and, with "Field" added, also those in the answer.
 */
const CONTACT = {
  email1: 'E-mail',
  email2: 'Second e-mail',
  fax: 'Fax',
  abrege: 'Short number',
  telephone: 'Phone',
  autreTelephone: 'Other phone',
  telephonePortable: 'Mobile phone',
  secretariat: 'Secretary',
  telephonePerso: 'Private phone',
  nomPersonneUrgence: 'In an emergency, call',
  telPersonneUrgence: 'Emergency phone',
  autreTelPersonneUrgence: 'Other emergency phone',
};
/**
 * Answered under these names plus "AssistantField", but sent back under others, such as
 * telAssistant for telephone.
 */
const ASSISTANT = { nom: 'Last name', prenom: 'First name', email: 'E-mail', telephone: 'Phone', fax: 'Fax' };
/**
 * The house number is sent back as adresseNum, which bankAccount puts right.
 */
const BANK_ADDRESS = {
  adresseNumero: 'House number',
  adresseRue: 'Street',
  adresseComplementaire: 'Address complement',
  adresseCodePostal: 'Postcode',
  adresseVille: 'City',
};
/** The bank of each country of which the demo company knows the BIC. */
const BICS: Record<string, string | undefined> = { FR: 'LUMNFRPP', DE: 'LUMNDEFF', PL: 'LUMNPLPW', AT: 'LUMNATWW' };

interface PersonalForm {
  contact?: Record<string, string | null>;
  adressePerso?: {
    adresse1AdressePerso?: Address | string | null;
    adresse2AdressePerso?: string | null;
    cpAdressePerso?: string | null;
    villeAdressePerso?: number | string | null;
  };
  referencesBancaires?: Record<string, string | null> & { typeCompte?: number; identifiantBancaire?: number };
}

/** Takes two members under other names than it answers them. */
interface SentAddress extends Omit<Address, 'geoPoint' | 'trainSation'> {
  geoPoint: { latitude: number; longitude: number; srid?: number } | null;
  trainStation: null;
  isTravail: boolean;
  isPerso: boolean;
}

interface WorkForm {
  adresse1AdressePro?: SentAddress | null;
  adresse2AdressePro?: string | null;
  cpAdressePro?: string | null;
  villeAdressePro?: { id?: number };
  assistantPro?: Record<string, string | null>;
}

/** What the employee says about himself. */
export const profile: Area = (app, world) => {
  const base = '/api/common/profil';

  app.get(`${base}/saisie`, ({ session: { used, account } }) => {
    const { identity, rules } = world.profile(used);
    // The language belongs to an account, not to a person. Somebody without an account is shown
    // with the language of the account that asks.
    const language = accountOf(used)?.language ?? account.language;
    const languages = new Intl.DisplayNames(account.language, { type: 'language' });
    const kept = (name: string) => field('', identity[name] ?? null);
    // What is picked from a list goes out as an object with just its id, or as null when nothing
    // is stored.
    const chosen = (name: string) => field('', identity[name] ? { id: identity[name] } : null);
    return {
      showReferencesBancaires: rules.hasBank ? 1 : 0,
      showVehiculesPersonnels: rules.hasVehicles,
      allowDeleg: rules.mayDelegate,
      nomField: field('Last name', used.nom, { isModifiable: false }),
      prenomField: { ...field('First name', used.prenom, REQUIRED), maxLength: 50 },
      langueField: field('Language', { code: language, libelle: languages.of(language) ?? language }, REQUIRED),
      autrePrenomField: kept('autrePrenom'),
      dateNaissanceField: kept('dateNaissance'),
      nomPourVoyagerField: kept('nomPourVoyager'),
      nomJeuneFilleField: kept('nomJeuneFille'),
      sexeField: kept('sexe'),
      paysField: chosen('pays'),
      titreField: chosen('titre'),
      villeNaissanceField: chosen('villeNaissance'),
    };
  });

  app.post<{ Body?: { prenom?: string; langue?: string | null; nom?: string } }>(
    `${base}/save`,
    ({ body, session: { used } }) => {
      check(body, 'an identity');
      const { prenom, langue, nom, ...identity } = body;
      // The last name cannot be changed here: it has to come back exactly as it is on record. A
      // first name of nothing but spaces is refused.
      if (!prenom?.trim() || nom !== used.nom) return { success: false };
      used.prenom = prenom.trim();
      const account = accountOf(used);
      if (account && langue) account.language = langue;
      // Whatever else was sent becomes the whole identity, so a member left out of the request is
      // gone afterwards.
      world.profile(used).identity = identity;
      return { success: true };
    },
  );

  // Declared below routes that call it, which works because they run only when a request comes in.
  // Gives undefined for a person without an account.
  const accountOf = (person: unknown) => Object.values(world.accounts).find((account) => account.person === person);

  app.get(`${base}/infopersosaisie`, ({ session }) => {
    const { contact, home, rules } = world.profile(session.used);
    // The two e-mail fields come after the spread so that they replace the plain ones and carry
    // their own rule on being required.
    return {
      ...fields(CONTACT, contact),
      email1Field: field(CONTACT.email1, contact.email1, REQUIRED),
      email2Field: field(CONTACT.email2, contact.email2, { isObligatoire: rules.needsSecondMail }),
      showContactUrgence: rules.needsEmergencyContact,
      adresse1AdressePersoField: field('Address', home.place),
      adresse2AdressePersoField: field('Address, second line', home.secondLine),
      cpAdressePersoField: field('Postcode', home.postcode),
      villeAdressePersoField: field('City', home.city),
    };
  });

  app.post<{ Body?: PersonalForm }>(`${base}/saveinfospersos`, ({ body, session }) => {
    const own = world.profile(session.used);
    const { contact = {}, adressePerso: sent, referencesBancaires: bank } = body ?? {};
    check(sent, 'the home address');
    // Only the bank page sends the account itself; the others must not empty it.
    const account = bank && 'iban' in bank ? bankAccount(bank) : own.bank;
    // Looks at the values just sent, not at those on record: a request without contacts is refused
    // even if an e-mail is stored.
    const isReachable = contact.email1 && (contact.email2 || !own.rules.needsSecondMail);
    // Both checks must stay ahead of the assignments below, or a refused request would leave the
    // profile half changed.
    if (!isReachable || !isSound(account, own.bank)) return { success: false };
    // Contacts are merged: what was not sent keeps its value, while a null that was sent
    // overwrites it.
    own.contact = { ...own.contact, ...contact };
    own.bank = account;
    const { adresse1AdressePerso: place = null } = sent;
    // The home address, in contrast, is replaced as a whole. Lines that are absent become empty,
    // and a city whose id is not in CITIES becomes null.
    own.home = {
      // The bank page sends back the bare first line of the address that it was given.
      place: typeof place === 'string' ? own.home.place : place,
      secondLine: sent.adresse2AdressePerso ?? '',
      postcode: sent.cpAdressePerso ?? '',
      city: CITIES.find(({ id }) => id === Number(sent.villeAdressePerso)) ?? null,
    };
    return { success: true };
  });

  app.get(`${base}/infospros/saisie`, ({ session }) => {
    const { assistant, rules, work } = world.profile(session.used);
    // Compares the text of the addresses, because a saved work address is a new object and never
    // the constant itself.
    const isAt = (place: Address) => work.place?.formattedAddress === place.formattedAddress;
    return {
      adresse1AdresseProField: field('Address', work.place, REQUIRED),
      adresse2AdresseProField: field('Address, second line', work.secondLine),
      cpAdresseProField: field('Postcode', work.postcode, REQUIRED),
      villeAdresseProField: field('City', work.city, REQUIRED),
      ...Object.fromEntries(
        Object.entries(ASSISTANT).map(([name, label]) => [`${name}AssistantField`, field(label, assistant[name])]),
      ),
      vehiculeProDefaut: field(
        'Company car',
        world.companyVehicles.find((car) => car.driver === session.used.id),
      ),
      signataire: field('Approver', world.approver),
      valideurFacture: field('Invoice approver', null),
      ...site('Societe', OFFICE),
      ...site('Etablissement', rules.hasSite ? PLANT : null),
      isSameProfessionalAdress: isAt(OFFICE),
      isSameEstablishmentAdress: isAt(PLANT),
    };
  });

  app.post<{ Body?: WorkForm }>(`${base}/infospros/save`, ({ body = {}, session }) => {
    const { adresse1AdressePro: place, cpAdressePro: postcode, villeAdressePro: city, assistantPro = {} } = body;
    // These are the three fields that the page marks as required; the second line and the
    // assistant may be missing.
    if (!place || !postcode || !city) return { success: false };
    const own = world.profile(session.used);
    own.work = {
      place: received(place),
      secondLine: body.adresse2AdressePro ?? '',
      postcode,
      city: CITIES.find(({ id }) => id === city.id) ?? null,
    };
    // Replaced as a whole too: a request without an assistant empties all five members.
    own.assistant = {
      nom: assistantPro.nomAssistant ?? null,
      prenom: assistantPro.prenomAssistant ?? null,
      email: assistantPro.emailAssistant ?? null,
      telephone: assistantPro.telAssistant ?? null,
      fax: assistantPro.faxAssistant ?? null,
    };
    return { success: true };
  });

  app.post(`${base}/referencesbancairessaisie`, ({ session }) => {
    const { bank, rules } = world.profile(session.used);
    const { kind, iban, bban, bic, address, country } = bank;
    // Shows a field and requires it for the same kinds of account. For kind bban, the account
    // number and the BIC are shown and required, while the IBAN is hidden.
    const only = (...kinds: number[]) => ({ isVisible: kinds.includes(kind), isObligatoire: kinds.includes(kind) });
    const { iban: withIban, bban: withBban, bbanWithAddress } = AccountKind;
    // The address of the bank is shown for its one kind of account but not required; only its
    // country is.
    const atBank = { isVisible: kind === bbanWithAddress };
    return {
      typeCompteField: field('Kind of account', { id: kind }, REQUIRED),
      ibanField: field('IBAN', iban, only(withIban)),
      bbanField: field('Account number', bban, only(withBban, bbanWithAddress)),
      bicField: field('BIC', bic, only(withIban, withBban)),
      ...Object.fromEntries(
        Object.entries(BANK_ADDRESS).map(([name, label]) => [`${name}Field`, field(label, address[name], atBank)]),
      ),
      adressePaysField: field(
        'Country of the bank',
        countries(session.account.language).find(({ code }) => code === country),
        only(bbanWithAddress),
      ),
      isDeductionBicActive: rules.findsBic,
    };
  });

  app.post<{ Body?: { value?: string | null } }>(
    `${base}/referencesbancairessaisie/deductionBic`,
    ({ body }, reply) => {
      const iban = (body?.value ?? '').toUpperCase();
      // The first two letters choose the BIC, so a valid IBAN beginning with AT gives LUMNATWW. A
      // number that fails the check and a country without an entry both give an empty text.
      return jsonText(reply, (isIban(iban) && BICS[iban.slice(0, 2)]) || '');
    },
  );
};

/**
 * Brings a sent address into the stored shape: trainStation and srid go back to the names used
 * there, and the two flags are dropped. The zeros only let the destructuring work without a point;
 * a null geoPoint stays null.
 */
function received({ geoPoint, trainStation, isTravail: _, isPerso: __, ...place }: SentAddress): Address {
  const { srid: SRID = 4326, ...point } = geoPoint ?? { latitude: 0, longitude: 0 };
  return { ...place, trainSation: trainStation, geoPoint: geoPoint && { ...point, SRID } };
}

const fields = (labels: Record<string, string>, values: Profile['contact']) =>
  Object.fromEntries(Object.entries(labels).map(([name, label]) => [`${name}Field`, field(label, values[name])]));

/**
 * Builds the member names from the given one: "Societe" gives adresse1Societe, villeSociete and so
 * on. Without a place the members are still there, as null or empty text.
 */
const site = (name: string, place: Address | null) => ({
  [`adresse1${name}`]: place,
  [`adresse2${name}`]: '',
  [`codePostal${name}`]: place?.codePostal ?? '',
  [`ville${name}`]: place && cityNamed(place.commune),
});

function bankAccount(sent: NonNullable<PersonalForm['referencesBancaires']>): BankAccount {
  // An account known by the address of its bank is sent as kind bban with 2 as its identifier, but
  // stored as a kind of its own.
  const isAtAddress = sent.typeCompte === AccountKind.bban && sent.identifiantBancaire === 2;
  // The house number has to follow the spread, which looks for it under the stored name.
  return {
    kind: isAtAddress ? AccountKind.bbanWithAddress : (sent.typeCompte ?? AccountKind.none),
    iban: sent.iban ?? null,
    bban: sent.bban ?? null,
    bic: sent.bic ?? null,
    address: {
      ...Object.fromEntries(Object.keys(BANK_ADDRESS).map((name) => [name, sent[name] ?? null])),
      adresseNumero: sent.adresseNum ?? null,
    },
    country: sent.pays ?? null,
  };
}

/** Refuses money sent to an account that cannot exist; what is on record already stays. */
const isSound = ({ kind, iban, bban }: BankAccount, former: BankAccount) =>
  kind === AccountKind.none ||
  (kind === AccountKind.iban ? iban === former.iban || isIban(iban?.toUpperCase()) : !!bban);

/** Whether the check digits fit: the whole, its head moved to the end and letters as numbers, is 1 modulo 97. */
function isIban(iban = ''): boolean {
  // Upper case without spaces, at most 34 characters. A missing IBAN becomes empty text and fails
  // here, and what passes is sure to turn into digits only.
  if (!/^[A-Z]{2}\d{2}[A-Z\d]{1,30}$/.test(iban)) return false;
  // In base 36 A is 10 and Z is 35, so a head of DE12 ends the number as 131412.
  const digits = (iban.slice(4) + iban.slice(0, 4)).replace(/[A-Z]/g, (letter) => String(parseInt(letter, 36)));
  // The number can have far more digits than Number holds exactly, and a rounded one would give a
  // wrong remainder, hence BigInt.
  return BigInt(digits) % 97n === 1n;
}
