/*
 * Tells the client who is signed in, for whom he works and what he may do, and stores his personal
 * settings. Two people matter throughout: `session.account.person` is the one who signed in,
 * `session.used` the one being worked for, and they can differ. The security code belongs to the
 * account and notifications to the signed-in person, while the photo action follows the person
 * used. `userRecord` gathers these into one answer, so changed settings show at its next call.
 */
import { check, jsonText, type Area } from '../http.ts';
import { absenceRecord } from '../world/absences.ts';
import { companyOf, type Person } from '../world/people.ts';
import type { Session } from '../world/world.ts';
import { distanceUnit } from '../vehicles/readings.ts';

/**
 * These numbers tell the client how to show an entry; the first two also tell it what to sort by.
 */
const CODE = 0;
const LABEL = 1;
const CODE_AND_LABEL = 2;

/** Who is signed in, what he may do, and the settings that every screen reads. */
export const user: Area = (app, world) => {
  app.get('/api/users/me', ({ session }) => userRecord(session));

  app.get('/api/users/get-action-photo', ({ session }) => world.settings(session.used).actionPhoto);

  app.post<{ Body?: { actionPhoto?: number } }>('/api/users/set-action-photo', ({ body, session }) => {
    const action = body?.actionPhoto;
    // Compared strictly, so the text '1' is refused and the setting stays as it was.
    check(action === 0 || action === 1, 'actionPhoto is 0 or 1');
    world.settings(session.used).actionPhoto = action;
    return { success: true };
  });

  // Fastify would send a returned string as plain text, so the code goes out through `jsonText`.
  app.get('/api/common/profil/codesecu/saisie', ({ session }, reply) => jsonText(reply, session.account.securityCode));

  app.post<{ Body?: string }>('/api/common/profil/codesecu/save', ({ body, session }) => {
    // The body is the bare text, not an object. Keeping it as text saves leading zeros: '0042' is
    // accepted and stored whole, while '42' is refused.
    check(typeof body === 'string' && /^\d{4}$/.test(body), 'the code has four digits');
    session.account.securityCode = body;
    return { success: true };
  });

  app.post<{ Body?: { token?: string } }>('/api/common/firebasenotifications/registerorupdate', ({ body, session }) => {
    // Devices hang on the signed-in person, so working for somebody else does not move them.
    world.settings(session.account.person).devices.add(body?.token ?? '');
    return { success: true };
  });

  app.post<{ Body?: { token?: string } }>('/api/common/firebasenotifications/unregistertoken', ({ body, session }) => {
    world.settings(session.account.person).devices.delete(body?.token ?? '');
    return { success: true };
  });

  app.get('/api/common/firebasenotifications/getnotifactivated', ({ session }) => {
    return world.settings(session.account.person).notifications;
  });

  app.post<{ Body?: { notifChecked?: boolean } }>(
    '/api/common/firebasenotifications/settingupnotifs',
    ({ body, session }) => {
      // Only a real true switches notifications on; a missing or other value switches them off.
      world.settings(session.account.person).notifications = body?.notifChecked === true;
      return { success: true };
    },
  );

  // `account` supplies language, rights and the security code, while `used` supplies vehicles, the
  // distance unit and the settings for entering expenses.
  function userRecord({ account, used }: Session) {
    // This one right decides the signing flags, the global advances and `droitFrais`, which is 3
    // with it and 0 without.
    const { approver } = account.rights;
    // The short language is cut from the culture: 'fr-FR' gives 'fr'. `isFraisNegatifsForbidden`
    // turns the stored setting round, so allowed negative amounts are reported as false.
    return {
      language: account.language.slice(0, 2),
      culture: account.language,
      codeDeviseSociete: 'EUR',
      formatSettings: {
        deviseFormat: CODE_AND_LABEL,
        natureFormat: LABEL,
        paysFormat: LABEL,
        lieuFormat: LABEL,
        serviceFormat: CODE_AND_LABEL,
        dossierFormat: CODE_AND_LABEL,
        typeNoteFormat: LABEL,
      },
      trisSettings: {
        deviseTris: CODE,
        paysTris: LABEL,
        lieuTris: LABEL,
        serviceTris: CODE,
        dossierTris: CODE,
        natureTris: LABEL,
      },
      userLog: {
        ...identity(account.person),
        absences: world.absences.filter(({ owner }) => owner === account.person.id).map(absenceRecord),
      },
      userUsed: {
        ...identity(used),
        hasMultiNote: world.settings(used).severalNotes,
        hasDefaultVehicleFlagged: world.companyVehicles.some(
          (vehicle) => vehicle.driver === used.id && vehicle.isDefault,
        ),
        uniteDistance: distanceUnit(world, used),
      },
      utilisateur: { accesHomologacion: world.receipts.certified, expense: true, avance: true, profil: true },
      signataire: { expense: approver, travel: approver, groupeSignataire: approver },
      droitAvancesGlobales: approver,
      droitFrais: approver ? 3 : 0,
      isProfilVoyageurActive: true,
      isChSaisieOrDeleg: world.delegators(account.person).length > 0,
      isAccesSaisieCompteurs: true,
      isFraisNegatifsForbidden: !world.settings(used).negativeAmounts,
      initHeureReleveCompteur: world.settings(used).readingTimes,
      activeCodeSecu: account.securityCodeRequired,
      appSettings: { activatePdf: true, pushInfoUri: '' },
      configGED: { poidsImageKo: 3072, sizeImgW: 1600, sizeImgH: 1600 },
      mixPanelConfig: { isActive: false, token: '' },
    };
  }
};

/**
 * Shared by both people in the record, so they have the same shape. The initials take the first
 * character of each name, 'Jeanne' and 'Martin' giving 'JM', so neither name may be empty.
 */
const identity = (person: Person) => ({
  id: person.id,
  code: person.code,
  firstName: person.prenom,
  lastName: person.nom,
  initiales: `${person.prenom[0]}${person.nom[0]}`,
  codeSociete: person.codeSoc,
  libelleSociete: companyOf(person).libelle,
});
