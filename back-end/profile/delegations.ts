/*
 * Serves two things: delegating rights to a colleague, and switching to work as somebody else.
 * Delegations are read from and written to one shared list, and only the person the session works
 * as can change those he gave. The form and its saving exchange checkboxes by position, in the
 * order of RIGHT_GROUPS with the profile as one more group at the end. Switching changes
 * session.used, on which the delegation routes above it rely.
 */
import { field, REQUIRED } from '../fields.ts';
import { check, found, matching, paged, type Area, type Search } from '../http.ts';
import { day } from '../world/days.ts';
import { Consent, OPTIONS, ProfileAccess, RIGHT_GROUPS, type Delegation } from '../world/delegations.ts';
import { companyOf, type Person } from '../world/people.ts';
import type { Session } from '../world/world.ts';

/**
 * The main checkbox and the option beneath it.
 */
interface Given {
  parent?: boolean;
  enfant?: boolean;
}

interface DelegationForm {
  idDelegation?: number | string;
  remplacant?: number;
  dateDebut?: string;
  dateFin?: string;
  droitsDonnes?: Given[][];
}

/** Letting a colleague act in one's name, and acting in a colleague's. */
export const delegations: Area = (app, world) => {
  const base = '/api/common/profil';

  app.get(`${base}/allow-deleg`, ({ session }) => world.profile(session.used).rules.mayDelegate);

  app.post<{ Body?: Search }>(`${base}/filterdeleguespossibles`, ({ body, session }) => {
    const others = world.people.filter((person) => person !== session.used);
    return paged(matching(others, body?.term, 'prenom', 'nom', 'code'), body);
  });

  // A delegation given by somebody else counts as not found, so its id cannot be used to read or
  // change it.
  const given = (session: Session, id: unknown) =>
    found(
      world.delegations.find((each) => each.id === Number(id) && each.from === session.used),
      'Delegation',
    );

  app.get<{ Params: { given: string } }>(`${base}/delegations-donnees/:given`, ({ params, session }) => {
    // "true" lists the delegations given, anything else those received.
    const side = params.given === 'true' ? 'from' : 'to';
    return world.delegations.filter((each) => each[side] === session.used).map(record);
  });

  app.get<{ Params: { id: string } }>(`${base}/delegation-donnee/:id`, ({ params, session }) => [
    record(given(session, params.id)),
  ]);

  app.get<{ Params: { id: string } }>(`${base}/delegation/saisie/:id`, ({ params, session }) =>
    form(params.id === '0' ? undefined : given(session, params.id)),
  );

  app.post<{ Body?: DelegationForm }>(`${base}/delegation/save`, ({ body = {}, session }) => {
    const { idDelegation, remplacant, dateDebut = '', dateFin = '', droitsDonnes = [] } = body;
    // Without an id, or with 0, a new delegation is made.
    const former = Number(idDelegation) ? given(session, idDelegation) : undefined;
    // The id of a person is taken as the place in the list counted from 1: 3 reads index 2. A
    // missing id gives NaN and finds nobody.
    const to = found(world.people[Number(remplacant) - 1], 'Person');
    check(world.profile(session.used).rules.mayDelegate, 'the right to delegate');
    check(to !== session.used, 'a replacement other than oneself');
    // Only the first ten characters, the date, are compared, so a period of a single day passes.
    // An empty start fails because it cannot be parsed, an empty end because it sorts before any
    // start.
    check(
      dateDebut.slice(0, 10) <= dateFin.slice(0, 10) && Date.parse(dateDebut),
      'a period that ends after its start',
    );

    // The boxes come without names, so droitsDonnes[1][2] is the third right of the second group.
    // This must be the same order in which form lists them.
    const rights = RIGHT_GROUPS.flatMap((group, i) =>
      Object.keys(group.rights).filter((_, position) => droitsDonnes[i]?.[position]?.parent),
    );
    // The application shows this right and that global access, but cannot send them: they stay as they are.
    if (former?.rights.includes('droitParam') && !rights.includes('droitParam')) rights.push('droitParam');
    // The list after those of the rights is the profile group, which has a single box.
    const [profile] = droitsDonnes[RIGHT_GROUPS.length] ?? [];
    const { none, global, withCards, withoutCards } = ProfileAccess;
    const simple = former?.profileAccess === global ? global : withoutCards;
    // No tick gives none and a tick with its option gives withCards. A tick alone gives
    // withoutCards, unless the delegation had global access before, which it then keeps.
    const profileAccess = !profile?.parent ? none : profile.enfant ? withCards : simple;
    // A change keeps the id, the date of creation and the consent already on record; a new
    // delegation starts with consent given.
    const saved: Delegation = {
      id: former?.id ?? world.nextId(),
      from: session.used,
      to,
      start: dateDebut,
      end: dateFin,
      created: former?.created ?? day(0),
      rights,
      profileAccess,
      consent: former?.consent ?? Consent.given,
      consentDate: former?.consentDate ?? day(0),
    };
    if (former) Object.assign(former, saved);
    else world.delegations.push(saved);
    return { success: true };
  });

  for (const [action, consent] of [
    ['refuser', Consent.refused],
    ['autoriser', Consent.given],
  ] as const) {
    app.get<{ Params: { id: string } }>(`${base}/delegation/${action}-acces-profil/:id`, ({ params, session }) => {
      // Since given looks the delegation up, only the person who gave it can grant or refuse this
      // access.
      Object.assign(given(session, params.id), { consent, consentDate: day(0) });
      return { success: true };
    });
  }

  // Working for somebody else

  const former = ({ account }: Session) => (account.person === world.person(1) ? [world.formerAccount] : []);

  // Somebody counts as connected when he holds his own record, or when another session that was
  // not taken over works as him. The asking session is left out, or the person it works as would
  // seem to be online because of it.
  const row = (person: Person, session: Session) => ({
    id: person.id,
    nom: person.nom,
    prenom: person.prenom,
    libelleSociete: companyOf(person).libelle,
    isConnected:
      world.recordHolders[person.id]?.by === person.id ||
      [...world.sessions.values()].some((other) => other.used === person && other !== session && !other.takenOver),
    fromMutation: person === world.formerAccount,
  });

  const search = (path: string, people: (session: Session) => Person[]) =>
    app.post<{ Body?: Search }>(path, ({ body, session }) => {
      const { data, pagination } = paged(matching(people(session), body?.term, 'prenom', 'nom'), body);
      return { data: data.map((person) => row(person, session)), pagination };
    });
  // Goes by the person of the account, not the one in use: whoever works for a colleague does not
  // gain the delegations which that colleague received.
  search('/api/app/travailler-pour-filter/', ({ account }) => world.delegators(account.person));
  search('/api/app/travailler-pour-filter/mutation', former);

  app.get<{ Params: { id: string } }>('/api/app/switchto/:id', ({ params, session }) => {
    const { person } = session.account;
    const id = Number(params.id);
    // Id 0 leads back to oneself. For others the permitted people are worked out anew at each
    // switch, so a delegator no longer among them is refused.
    const chosen = id ? [...world.delegators(person), ...former(session)].find((each) => each.id === id) : person;
    if (!chosen) return { success: false, data: 'You may not work for this person.' };
    const holder = world.recordHolders[id];
    // A record held by its own person does not stand in the way, one held by anybody else does.
    if (holder && holder.by !== id) return { success: false, data: 'Somebody else is working on this record.' };
    session.used = chosen;
    return { success: true, data: '' };
  });
};

/**
 * The list of rights becomes one boolean for each right in RIGHT_GROUPS, so those not granted are
 * sent as false instead of being left out.
 */
const record = ({ id, from, to, rights, ...delegation }: Delegation) => ({
  id,
  personneDelegant: from,
  personneRemplacant: to,
  dateDebut: delegation.start,
  dateFin: delegation.end,
  dateCreation: delegation.created,
  dateAccordDelegationProfil: delegation.consentDate,
  ...Object.fromEntries(
    RIGHT_GROUPS.flatMap((group) => Object.keys(group.rights)).map((right) => [right, rights.includes(right)]),
  ),
  droitInvoiceSaisie: false,
  droitInvoiceControle: false,
  typeAccesProfil: delegation.profileAccess,
  autorisationProfilComplet: delegation.consent,
});

function form(delegation?: Delegation) {
  // Without a delegation every box is empty. An option shows only once its right is granted.
  const rights = RIGHT_GROUPS.map((group) => ({
    libelle: group.libelle,
    checkBoxes: Object.entries(group.rights).map(([right, libelleField]) => ({
      libelleField,
      value: { parent: delegation?.rights.includes(right) ?? false, enfant: false },
      hasEnfant: !!OPTIONS[right],
      enfantVisible: !!OPTIONS[right] && !!delegation?.rights.includes(right),
      libelleFieldEnfant: OPTIONS[right] ?? '',
    })),
  }));
  const access = delegation?.profileAccess ?? ProfileAccess.none;
  // Has the same shape as the groups of rights and goes last, where saving looks for it.
  const profile = {
    libelle: 'Your profile',
    checkBoxes: [
      {
        libelleField: 'Read and change your whole profile',
        value: { parent: access !== ProfileAccess.none, enfant: access === ProfileAccess.withCards },
        hasEnfant: true,
        enfantVisible: access !== ProfileAccess.none,
        libelleFieldEnfant: 'Your payment cards too',
      },
    ],
  };
  return {
    remplacantField: field('Replacement', delegation?.to ?? null, REQUIRED),
    dateDebutField: field('Start', delegation?.start ?? null, REQUIRED),
    dateFinField: field('End', delegation?.end ?? null, REQUIRED),
    pourField: { ...field('Rights', null), config: { groupeFields: [...rights, profile] } },
  };
}
