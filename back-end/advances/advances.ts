/*
 * Serves both sides of an advance over HTTP: the person who asks for money and the approver who
 * decides. A typed request first rests as a draft tied to the session, and saving the workflow
 * gives it signatories and an identifier and moves it into `world.advances`, where the lists, the
 * details and the approver's routes find it. The draft must therefore be saved before its amount
 * can be read back or its workflow saved. A decision changes the stored record in place, so both
 * sides read the same result. Lookups by identifier start from the advances that the session may
 * see, not from the whole world.
 */
import { field, REQUIRED } from '../fields.ts';
import { check, found, paged, type Area, type Search } from '../http.ts';
import { service } from '../expense-reports/note-records.ts';
import { AdvanceState, grantedAmount, newAdvance, PAYMENTS, type Advance } from '../world/advances.ts';
import { candidatesOf, historyOf, proposed, signed, signedByOthers, stepsToSign } from '../world/circuits.ts';
import { currency, type Currency } from '../world/currencies.ts';
import { companyOf, type Person } from '../world/people.ts';
import type { Session } from '../world/world.ts';

/**
 * Nothing checks a body against this type at run time, so saveDemandeAvance reads the members with
 * fallbacks.
 */
interface Request {
  deviseDemande?: Currency;
  mission?: { id: number } | null;
  modeReglement?: { id: number } | null;
  montant?: number | null;
  remarque?: string | null;
}

/** The states of a step, in the words of advances: ahead, current, approved, ahead for good, refused. */
const STEP_STATES = [0, 1, 2, 0, 3];

interface Sorted extends Search {
  tris?: { champ: number | string; sens: string }[];
}

/** Asking for money before a trip, and deciding about it. */
export const advances: Area = (app, world) => {
  /** The request that was typed but not handed in yet. */
  const drafts = new WeakMap<Session, Advance>();
  // The map is keyed by the session object, so two sessions of one person hold separate drafts,
  // and a draft goes when its session does. Without a draft the call ends in `check`.
  const draft = (session: Session) => {
    const open = drafts.get(session);
    check(open, 'no advance is being requested');
    return open;
  };

  // Takes the owner of the advance, not the reader: an approver who opens the history gets the
  // circuit worked out for the requester.
  const circuitOf = (owner: number) => signedByOthers(world.advanceCircuit, owner);

  // Feeds both the choice of trips in the form and the lookup of an advance's own trip. Only trips
  // of this person are searched, so an identifier that matches none of them ends as a null
  // mission.
  const trips = (person: Person) =>
    world.trips
      .filter((trip) => trip.owner === person.id)
      .map((trip) => ({
        id: trip.id,
        nMission: trip.number,
        objectif: trip.purpose,
        libelleAff: `${trip.number} - ${trip.purpose}`,
      }));

  /** What every list and view shows. */
  function common(advance: Advance) {
    // Until approval the valid amount is 0, and `grantedAmount` is not asked.
    const isGranted = advance.state === AdvanceState.approved;
    return {
      id: advance.id,
      statut: advance.state,
      etat: advance.state,
      cloturee: !!advance.closed,
      numeroAvance: advance.number,
      libelleAvance: advance.purpose,
      dateDemande: advance.requested,
      montantDispo: advance.available,
      montantValide: isGranted ? grantedAmount(advance) : 0,
      codeDeviseAvance: advance.grantedIn,
      typeOrigineAvance: advance.origin,
    };
  }

  /** A row of the requester's own list. */
  const mine = (advance: Advance) => ({
    ...common(advance),
    montantDemande: advance.amount,
    codeDevise: advance.currency,
  });

  /** A row of the approver's lists. */
  function row(advance: Advance) {
    // Unlike `mine`, this row carries the result of `currency()` and not the bare code, and adds
    // who asked and when it was decided.
    const owner = world.person(advance.owner);
    return {
      ...common(advance),
      montantDemande: advance.amount,
      devise: currency(advance.currency),
      personne: owner,
      societe: companyOf(owner),
      dateDernierControle: advance.decided,
    };
  }

  /** The details. The requester and the approver read amount, payment and trip under names of their own. */
  function details(advance: Advance, reader: 'requester' | 'approver') {
    const owner = world.person(advance.owner);
    // An advance that is not closed has no `closed`, which leaves the closing date and both users
    // null. When it was closed in nobody else's name, `userUsed` falls back to the person who
    // closed it.
    const { closed, payment } = advance;
    // Searched among the owner's trips, so the approver sees the requester's trip and not one of
    // his own.
    const trip = trips(owner).find(({ id }) => id === advance.tripId);
    return {
      ...common(advance),
      ...(reader === 'requester'
        ? {
            montantDemande: advance.amount,
            codeDevise: advance.currency,
            libelleModeReglement: payment?.libelle ?? '',
            mission: trip ? { libelleAff: trip.libelleAff } : null,
          }
        : {
            montant: advance.amount,
            deviseDemande: currency(advance.currency),
            modeReglement: payment,
            mission: trip ? { nMission: trip.nMission, objectif: trip.objectif } : null,
          }),
      libelleModeReglementAvance: advance.state === AdvanceState.approved ? (payment?.libelle ?? '') : '',
      remarque: advance.remark,
      commentaireDuGestionnaire: advance.comment ?? '',
      personneDemande: owner,
      societe: companyOf(owner),
      service: service(28),
      dateCloture: closed?.at ?? null,
      userLog: closed ? world.person(closed.by) : null,
      userUsed: closed ? world.person(closed.inNameOf ?? closed.by) : null,
    };
  }

  /** Sorted by the column that the lists name: date, amount or name. */
  function sorted(rows: Advance[], { tris }: Sorted = {}) {
    // Only the first sort entry counts. Without one the newest request comes first, and a column
    // other than `montant` and `nom` also sorts by date.
    const { champ = 'date', sens = 'DESC' } = tris?.[0] ?? {};
    // Keys are texts so that one comparison serves all three columns. Amounts become cents padded
    // to twelve digits: 9 gives 000000000900 and 12.5 gives 000000001250. Unpadded, "900" would
    // land after "1250". Currencies are not converted.
    const key = (advance: Advance) =>
      champ === 'montant'
        ? String(Math.round(advance.amount * 100)).padStart(12, '0')
        : champ === 'nom'
          ? world.person(advance.owner).nom
          : advance.requested;
    // Sorts a copy, so the array that was passed in keeps its order.
    const ascending = [...rows].sort((a, b) => key(a).localeCompare(key(b)));
    return sens === 'ASC' ? ascending : ascending.reverse();
  }

  // The requester

  app.post<{ Body?: { filter?: Sorted; typeAvance?: number[] } }>('/api/common/avance/filter', ({ body, session }) => {
    // Without `typeAvance` no state matches and the list is empty; the caller has to name the
    // states it wants.
    const own = world.advances.filter(
      (advance) => advance.owner === session.used.id && body?.typeAvance?.includes(advance.state),
    );
    // Sorting comes before paging, so a page is cut from the whole sorted list and only its rows
    // are converted.
    const { data, pagination } = paged(sorted(own, body?.filter), body?.filter);
    return { data: data.map(mine), pagination };
  });

  app.get<{ Params: { back: string } }>('/api/common/avance/saisie/:back', ({ params, session }) => {
    // Only the text "true" brings the session's draft back into the form; otherwise the form
    // starts afresh.
    const kept = params.back === 'true' ? drafts.get(session) : undefined;
    // The fresh advance is not stored, so opening the form leaves an earlier draft in place until
    // the next save replaces it.
    const advance = kept ?? newAdvance(session.used.id);
    return {
      date: field('Date', advance.requested, { isObligatoire: true, isModifiable: false }),
      mission: field('Trip', trips(session.used).find(({ id }) => id === advance.tripId) ?? null),
      devise: field('Currency', currency(advance.currency), REQUIRED),
      montant: field('Amount', advance.amount || null, REQUIRED),
      modeReglement: field('Payment', advance.payment, REQUIRED),
      remarque: field('Remark', advance.remark),
      allowedModeReglement: PAYMENTS,
    };
  });

  app.get('/api/expense/voyage/avance', ({ session }) => paged(trips(session.used), { nombreLignes: 100 }));

  app.post<{ Body?: Request }>('/api/common/avance/saveDemandeAvance', ({ body, session }) => {
    // A missing amount becomes NaN and null becomes 0. The negated comparison refuses both,
    // whereas `amount <= 0` would let NaN through.
    const amount = Number(body?.montant);
    if (!(amount > 0)) return { success: false, errors: [{ code: 'errHappen' }] };
    // Replaces an earlier draft of the session and leaves `world.advances` alone. An unknown
    // payment becomes null, and a request without a trip gets trip 0.
    drafts.set(
      session,
      newAdvance(session.used.id, {
        amount,
        currency: body?.deviseDemande?.code ?? 'EUR',
        tripId: body?.mission?.id ?? 0,
        payment: PAYMENTS.find(({ id }) => id === body?.modeReglement?.id) ?? null,
        remark: body?.remarque ?? '',
      }),
    );
    return { success: true, errors: [] };
  });

  // A step without a signatory gets an object with identifier 0, so the reader can rely on
  // `signataire` being there.
  app.get('/api/expense/avance/validation/workflow/etapes', ({ session }) => ({
    etapes: stepsToSign(world, circuitOf(session.used.id)).map((step) => ({
      ...step,
      signataire: step.signataire ?? { id: 0, libelle: '' },
    })),
  }));

  app.get<{ Params: { numero: string } }>('/api/expense/avance/validation/workflow/signataires/:numero', (request) =>
    candidatesOf(world, circuitOf(request.session.used.id), Number(request.params.numero)),
  );

  // Answers only between saving the request and saving its workflow, which deletes the draft.
  app.get('/api/expense/avance/validation/montantSaisieAvanceEnCours', ({ session }) => {
    const { amount, currency: code } = draft(session);
    return { montant: amount, devise: { code } };
  });

  app.post<{ Body?: { etapes?: { signataire?: { id?: number } | null }[] } }>(
    '/api/expense/avance/validation/workflow/save',
    ({ body, session }) => {
      // Steps without a signatory stay in the list as undefined, so the identifiers keep the
      // positions of their steps.
      const ids = body?.etapes?.map(({ signataire }) => signataire?.id) ?? [];
      // When the choice yields no signatories, the draft stays and the requester can choose again.
      const signatories = signed(world, circuitOf(session.used.id), ids);
      if (!signatories) return { success: false };
      // `draft` runs before `nextId` and `push`: without a draft the call stops with no identifier
      // used and nothing stored.
      world.advances.push({ ...draft(session), id: world.nextId(), signatories });
      // A second save then finds no draft, so one request cannot be filed twice.
      drafts.delete(session);
      return { success: true };
    },
  );

  // A text that is not a number becomes NaN, which equals no identifier, so the lookup ends as not
  // found.
  const withId = (id: string) => (advance: Advance) => advance.id === Number(id);
  const own = ({ used }: Session) => world.advances.filter(({ owner }) => owner === used.id);
  // Compares objects, not identifiers: for anybody but the world's approver the list is empty.
  const decided = ({ used }: Session) =>
    used === world.approver ? world.advances.filter((advance) => advance.decided) : [];
  const controlled = (session: Session) => [...world.advancesToControl(session.used), ...decided(session)];

  app.get<{ Params: { id: string } }>('/api/common/avance/details-avance/:id', ({ params, session }) =>
    details(found(own(session).find(withId(params.id)), 'Advance'), 'requester'),
  );

  app.get<{ Params: { id: string } }>('/api/common/avance/:id/workflow/etapes/:history', ({ params, session }) => {
    // Requester and approver share this route, hence the search through both lists.
    const advance = found([...own(session), ...controlled(session)].find(withId(params.id)), 'Advance');
    // An advance at the desk still counts as waiting below, but passes its decision date on as
    // `nearlyDone`.
    const isAtDesk = advance.state === AdvanceState.atDesk;
    // Renames the members to those that `historyOf` reads, and falls back to the proposed
    // signatories when none were stored. The resulting `etat` is an index into STEP_STATES: 3
    // turns into 0, so a step ahead for good reads like one still ahead, and 4 turns into 3.
    return historyOf(world, {
      ...advance,
      submitted: advance.requested,
      signatories: advance.signatories ?? proposed(world, circuitOf(advance.owner)),
      outcome:
        advance.state === AdvanceState.refused
          ? 'refused'
          : advance.state === AdvanceState.approved
            ? 'approved'
            : 'waiting',
      nearlyDone: isAtDesk ? advance.decided : undefined,
    }).map((step) => ({
      ...step,
      etat: STEP_STATES[step.etat],
      signataire: { ...step.signataire, nomPrenom: step.signataire.libelle },
    }));
  });

  // The approver

  app.get('/api/expense-controle-avances/avances', ({ session }) => world.advancesToControl(session.used).map(row));

  // The router prefers a fixed segment to a parameter, so `avances` above is not taken for an
  // identifier.
  app.get<{ Params: { id: string } }>('/api/expense-controle-avances/:id', ({ params, session }) =>
    details(found(controlled(session).find(withId(params.id)), 'Advance'), 'approver'),
  );

  app.post<{ Body?: Sorted }>('/api/expense-controle-avances/history', ({ body, session }) => {
    const { data, pagination } = paged(sorted(decided(session), body), body);
    return { data: data.map(row), pagination };
  });

  function decide(session: Session, id: unknown, state: number, comment?: string) {
    // Only advances waiting for this person are searched, so an unknown identifier gets the same
    // message as a decided one.
    const advance = world.advancesToControl(session.used).find((each) => each.id === Number(id));
    check(advance, 'This request has already been decided.');
    // Tests the person of the account, not `used`, so acting in another's name does not open one's
    // own request.
    check(advance.owner !== session.account.person.id, 'You cannot decide on your own request.');
    const granted = state === AdvanceState.approved;
    // The new values are worked out before any is written, so `grantedAmount` still sees the old
    // state. An approved advance 7 gets the number A1057; a refused one gets an empty number and
    // nothing available.
    Object.assign(advance, {
      state,
      comment,
      decided: new Date().toISOString(),
      number: granted ? `A${1050 + advance.id}` : '',
      available: granted ? grantedAmount(advance) : 0,
    });
    return { success: true };
  }

  // The body is the bare identifier, not an object.
  app.post<{ Body?: number }>('/api/expense/controle/avance/validation/signataire', ({ body, session }) =>
    decide(session, body, AdvanceState.approved),
  );

  // The body is the reason itself, sent as a JSON text; an empty one is refused before the advance
  // is looked up.
  app.post<{ Params: { id: string }; Body?: string }>('/api/expense/controle/avance/refus/:id', (request) => {
    check(typeof request.body === 'string' && request.body, 'a reason');
    return decide(request.session, request.params.id, AdvanceState.refused, request.body);
  });
};
