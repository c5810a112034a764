/*
 * Checks what infosPersosOf and infosProsOf make of a form before it is sent. The forms come from
 * formOf, so a test names only the fields that matter to it and the rest answer with their own
 * names. Some results go through JSON first, because keys that are undefined vanish there as they
 * do in a request body.
 */
import type { SaisieInfoPerso, SaisieInfoPro } from '@app/domain/people/coordonnees.records';
import { type TypeCompte } from '@app/domain/people/banque.records';
import { infosPersosOf, infosProsOf } from './infos-envoyees';

/** A form whose fields hold their own names, but for those given. */
const formOf = <Form>(values: object): Form =>
  new Proxy(values, {
    // A field that is not given answers for itself: faxField has the value 'fax', which is why the
    // tests can expect 'fax' without setting it. A flag such as showContactUrgence would come out
    // as an object, and so as true, which is why the tests that depend on it set it.
    get: (given, name: string) =>
      name in given ? given[name as never] : { value: name.replace('Field', ''), isVisible: true },
    has: () => true,
  }) as Form;

/**
 * SRID and trainSation are spelled as the loaded records have them. The work address has to turn
 * them into srid and trainStation.
 */
const place = {
  id: 'p1',
  adresseLine: '1 place de la Gare',
  geoPoint: { latitude: 49, longitude: 4, SRID: 4326 },
  trainSation: 'Reims',
};

describe('the contact details as they are saved', () => {
  // Each row holds the kind, then typeCompte, identifiantBancaire and the modified flags of bic,
  // iban and bban. An unknown kind and kind 0 differ in bicModified alone: null for the first,
  // false for the second. Only kind 1 has false for iban, and only kind 2 for bban.
  it.each<[TypeCompte | undefined, unknown[]]>([
    [undefined, [0, 0, null, null, null]],
    [0, [0, 0, false, null, null]],
    [1, [1, 1, false, false, null]],
    [2, [2, 1, false, null, false]],
    [3, [3, 1, false, null, null]],
  ])('leave a bank account of kind %s as it is', (kind, expected) => {
    const { referencesBancaires: bank } = infosPersosOf(formOf({}), kind);
    // Counts the keys because those that are null must be there as well.
    expect(Object.keys(bank)).toHaveLength(5);
    expect([bank.typeCompte, bank.identifiantBancaire, bank.bicModified, bank.ibanModified, bank.bbanModified]).toEqual(
      expected,
    );
  });

  it('send what is not shown as it came, and the emergency contact only where there is one', () => {
    const info = { adresse1AdressePersoField: { value: place }, villeAdressePersoField: { value: null } };
    const { adressePerso, contact } = infosPersosOf(formOf<SaisieInfoPerso>({ ...info, showContactUrgence: false }), 1);
    // A city of null is sent as an empty string in the home address, while the place goes out as
    // the record it was.
    expect(adressePerso).toMatchObject({ adresse1AdressePerso: place, villeAdressePerso: '' });
    expect(contact).toMatchObject({ fax: 'fax', secretariat: 'secretariat', telPersoVisible: true });
    expect(contact).not.toHaveProperty('nomPersonneUrgence');
    const other = infosPersosOf(formOf<SaisieInfoPerso>({ ...info, showContactUrgence: true }), 1);
    expect(other.contact.nomPersonneUrgence).toBe('nomPersonneUrgence');
  });

  it('send the work address in the form that the back-end takes', () => {
    const ville = { id: 5, code: 'REI', libelle: 'Reims', nom: 'Reims' };
    const infos = infosProsOf(
      formOf<SaisieInfoPro>({
        adresse1AdresseProField: { value: place },
        villeAdresseProField: { value: ville },
        signataire: { value: { id: 2 } },
        vehiculeProDefaut: { value: null },
        valideurFacture: null,
      }),
    );
    // The city appears twice: as an object at the top and as its bare id, 5, inside adressePro.
    expect(JSON.parse(JSON.stringify(infos))).toMatchObject({
      adresse1AdressePro: {
        id: 'p1',
        geoPoint: { latitude: 49, longitude: 4, srid: 4326 },
        trainStation: 'Reims',
        isTravail: false,
        isPerso: false,
      },
      villeAdressePro: { id: 5, code: 'REI', libelle: 'Reims' },
      adressePro: { cpAdressePro: 'cpAdressePro', villeAdressePro: 5 },
      idSignataire: 2,
      idValideurFacture: null,
    });
    // A vehicle field whose value is null gives undefined, whereas idValideurFacture above falls
    // back to null. The two must not be mixed up, since only null survives in JSON.
    expect(infos.vehiculeProDefaut).toBeUndefined();
  });

  // Only an empty last name leaves the assistant out. With null the assistant is still sent, first
  // name included.
  it.each([
    ['', {}],
    [null, { nomAssistant: null, prenomAssistant: 'prenomAssistant' }],
  ])('tell the assistant by the last name %j, and no town where there is none', (value, expected) => {
    const infos = infosProsOf(
      formOf<SaisieInfoPro>({
        adresse1AdresseProField: { value: null },
        villeAdresseProField: { value: null },
        nomAssistantField: { value },
      }),
    );
    expect(infos.assistantPro).toEqual(value === '' ? expected : expect.objectContaining(expected));
    expect([infos.adresse1AdressePro, infos.villeAdressePro]).toEqual([null, {}]);
    // Without a city, its id is undefined and the key disappears from the body, while the city at
    // the top is an empty object.
    expect(JSON.parse(JSON.stringify(infos.adressePro))).not.toHaveProperty('villeAdressePro');
  });
});
