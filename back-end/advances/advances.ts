import { field, REQUIRED } from '../fields.ts';
import { check, found, paged, type Area, type Search } from '../http.ts';
import { service } from '../expense-reports/note-records.ts';
import { AdvanceState, newAdvance, PAYMENTS, type Advance } from '../world/advances.ts';
import { signature } from '../world/circuits.ts';
import { currency, inEurosAt, rateOf, round, type Currency } from '../world/currencies.ts';
import { COMPANY, type Person } from '../world/people.ts';
import type { Session } from '../world/world.ts';

interface Request {
  deviseDemande?: Currency;
  mission?: { id: number } | null;
  modeReglement?: { id: number } | null;
  montant?: number | null;
  remarque?: string | null;
}

interface Sorted extends Search {
  tris?: { champ: number | string; sens: string }[];
}

/** Asking for money before a trip, and deciding about it. */
export const advances: Area = (app, world) => {
  /** The request that was typed but not handed in yet. */
  const drafts = new WeakMap<Session, Advance>();
  const draft = (session: Session) => {
    const open = drafts.get(session);
    check(open, 'no advance is being requested');
    return open;
  };

  const signatory = () => ({
    id: world.approver.id,
    libelle: `${world.approver.prenom} ${world.approver.nom}`,
    principal: true,
    typeSignataire: 1,
  });

  const trips = (person: Person) =>
    world.trips
      .filter((trip) => trip.owner === person.id)
      .map((trip) => ({
        id: trip.id,
        nMission: trip.number,
        objectif: trip.purpose,
        libelleAff: `${trip.number} - ${trip.purpose}`,
      }));

  function record(advance: Advance) {
    const owner = world.person(advance.owner);
    const mission = trips(owner).find(({ id }) => id === advance.tripId) ?? null;
    const granted = advance.state === AdvanceState.approved;
    return {
      id: advance.id,
      statut: advance.state,
      etat: advance.state,
      cloturee: granted && !advance.available,
      numeroAvance: advance.number,
      libelleAvance: advance.purpose,
      dateDemande: advance.requested,
      montantDemande: advance.amount,
      codeDevise: advance.currency,
      devise: currency(advance.currency),
      montant: advance.amount,
      deviseDemande: currency(advance.currency),
      montantDispo: advance.available,
      montantValide: granted ? round(inEurosAt(advance.amount, advance.currency) * rateOf(advance.grantedIn)) : 0,
      codeDeviseAvance: advance.grantedIn,
      modeReglement: advance.payment,
      libelleModeReglement: advance.payment?.libelle ?? '',
      libelleModeReglementAvance: granted ? (advance.payment?.libelle ?? '') : '',
      typeOrigineAvance: 1,
      mission,
      remarque: advance.remark,
      commentaireDuGestionnaire: advance.comment ?? '',
      personne: owner,
      personneDemande: owner,
      societe: COMPANY,
      service: service(28),
      userLog: owner,
      userUsed: owner,
      dateDernierControle: advance.decided,
    };
  }

  /** Sorted by the column that the lists name: date, amount or name. */
  function sorted(rows: Advance[], { tris }: Sorted = {}) {
    const { champ = 'date', sens = 'DESC' } = tris?.[0] ?? {};
    const key = (advance: Advance) =>
      champ === 'montant'
        ? String(Math.round(advance.amount * 100)).padStart(12, '0')
        : champ === 'nom'
          ? world.person(advance.owner).nom
          : advance.requested;
    const ascending = [...rows].sort((a, b) => key(a).localeCompare(key(b)));
    return sens === 'ASC' ? ascending : ascending.reverse();
  }

  // The requester

  app.post<{ Body?: { filter?: Sorted; typeAvance?: number[] } }>('/api/common/avance/filter', ({ body, session }) => {
    const own = world.advances.filter(
      (advance) => advance.owner === session.used.id && body?.typeAvance?.includes(advance.state),
    );
    const { data, pagination } = paged(sorted(own, body?.filter), body?.filter);
    return { data: data.map(record), pagination };
  });

  app.get<{ Params: { back: string } }>('/api/common/avance/saisie/:back', ({ params, session }) => {
    const kept = params.back === 'true' ? drafts.get(session) : undefined;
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
    const amount = Number(body?.montant);
    if (!(amount > 0)) return { success: false, errors: [{ code: 'errHappen' }] };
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

  app.get('/api/expense/avance/validation/workflow/etapes', () => ({
    etapes: [{ numero: 1, libelle: 'Manager', signataire: signatory(), isModifiable: true, supDblSign: false }],
  }));

  app.get('/api/expense/avance/validation/workflow/signataires/:numero', () => [signatory()]);

  app.get('/api/expense/avance/validation/montantSaisieAvanceEnCours', ({ session }) => {
    const { amount, currency: code } = draft(session);
    return { montant: amount, devise: { code } };
  });

  app.post('/api/expense/avance/validation/workflow/save', ({ session }) => {
    world.advances.push({ ...draft(session), id: world.nextId() });
    drafts.delete(session);
    return { success: true };
  });

  // Both

  const readable = (session: Session, id: unknown) =>
    found(
      world.advances.find(
        (advance) =>
          advance.id === Number(id) && (advance.owner === session.used.id || session.account.rights.approver),
      ),
      'Advance',
    );

  for (const path of ['/api/common/avance/details-avance/:id', '/api/expense-controle-avances/:id']) {
    app.get<{ Params: { id: string } }>(path, ({ params, session }) => record(readable(session, params.id)));
  }

  app.get<{ Params: { id: string } }>('/api/common/avance/:id/workflow/etapes/:history', ({ params, session }) => {
    const advance = readable(session, params.id);
    const owner = world.person(advance.owner);
    const named = (person: Person) => ({ nomPrenom: `${person.nom} ${person.prenom}`, typeSignataire: 1 });
    const { approver } = world;
    return [
      {
        numEtape: 0,
        etat: AdvanceState.approved,
        libEntite: '',
        signataire: named(owner),
        signataireLog: signature(world, owner.id),
        signataireAction: signature(world, owner.id),
        dateAction: advance.requested,
      },
      {
        numEtape: 1,
        etat: advance.state,
        libEntite: 'Manager',
        signataire: named(approver),
        signataireLog: advance.decided && signature(world, approver.id),
        signataireAction: advance.decided && signature(world, approver.id),
        dateAction: advance.decided,
      },
    ];
  });

  // The approver

  app.get('/api/expense-controle-avances/avances', ({ session }) => world.advancesToControl(session.used).map(record));

  app.post<{ Body?: Sorted }>('/api/expense-controle-avances/history', ({ body, session }) => {
    const decided = session.account.rights.approver ? world.advances.filter((advance) => advance.decided) : [];
    const { data, pagination } = paged(sorted(decided, body), body);
    return { data: data.map(record), pagination };
  });

  function decide(session: Session, id: unknown, state: number, comment?: string) {
    const advance = world.advancesToControl(session.used).find((each) => each.id === Number(id));
    check(advance, 'This request has already been decided.');
    const granted = state === AdvanceState.approved;
    Object.assign(advance, {
      state,
      comment,
      decided: new Date().toISOString(),
      number: granted ? `A${1050 + advance.id}` : '',
      available: granted ? inEurosAt(advance.amount, advance.currency) : 0,
    });
    return { success: true };
  }

  app.post<{ Body?: number }>('/api/expense/controle/avance/validation/signataire', ({ body, session }) =>
    decide(session, body, AdvanceState.approved),
  );

  app.post<{ Params: { id: string }; Body?: string }>('/api/expense/controle/avance/refus/:id', (request) => {
    check(typeof request.body === 'string' && request.body, 'a reason');
    return decide(request.session, request.params.id, AdvanceState.refused, request.body);
  });
};
