/*
 * Calls the back end over HTTP, without any page, and compares its answers and often the state of
 * its world with what is expected. The api fixture talks to the server that the backEnd fixture
 * started and carries the session from call to call, so a second login makes it speak for somebody
 * else. Expenses, per diems and journeys are filled in on the server: a form is opened, changed
 * field by field and then saved, in this order. In between, tests alter the world directly to play
 * what others do meanwhile.
 */
import { expect, test as base, type APIRequestContext } from '@playwright/test';
import { startBackEnd, type BackEnd } from '../back-end/app.ts';
import { ADDRESSES, distance, type Address } from '../back-end/world/addresses.ts';
import { isBooked } from '../back-end/world/bookings.ts';
import { currency } from '../back-end/world/currencies.ts';
import { NATURES } from '../back-end/world/natures.ts';
import { Lodging, newPerDiem, SCHEMES, total } from '../back-end/world/per-diems.ts';

/** The interface alone, called as the application calls it. */
const test = base.extend<{ backEnd: BackEnd; api: APIRequestContext }>({
  // Started and closed around each test that asks for it, so the state that one test leaves behind
  // does not reach the next.
  backEnd: async ({}, use) => {
    const backEnd = await startBackEnd();
    await use(backEnd);
    await backEnd.close();
  },
  // It needs the address of the server, so it is set up after backEnd and disposed of before that
  // is closed.
  api: async ({ backEnd, playwright }, use) => {
    const api = await playwright.request.newContext({ baseURL: backEnd.url });
    await use(api);
    await api.dispose();
  },
});

/**
 * Returns the raw response, so that a caller can look at the status or read the body. Without
 * arguments it signs in the requester of most tests with the right password.
 */
const login = (api: APIRequestContext, name = 'alice', password = 'Welcome1') =>
  api.post('/api/auth/login/', { data: { grant_Type: 1, login: name, password, token: null } });

/** Calls as the application makes them, and what they answer. */
const client = (api: APIRequestContext) => ({
  // The status is not looked at, and an answer that is no JSON makes the call fail; tests that
  // expect a certain status therefore use api itself.
  get: async <T = unknown>(path: string) => (await (await api.get(`/api/${path}`)).json()) as T,
  post: async <T = unknown>(path: string, body: unknown = {}) => {
    // The body is turned into JSON by hand, so that a bare text such as 'Not ours' goes out in
    // quotation marks and a bare id as a number, just as an object would.
    const answer = await api.post(`/api/${path}`, {
      data: Buffer.from(JSON.stringify(body)),
      headers: { 'Content-Type': 'application/json' },
    });
    return (await answer.json()) as T;
  },
});

test('a session ends, is restored from the token, and is taken over elsewhere', async ({ api, backEnd }) => {
  // 417 is the answer without a session. A session that was taken over elsewhere is told apart
  // from it by 422 further down.
  expect((await api.get('/api/users/me')).status()).toBe(417);

  const { token } = (await (await login(api)).json()) as { token: string };
  expect((await api.get('/api/users/me')).status()).toBe(200);
  const restore = async (value: string): Promise<unknown> =>
    (await api.post('/api/auth/restore', { data: { value } })).json();
  // The session is still alive here, so restoring makes no new one; created turns true below, once
  // the sessions are gone or taken over.
  expect(await restore(token)).toEqual({ success: true, created: false });

  backEnd.world.sessions.clear();
  expect((await api.get('/api/users/me')).status()).toBe(417);
  expect(await restore(token)).toEqual({ success: true, created: true });
  expect(await restore('made up')).toEqual({ success: false, created: false });

  backEnd.world.takeOver(backEnd.world.accounts.alice);
  expect((await api.get('/api/users/me')).status()).toBe(422);
  // The token outlives the takeover: it brings a new session, and the same context is let in
  // again.
  expect(await restore(token)).toEqual({ success: true, created: true });
  expect((await api.get('/api/users/me')).status()).toBe(200);

  backEnd.world.maintenance = true;
  expect((await api.get('/api/auth/ping')).status()).toBe(503);
});

test('five wrong passwords close the account, also for the right one', async ({ api }) => {
  // The loop makes four attempts, each answered with type 3. The fifth closes the account with
  // type 4, which from then on also answers the right password, while another account is not
  // affected.
  for (let attempt = 1; attempt < 5; attempt++) {
    expect(await (await login(api, 'alice', 'wrong')).json()).toEqual({ success: false, type: 3 });
  }
  expect(await (await login(api, 'alice', 'wrong')).json()).toEqual({ success: false, type: 4 });
  expect(await (await login(api)).json()).toEqual({ success: false, type: 4 });
  expect(await (await login(api, 'bruno')).json()).toMatchObject({ success: true });
});

test('a forgotten password is reset with the mailed code only', async ({ api, backEnd }) => {
  const post = async (path: string, data: object) =>
    (await (await api.post(`/api/auth/${path}`, { data })).json()) as Record<string, unknown>;
  const { token } = await post('mdp-oublie', { userLogin: 'alice', culture: null, recaptchaToken: 'ticked' });

  // This same object is sent three times: it is refused before the code is confirmed, accepted
  // afterwards, and refused again because the confirmation is used up. What opens the way is the
  // validation call for the same token.
  const reset = { password: 'Mountain7', code: '', token };
  expect(await post('mdp-oublie-reset-password', reset)).toEqual({ success: false });
  expect(await post('validate-code-email-reset-password', { code: '', token })).toEqual({ success: false });

  const code = backEnd.world.accounts.alice.mailedCode;
  expect(await post('validate-code-email-reset-password', { code, token })).toEqual({ success: true });
  // The password that the account has had until now is turned down. Asking does not use up the
  // confirmed code, as the reset that follows still succeeds.
  expect(await post('mdp-oublie-policy', { password: 'Welcome1', token })).toEqual({ success: false, data: [1] });
  expect(await post('mdp-oublie-reset-password', reset)).toEqual({ success: true });
  expect(await post('mdp-oublie-reset-password', reset)).toEqual({ success: false });
  expect(await (await login(api, 'alice', 'Mountain7')).json()).toMatchObject({ success: true });
});

test('an unknown path is refused and remembered', async ({ api, backEnd }) => {
  expect((await api.post('/api/expense/nothing', { data: {} })).status()).toBe(404);
  // The whole list is compared, so this also shows that no other fault was noted.
  expect(backEnd.world.faults).toEqual(['Not there: POST /api/expense/nothing']);
});

test('a receipt is kept, read, refused a second time and shown to its owner only', async ({ api, backEnd }) => {
  await login(api);
  // With latin1 each character becomes one byte; in UTF-8 the first ones would become two each,
  // and the upload would hold other bytes.
  const bytes = Buffer.from('\xff\xd8\xff a picture', 'latin1');
  const upload = async (buffer: Buffer) => {
    const file = { name: 'photo.jpg', mimeType: 'image/jpeg', buffer };
    const answer = await api.post('/api/ged/create', { multipart: { FILE: file, TOKEN: 'mine', MEMO: 'lunch' } });
    return (await answer.json()) as { sData?: { token: string; justif: { id: number; token: string } } };
  };

  const { sData } = await upload(bytes);
  expect(sData).toMatchObject({
    token: 'mine',
    justif: { ocrMontant: 14.4, ocrDevise: 'EUR', memo: 'lunch', idNote: 0 },
  });
  // The content decides, not the name or the declared type: the same bytes a second time give
  // crc_existant, and a text sent as a JPEG gives erreur_ged.
  expect(await upload(bytes)).toEqual({ status: 'fail', fData: 'crc_existant' });
  expect(await upload(Buffer.from('no picture'))).toEqual({ status: 'fail', fData: 'erreur_ged' });

  const { id, token } = sData?.justif ?? { id: 0, token: '' };
  expect(await (await api.get(`/api/ged/image/${id}/${token}/2`)).body()).toEqual(bytes);
  // The number of the receipt is not enough, the token in the address has to fit too.
  expect((await api.get(`/api/ged/image/${id}/guessed/2`)).status()).toBe(404);

  // The same context now speaks for another person. To him the receipt answers 404 for reading as
  // for deleting, and it is still kept afterwards.
  await login(api, 'bruno');
  expect((await api.get(`/api/ged/justifs/${id}`)).status()).toBe(404);
  expect((await api.delete(`/api/ged/delete/${id}`)).status()).toBe(404);
  expect(backEnd.world.receipts.get(id)).toBeDefined();
});

test('an expense made from a receipt and a card line takes over what they say and uses them up', async ({ api }) => {
  await login(api);
  const get = async (path: string) => (await (await api.get(path)).json()) as Record<string, unknown>;
  const post = async (path: string, data: object) => (await (await api.post(path, { data })).json()) as FormState;
  interface FormState {
    success?: boolean;
    errorMessages: string[];
    dateField: { value: string };
    montantDeviseTicketField: { value: { value: number } };
    montantRemboursableField: { value: { value: number; devise: { code: string } } };
    uniteCoursField: { isVisible: boolean; value: { cours: number } };
    tvaField: { isVisible: boolean; value: { tauxChoisis: { valeur: number; mntTVATicket: number }[] } };
  }
  const RESTAURANT = 104;
  const before = await get(`/api/ged/justifs/${RESTAURANT}`);

  // The form is opened from a receipt and a card line at once; the checks below take the date from
  // the receipt and count both as used after the save.
  const opened = await post('/api/expense/saisie-frais', {
    idNote: 1,
    idFrais: 0,
    idDocGed: RESTAURANT,
    idFraisCarte: 1,
    idNature: 1,
  });
  expect(opened.dateField.value).toBe(before.ocrDateFrais);
  expect(opened.montantDeviseTicketField.value.value).toBe(48.6);
  // The tax is contained in the amount: 48.60 × 10 / 110 gives 4.418, rounded to 4.42.
  expect(opened.tvaField.value.tauxChoisis).toEqual([{ idTaux: 3, valeur: 10, mntTVATicket: 4.42 }]);

  const POUND = 826;
  // Field 32 is the currency and field 35, below, the amount. In a foreign currency the form shows
  // an exchange rate and no VAT.
  const changed = await post('/api/expense/saisie-frais/change', { field: 32, newValue: POUND });
  expect(changed.uniteCoursField).toMatchObject({ isVisible: true, value: { cours: 0.85 } });
  expect(changed.tvaField.isVisible).toBe(false);
  const typed = await post('/api/expense/saisie-frais/change', { field: 35, newValue: '17,00' });
  expect(typed.montantRemboursableField.value).toMatchObject({ value: 17, devise: { code: 'GBP' } });

  expect(await post('/api/expense/saisie-frais/save', {})).toMatchObject({ success: true });
  expect(await get(`/api/ged/justifs/${RESTAURANT}`)).toMatchObject({ idNote: 1 });
  expect(await get('/api/expense-saisie-notes/pastilles')).toMatchObject({
    sData: { nbJustificatifs: 2, nbFraisCarte: 9 },
  });
  expect(await (await api.get('/api/ged/justifs/date-desc/1/count')).json()).toBe(2);
  // 71.35 and 9.70 were there; seventeen pounds are twenty euros.
  expect(await get('/api/expense-saisie-details-note/1')).toMatchObject({ montant: 101.05 });
  // A successful save also ends the form on the server, so a second one finds nothing to save and
  // creates no second expense.
  expect(await post('/api/expense/saisie-frais/save', {})).toMatchObject({ success: false, cacheMissing: true });
});

test('a note goes to its approver, who sends one expense back and approves the rest', async ({ api, backEnd }) => {
  type Answer = Record<string, unknown>;
  const get = async (path: string) => (await (await api.get(`/api/${path}`)).json()) as Answer;
  const post = async (path: string, data: unknown) =>
    (await (await api.post(`/api/${path}`, { data })).json()) as Answer;

  await login(api);
  const { world } = backEnd;
  // Counted before the note is handed in, so that the home page of the approver can be checked for
  // exactly one more.
  const before = world.notesToControl(world.approver).length;
  const model = await get('expense-saisie-workflow/etapes/1');
  expect(await post('expense-saisie-workflow/save', { idNote: 1, model })).toEqual({ success: true });
  expect(await post('expense-saisie-workflow/save', { idNote: 1, model })).toMatchObject({ success: false });
  // The requester may not open her own note through the approver's address.
  expect((await api.get('/api/expense-controle-notes/1')).status()).toBe(404);

  await login(api, 'bruno');
  expect(await get('expense/home')).toMatchObject({ notesAController: before + 1 });
  const refusal = { idFrais: [2], messageRetour: 'Which motorway?' };
  // A function, because the same refusal is sent twice: the second finds the expense no longer in
  // the note and must fail.
  const refuse = () => post('expense-controle-frais/refuser-frais/note/1', refusal);
  expect(await refuse()).toEqual({ status: 'success' });
  expect(await refuse()).toEqual({ status: 'fail', fData: { message: 'LeFraisAPasEteRefuseFraisPlusDispo' } });
  expect(await post('expense-controle-notes/valider-note', 1)).toEqual({ status: 'success' });
  expect(await post('expense-controle-notes/valider-note', 1)).toMatchObject({ status: 'fail' });

  await login(api);
  // The note was approved without the expense sent back: 81.05 less 9.70 leaves 71.35.
  expect(await get('expense-saisie-details-note/1')).toMatchObject({ etatNote: 4, montant: 71.35 });
  expect(await get('expense/fraisrefuse/resume/2')).toMatchObject({ infosRefus: { messageRefus: 'Which motorway?' } });
});

test('what an approver sends back comes to its owner with the reason, and gives its advance back', async ({
  api,
  backEnd: { world },
}) => {
  const { get, post } = client(api);
  const [NOTE, FUEL, ADVANCE] = [1, 1, 2];
  // Looks the advance up anew on each call, so every check sees its current amount: 120 at first,
  // then 40, 110.30 and 120 again.
  const left = () => world.advances.find(({ id }) => id === ADVANCE)?.available;
  // avances is declared on the next line; that works because this function is first called after
  // it.
  const model = async () => ({ ...(await get<object>(`expense-saisie-workflow/etapes/${NOTE}`)), avances });
  const avances = [{ id: ADVANCE, montantImputAv: 80 }];
  await login(api);
  expect(await post('expense-saisie-workflow/save', { idNote: NOTE, model: await model() })).toEqual({ success: true });
  expect(left()).toBe(40);

  await login(api, 'bruno');
  const refusal = { idFrais: [FUEL], messageRetour: 'Whose car?' };
  expect(await post(`expense-controle-frais/refuser-frais/note/${NOTE}`, refusal)).toEqual({ status: 'success' });
  // 9.70 are still to be paid back.
  expect(await get(`expense-controle-notes/${NOTE}`)).toMatchObject({ montant: 9.7, montantNet: 0 });
  // 80 had been taken from the advance, but the 9.70 left in the note need no more than that. So
  // 70.30 go back: 40 and 70.30 make 110.30.
  expect(left()).toBe(110.3);
  expect(await post(`expense-controle-notes/refuser-note/${NOTE}`, 'Not ours')).toEqual({ status: 'success' });
  // Nothing of the note is left to be paid, so the last 9.70 return as well and the advance is
  // whole again.
  expect(left()).toBe(120);

  await login(api);
  const { data } = await post<{ data: object[] }>('expense/fraisrefuse/filter-pagination', { nombreLignes: 100 });
  // The fuel keeps the reason it was refused with, while the expense that was still in the note
  // comes back with the reason given for the whole note.
  for (const causeRefus of ['Whose car?', 'Not ours']) {
    expect(data).toContainEqual(expect.objectContaining({ causeRefus }));
  }
  // The owner sees both expenses in the refused note again: 71.35 and 9.70 make 81.05.
  expect(await get(`expense-saisie-details-note/${NOTE}`)).toMatchObject({ etatNote: 5, montant: 81.05 });
});

test('nobody decides about himself', async ({ api, backEnd: { world } }) => {
  const { get, post } = client(api);
  const { id: idNote } = world.note('Site visits');
  world.personalVehicles.forEach((vehicle) => (vehicle.assureVoyage = true));
  await login(api, 'bruno');
  const model = await get<{ etapes: { signataire: { id: number } }[] }>(`expense-saisie-workflow/etapes/${idNote}`);
  // For his own note the approver does not appear as signatory: the circuit has a single step, and
  // it names somebody else.
  expect(model.etapes).toHaveLength(1);
  expect(model.etapes[0]?.signataire.id).not.toBe(world.approver.id);
  expect(await post('expense-saisie-workflow/save', { idNote, model })).toEqual({ success: true });
  expect(world.notesToControl(world.approver)).not.toContain(world.note('Site visits'));

  // Nor in the name of the approver.
  const [mine] = world.notesToControl(world.approver).filter(({ owner }) => owner === world.accounts.alice.person.id);
  await login(api);
  // Puts the requester in the approver's place without going through a delegation. The note is her
  // own, so the refusal has to look at who signed in and not only at the person worked for.
  for (const session of world.sessions.values()) session.used = world.approver;
  expect(await post('expense-controle-notes/valider-note', mine?.id)).toMatchObject({
    fData: { message: 'AutoControle non autorisé' },
  });
});

test('every number and remark of a booking that an approver reads bears its name', async ({ api, backEnd }) => {
  const { get } = client(api);
  await login(api, 'bruno');
  const { world } = backEnd;
  const bookings = world.tripsToApprove(world.approver).flatMap((trip) => trip.bookings.filter(isBooked));
  // Without this check, an empty list would let the loop below pass without having looked at
  // anything.
  expect(bookings.length).toBeGreaterThan(0);
  for (const { id } of bookings) {
    const booking = await get<Record<string, unknown>>(`travel-controle-voyages/prestation/${id}`);
    for (const [value, label] of [
      ['nombre', 'libelleNombre'],
      ['remarque', 'libelleRemarque'],
    ] as const) {
      // A label is asked for only where there is something to show; null, 0 and an empty text need
      // none.
      if (booking[value]) expect(booking, `${value} of the booking ${id}`).toHaveProperty(label);
    }
  }
});

// Uses neither fixture, so no server is started: total is called directly on a journey put
// together here.
test('the totals of a per diem in another currency agree with one another', () => {
  const start = '2026-03-02T08:00:00';
  const [zone] = SCHEMES.polish.zones;
  const stages = [
    { at: start, zone, meals: [1, 0, 0] as [number, number, number], lodging: Lodging.notNeeded, nights: 0 },
  ];
  const journey = { ...newPerDiem('polish'), start, end: '2026-03-02T19:00:00', stages };
  // The net amount has to be the difference of the two rounded figures: 5.23 less 2.62 is 2.61.
  expect(total(journey)).toMatchObject({ gross: 5.23, deducted: 2.62, net: 2.61 });
});

test('an approver filters and sorts what waits for him, and finds what he decided', async ({ api, backEnd }) => {
  interface Row {
    numeroPiece: number;
    mtNote: number;
    personne: { id: number; codeSoc: string };
  }
  const { world } = backEnd;
  const { get, post } = client(api);
  // The filter is spread last, so a caller who gives tris replaces the default order. The path
  // leads to the history lists with the same kind of request.
  const rows = async (filter: object = {}, path = '') =>
    (
      await post<{ data: Row[] }>(`expense-controle-notes${path}`, {
        nombreLignes: 100,
        tris: [{ champ: '10', sens: 'DESC' }],
        ...filter,
      })
    ).data;
  const numbers = async (filter?: object, path?: string) => (await rows(filter, path)).map((row) => row.numeroPiece);
  await login(api, 'bruno');

  const amounts = (await rows()).map(({ mtNote }) => mtNote);
  // sort works in place, hence the copy; without it the list would be compared with itself and
  // pass in whatever order it came.
  expect(amounts).toEqual([...amounts].sort((a, b) => b - a));
  const { societes, dossiers } = await get<{ societes: { id: number }[]; dossiers: { id: number }[] }>(
    'expense-controle-notes/filters',
  );
  expect(dossiers[0]?.id).toBe(0);
  const daughter = await rows({ societe: [societes[1]?.id], dossier: [0], service: [null] });
  // Comparing the whole set demands two things: no other company in the answer, and at least one
  // row.
  expect(new Set(daughter.map(({ personne }) => personne.codeSoc))).toEqual(new Set(['OPTIC']));
  const claimed = ['Customer days', 'London office', 'Lyon site visit'].map((name) => 3100 + world.note(name).id);
  // Without a comparator, sort orders numbers as text, which is right as long as all have four
  // digits. The expected list is not sorted, so its names must stand in the order of their ids.
  expect((await numbers({ doublonJustif: true })).sort()).toEqual(claimed);

  // What lacks a file, is his own or was decided by somebody else meanwhile cannot be approved.
  const approve = (id: number) => post('expense-controle-notes/valider-note', id);
  const refusal = (message: string) => ({ status: 'fail', fData: { message } });
  const [parts, interviews, party] = ['Spare parts for the Atlas', 'Job interviews', 'Release party'].map((name) =>
    world.note(name),
  );
  expect(await approve(parts!.id)).toEqual(refusal('7783'));
  // Plays a colleague who approves this note after the approver has seen it; his own approval then
  // has to fail with the reason that it was already decided.
  Object.assign(interviews!, { state: 4, decided: new Date().toISOString(), decidedBy: 14 });
  expect(await approve(interviews!.id)).toEqual(refusal('LaNoteAPasEteValideNoteDejaControle'));
  expect(await approve(party!.id)).toEqual({ status: 'success' });

  const decided = [interviews, party].map((note) => 3100 + note!.id);
  const latest = { tris: [{ champ: '1', sens: 'DESC' }] };
  // Keeps only the two notes of this test, whatever else the history holds. The first list has
  // what he decided himself, the second also what his colleague decided.
  const inHistory = async (path: string) =>
    (await numbers(latest, path)).filter((number) => decided.includes(number)).sort();
  expect(await inHistory('/controleesBy')).toEqual([decided[1]]);
  expect(await inHistory('/controleesByGrpSign')).toEqual(decided);
});

test('an advance goes to the signatories who were chosen, is decided once, and comes back to its requester', async ({
  api,
  backEnd,
}) => {
  interface Step {
    numero: number;
    signataire: { id: number; libelle: string };
  }
  const { get, post } = client(api);
  const circuit = 'expense/avance/validation/workflow';
  // The steps are sent back as the server gave them, with the chosen signatories put in.
  const save = (etapes: Step[]) => post(`${circuit}/save`, { etapes });
  const sum = { montant: 340, deviseDemande: { code: 'GBP' }, modeReglement: { id: 2 }, remarque: 'Flat' };

  await login(api);
  expect(await post('common/avance/saveDemandeAvance', sum)).toMatchObject({ success: true });
  expect(await get('common/avance/saisie/true')).toMatchObject({ montant: { value: 340 } });
  const { etapes } = await get<{ etapes: Step[] }>(`${circuit}/etapes`);
  // The first step comes without a signatory and has to be filled in by the requester; the other
  // two are set from the start. Saving it unfilled is refused.
  expect(etapes.map(({ signataire }) => signataire.id > 0)).toEqual([false, true, true]);
  expect(await save(etapes)).toEqual({ success: false });
  // Takes the second of the candidates for step 1 and leaves the first aside. Steps are counted
  // from 1 in the address but from 0 in the array below.
  const [, bruno] = await get<Step['signataire'][]>(`${circuit}/signataires/1`);
  etapes[0]!.signataire = bruno!;
  expect(await save(etapes)).toEqual({ success: true });
  // Once handed in, the request is no longer open on the server, so the same call fails. It goes
  // through api because client does not give the status.
  expect((await api.post(`/api/${circuit}/save`, { data: { etapes } })).status()).toBe(400);

  const { id } = backEnd.world.advances.at(-1)!;
  // Reduces each step to its state and its name. As the checks show, 2 is a step that is done, 1
  // the one whose turn it is and 0 one still to come.
  const steps = async () =>
    (await get<{ etat: number; signataire: { nomPrenom: string } }[]>(`common/avance/${id}/workflow/etapes/false`)).map(
      ({ etat, signataire }) => [etat, signataire.nomPrenom],
    );
  // The second step would have asked Bruno again.
  expect(await steps()).toEqual([
    [2, 'Alice Martin'],
    [1, 'Bruno Leroy'],
    [0, 'Advance desk'],
  ]);

  await login(api, 'bruno');
  expect(await get(`expense-controle-avances/${id}`)).toMatchObject({ montant: 340, deviseDemande: { code: 'GBP' } });
  const decide = () => api.post('/api/expense/controle/avance/validation/signataire', { data: id });
  expect((await decide()).status()).toBe(200);
  expect(await (await decide()).json()).toEqual({ message: 'This request has already been decided.' });

  await login(api);
  // The request was for 340 pounds; at 0.85 pounds to the euro, 400 euros are available.
  expect(await get(`common/avance/details-avance/${id}`)).toMatchObject({ statut: 2, montantDispo: 400 });
  expect((await steps()).map(([state]) => state)).toEqual([2, 2, 2]);
});

test('only somebody who gave a delegation that runs today can be worked for', async ({ api, backEnd }) => {
  const { world } = backEnd;
  const switchTo = async (id: number) =>
    ((await (await api.get(`/api/app/switchto/${id}`)).json()) as { success: boolean }).success;
  const worksFor = async () =>
    ((await (await api.get('/api/users/me')).json()) as { userUsed: { firstName: string } }).userUsed.firstName;
  await login(api);

  // This person gave no delegation, so the switch is refused; the next one did.
  expect(await switchTo(world.accounts.bruno.person.id)).toBe(false);
  expect(await switchTo(world.accounts.chloe.person.id)).toBe(true);
  expect(await worksFor()).toBe('Chloé');
  // 0 stands for nobody else: the user works for herself again.
  expect(await switchTo(0)).toBe(true);
  expect(await worksFor()).toBe('Alice');

  // The end is moved into the past after a switch that worked, so the date has to be checked at
  // each switch.
  for (const delegation of world.delegations) delegation.end = '2020-01-31';
  expect(await switchTo(world.accounts.chloe.person.id)).toBe(false);
});

test('saving the contact details leaves the bank account alone', async ({ api }) => {
  // Reads the type and the IBAN as the form shows them, to compare what is stored before and after
  // a save.
  const account = async () => {
    const form = await api.post('/api/common/profil/referencesbancairessaisie', { data: { value: false } });
    const { ibanField, typeCompteField } = (await form.json()) as Record<string, { value: unknown } | undefined>;
    return [typeCompteField?.value, ibanField?.value];
  };
  const save = async (referencesBancaires: object) => {
    const data = { contact: { email1: 'alice@home.example' }, adressePerso: {}, referencesBancaires };
    return (await api.post('/api/common/profil/saveinfospersos', { data })).json() as Promise<unknown>;
  };
  await login(api);
  const before = await account();

  // No IBAN is sent and it is declared unmodified, so the stored one has to survive this save.
  expect(await save({ typeCompte: 1, identifiantBancaire: 1, ibanModified: false })).toEqual({ success: true });
  expect(await account()).toEqual(before);
  // The check digits of this IBAN do not fit the rest, so nothing is saved.
  expect(await save({ typeCompte: 1, identifiantBancaire: 1, iban: 'FR1420041010050500013M02607' })).toEqual({
    success: false,
  });
  expect(await save({ typeCompte: 2, identifiantBancaire: 1, iban: null, bban: '0500013M026' })).toEqual({
    success: true,
  });
  // With type 2 the account is given as a bban, and the IBAN of the former type must be gone.
  expect(await account()).toEqual([{ id: 2 }, null]);
});

test('a per diem follows its dates, its zone and the meals, and is a line of the note once it is saved', async ({
  api,
  backEnd,
}) => {
  await login(api);
  // A time without a zone is read as local time of the machine that runs the tests, and then sent
  // in UTC.
  const clock = (text: string) => new Date(`${text}:00`).toISOString();
  // Sends several actions in one call. A field without a day belongs to the whole journey, one
  // with a day to that day, counted from 0; a pair without a field name becomes action 6, which
  // saves.
  const change = async (...actions: [fieldKeyName: string | null, value: unknown, day?: number][]) => {
    const data = actions.map(([fieldKeyName, value, customValue]) =>
      fieldKeyName
        ? { action: 1, customAction: customValue === undefined ? 0 : 1, customValue, fieldKeyName, value }
        : { action: 6, customAction: null, customValue: null, fieldKeyName, value },
    );
    return (await (await api.post('/api/perdiem/1/change', { data })).json()) as { success: boolean; data: unknown };
  };
  const save: [null, null] = [null, null];

  await api.get('/api/perdiem/1/0');
  await change(['HDATE_DEB', clock('2026-03-02T08:30')]);
  // Three and a half hours bring a message; the later end below makes the journey three days long.
  expect(await change(['HDATE_FIN', clock('2026-03-02T12:00')])).toMatchObject({
    data: { messages: ['InvalidPerDiemHeures'] },
  });
  await change(['HDATE_FIN', clock('2026-03-04T18:00')]);
  // Dates alone are not enough: without a destination the save names what it lacks, and the form
  // stays open for the next change.
  expect(await change(save)).toEqual({ success: false, data: [{ description: 'ErrDestinationPerdiem', datas: [] }] });

  await change(['HZONE', 'Frankreich']);
  // 36 + 53 + 36 for the days and 105 for a night; a dinner takes off 40 % of 53, all meals no more than the 36.
  const saved = await change(
    ['HLODGING_TYPE', 2, 0],
    ['HDINER', 1, 0],
    ['HPETIT_DEJ', 1, 2],
    ['HDEJEUNER', 1, 2],
    ['HDINER', 1, 2],
    save,
  );
  // The dinner takes off 21.20 and the last day 36, together 57.20; from 230 that leaves 172.80.
  expect(saved).toMatchObject({
    success: true,
    data: { totalAllowance: 230, indemniteHebergement: 105, totalDeduction: 57.2, totalPerdiem: 172.8 },
  });
  const line = backEnd.world.expenses.at(-1);
  expect(line).toMatchObject({ noteId: 1, amount: 172.8, date: '2026-03-02' });

  // Opened again and changed, it is still the same line.
  expect(await (await api.get(`/api/perdiem/1/${line?.id}`)).json()).toMatchObject({ data: { totalPerdiem: 172.8 } });
  // The first day gets its dinner deduction of 21.20 back, so 172.80 becomes 194. The extra save
  // after it must change nothing.
  await change(['HDINER', 0, 0], save);
  await change(save);
  // An array is matched with its length, so this also proves that three saves left a single line
  // in the note.
  expect(backEnd.world.expenses.filter(({ noteId, perDiem }) => noteId === 1 && perDiem)).toMatchObject([
    { amount: 194 },
  ]);
});

test('a trip goes to the approvers whom the traveller chose, once its alerts are read', async ({
  api,
  backEnd: { world },
}) => {
  interface Answer {
    status: number;
    statut: number;
    etapes: { listProcess: { signataires: unknown[]; signataireParDefault: unknown }[] }[];
  }
  const get = async (path: string) => (await (await api.get(`/api/${path}`)).json()) as Answer;
  const post = async (path: string, data: unknown) =>
    (await (await api.post(`/api/${path}`, { data })).json()) as Answer;
  const TRIP = 6;
  const EARTHQUAKE = 601;

  await login(api);
  const model = await get(`travel/workflow/voyage/${TRIP}`);
  const [projectOwner] = model.etapes[1]?.listProcess ?? [];
  // Stops with a clear message if the circuit has no such step, instead of failing later on an
  // undefined value.
  if (!projectOwner) throw new Error('no project owner to choose');
  const submit = () => post('travel/workflow/voyage/remiseauworkflow', model);

  // Two things hold the trip up: 8225 goes away once the alert is read, and 1 once an approver is
  // chosen for the project.
  expect(await submit()).toMatchObject({ status: 1, messages: [{ codeInfo: 8225 }, { codeInfo: 1 }] });
  const reading = { idVoyage: `${TRIP}`, listAlertesToSave: [EARTHQUAKE], typeUser: 0 };
  await post('travel-common/confirmation-lecture', reading);
  expect(await submit()).toMatchObject({ status: 1, messages: [{ codeInfo: 1 }] });
  // Somebody who never signs in: Bruno's own approvals are not enough.
  projectOwner.signataireParDefault = projectOwner.signataires[1];
  expect(await submit()).toEqual({ status: 0, messages: [] });

  await login(api, 'bruno');
  const approve = () => post('travel-controle-voyages/validation', TRIP);
  const take = (person: number) => get(`app/switchtomodulemetier/${person}`);
  const release = () => get('app/clearusermodulemetier');
  // To approve, the record of the traveller has to be taken first, and it can be held by one
  // person at a time.
  expect(await approve()).toMatchObject({ messages: [{ message: 'The traveller’s record has not been taken.' }] });
  expect(await take(26)).toMatchObject({ success: false, data: { typeVerrou: 4 } });
  expect(await take(1)).toMatchObject({ success: true });
  // The release that follows another decision drops every record that he holds.
  expect(await take(12)).toMatchObject({ success: true });
  await release();
  expect(world.recordHolders[1]).toBeUndefined();
  // The record of 26 belongs to somebody else, so the release must leave it alone while it drops
  // both of the caller's.
  expect(world.recordHolders[26]).toBeDefined();
  // The release has dropped this record too, so it is taken again before the approval can go on.
  await take(1);
  expect(await approve()).toMatchObject({ messages: [{ message: 'Read the security alerts first.' }] });
  // The traveller's own reading, sent with typeUser 0, does not count for the approver; he has to
  // confirm for himself with 1.
  await post('travel-common/confirmation-lecture', { ...reading, typeUser: 1 });
  expect(await approve()).toMatchObject({ status: 0 });
  expect(await approve()).toMatchObject({ status: 1 });

  // Who comes too late learns that the trip was decided, not that somebody holds the record of its traveller.
  const [research] = world.trips.filter(({ purpose }) => purpose === 'Joint research');
  const reject = () => post('travel-controle-voyages/refus', { idVoyage: research?.id, motif: 'Next year' });
  // The first round rejects the trip and the second comes too late. The record is taken and
  // released in both, so that the second answer speaks of the decision and not of the record.
  for (const answer of [{ status: 0 }, { messages: [{ message: 'This trip has already been decided.' }] }]) {
    expect(await take(research!.owner)).toMatchObject({ success: true });
    expect(await reject()).toMatchObject(answer);
    await release();
  }

  await login(api);
  expect((await get(`travel-saisie-voyages/voyage/${TRIP}`)).statut).toBe(2);
});

test('an expense is refused until it has what its nature, its card and the profile ask for', async ({
  api,
  backEnd: { world },
}) => {
  const { get, post } = client(api);
  const change = (field: number | null, newValue: unknown) => post('expense/saisie-frais/change', { field, newValue });
  const save = () => post('expense/saisie-frais/save');
  // The list is compared in order and with its length, so a refusal that names a further field
  // fails the test as well.
  const refusedFor = (...champs: string[]) => ({
    success: false,
    debugMessages: champs.map((champ) => expect.objectContaining({ champ }) as object),
  });
  const [AMOUNT, REMARK, NO_RECEIPT, FROM, TO, VEHICLE] = [35, 23, 30, 27, 28, 21];
  // The start of a label is enough, and the first nature that fits is taken; one that is not found
  // gives undefined.
  const natureOf = (libelle: string) => NATURES.find((nature) => nature.libelle.startsWith(libelle))?.id;
  const start = (libelle: string, idFraisCarte = 0) =>
    post('expense/saisie-frais', { idNote: 1, idNature: natureOf(libelle), idFraisCarte });
  await login(api);

  // The words of the bank are no reason.
  await start('Parking', 4);
  // Declaring that there is no receipt makes a remark obligatory, and the text of the card line
  // does not serve as one.
  await change(NO_RECEIPT, true);
  expect(await save()).toMatchObject(refusedFor('Remarque'));
  await change(REMARK, 'Customer meeting');
  expect(await save()).toMatchObject({ success: true });

  await start('Gifts');
  await change(NO_RECEIPT, true);
  // A gift needs both its guests and a reason, and both are named at once.
  await change(AMOUNT, '40');
  expect(await save()).toMatchObject(refusedFor('Invite', 'motif'));

  const { home } = world.profile(world.person(1));
  const { place } = home;
  // home is the object that the world itself holds, so this takes the place of the home address
  // out of the profile. Without it the deduction for the way to work cannot be worked out.
  home.place = null;
  await start('Mileage allowance');
  await change(VEHICLE, 1);
  await change(FROM, ADDRESSES[1]);
  expect(await change(TO, ADDRESSES[2])).toMatchObject({
    distancierField: { value: { errorDeductionAdresse: true, adresseDomicileManquante: true } },
  });
  expect(await save()).toMatchObject(refusedFor('Distancier'));
  // Only the profile is mended, the form is not touched; the save must therefore look at the
  // address again instead of keeping its earlier verdict.
  home.place = place;
  expect(await save()).toMatchObject({ success: true });

  // VAT: a second rate, and no more of it than there is money.
  await start('Office supplies');
  await change(NO_RECEIPT, true);
  await change(AMOUNT, '60');
  const vat = (tauxChoisis: object[]) => ({ tvaField: { value: { tauxChoisis } } });
  // The first rate contains 60 × 20 / 120 = 10 of tax, and the added one starts with 0.
  expect(await get('expense-saisie-frais-tva/add-taux/1')).toMatchObject(
    vat([{ valeur: 20, mntTVATicket: 10 }, { mntTVATicket: 0 }]),
  );
  // A tax of 70 cannot be part of an amount of 60, so the save is refused until that line is
  // deleted.
  await post('expense-saisie-frais-tva/change-montant', { value: 70, idLigneMontant: 4 });
  expect(await save()).toMatchObject(refusedFor('TVA'));
  expect(await get('expense-saisie-frais-tva/delete-taux/4')).toMatchObject(vat([{ mntTVATicket: 0 }]));
  expect(await save()).toMatchObject({ success: true });

  await login(api, 'chloe');
  await post('expense/saisie-frais', { idNote: world.note('Recruitment fair').id, idNature: natureOf('Parking') });
  await change(NO_RECEIPT, true);
  await change(AMOUNT, '-5');
  // For this person a negative amount is refused, and it is the only thing the form complains of.
  expect(await save()).toMatchObject({ debugMessages: [{ description: 'MONTANT_NEGATIF' }] });
});

test('a field of an expense that is told again keeps what was typed beside it', async ({ api }) => {
  const { get, post } = client(api);
  const change = (field: number, newValue: unknown) => post('expense/saisie-frais/change', { field, newValue });
  const vatOf = (...tauxChoisis: object[]) => ({ tvaField: { value: { tauxChoisis } } });
  const [NATURE, CURRENCY, AMOUNT, MEAL, EURO] = [14, 32, 35, 1, 978];
  await login(api);
  await post('expense/saisie-frais', { idNote: 1, idNature: MEAL });
  await change(AMOUNT, '60');
  await post('expense-saisie-frais-invites/add', { nom: 'Sommer', prenom: 'Lea', typeInvite: 2 });
  // The form had worked out 60 × 10 / 110 = 5.45; 4.10 replaces it by hand, to see whether it
  // survives.
  await post('expense-saisie-frais-tva/change-montant', { value: 4.1, idLigneMontant: 3 });
  // Each value equals the one already there, even if written differently as 60,00, so neither the
  // tax nor the guest may be lost.
  for (const [field, value] of [
    [AMOUNT, '60,00'],
    [CURRENCY, EURO],
    [NATURE, MEAL],
  ] as const) {
    expect(await change(field, value)).toMatchObject({
      ...vatOf({ valeur: 10, mntTVATicket: 4.1 }),
      invitationsField: { value: { invites: [{ nom: 'Sommer' }] } },
    });
  }
  // A real change of the amount gives up the tax typed by hand: 66 × 10 / 110 is 6.
  expect(await change(AMOUNT, '66')).toMatchObject(vatOf({ valeur: 10, mntTVATicket: 6 }));

  // "0 %" stands for no VAT at all, and gives way to the next rate.
  const changeRate = (to: number, from: number) => get(`expense-saisie-frais-tva/change-taux/1/${to}/${from}`);
  expect(await changeRate(1, 3)).toMatchObject(vatOf({ valeur: 0, mntTVATicket: 0 }));
  // The added rate replaces the line of 0 % instead of standing beside it: 66 × 5.5 / 105.5 gives
  // 3.44.
  expect(await get('expense-saisie-frais-tva/add-taux/1')).toMatchObject(vatOf({ valeur: 5.5, mntTVATicket: 3.44 }));
  await get('expense-saisie-frais-tva/add-taux/1');
  // Turning the second rate into 0 % removes its line, and the first stays as it was.
  expect(await changeRate(1, 3)).toMatchObject(vatOf({ valeur: 5.5, mntTVATicket: 3.44 }));
});

test('an amount has the decimals of its currency', async ({ api, backEnd: { world } }) => {
  const { post } = client(api);
  const change = (field: number, newValue: unknown) => post('expense/saisie-frais/change', { field, newValue });
  const [CURRENCY, AMOUNT, NO_RECEIPT, PARKING] = [32, 35, 30, 7];
  await login(api);
  await post('expense/saisie-frais', { idNote: 1, idNature: PARKING });
  await change(NO_RECEIPT, true);
  // The yen has no decimals and the dinar three, so the same 12,346 stays whole in dinars and
  // becomes 12.35 in euros.
  for (const [code, typed, amount] of [
    ['JPY', '1250,4', 1250],
    ['EUR', '12,346', 12.35],
    ['KWD', '12,346', 12.346],
  ] as const) {
    // The currency goes first, because the amount is rounded by the currency that is set when it
    // is typed.
    await change(CURRENCY, currency(code).id);
    expect(await change(AMOUNT, typed)).toMatchObject({ montantRemboursableField: { value: { value: amount } } });
  }
  expect(await post('expense/saisie-frais/save')).toMatchObject({ success: true });
  // The save takes the last round of the loop, with all three decimals kept.
  expect(world.expenses.at(-1)).toMatchObject({ amount: 12.346, currency: 'KWD' });
});

test('a deduction for the way to work is shown where it was made', async ({ api, backEnd: { world } }) => {
  const { get, post } = client(api);
  const change = (field: number, newValue: unknown) => post('expense/saisie-frais/change', { field, newValue });
  const [NATURE, VEHICLE, FROM, TO, NO_RECEIPT, AMOUNT, USUAL] = [14, 21, 27, 28, 30, 35, 41];
  const [MILEAGE, PARKING, PLANT] = [6, 7, 3];
  await login(api);
  // Enters a journey from the first address to the third, applies further changes in the order
  // given, saves it, and returns the expense as it is shown for reading.
  const saved = async (...more: [field: number, value: unknown][]) => {
    await post('expense/saisie-frais', { idNote: 1, idNature: MILEAGE });
    await change(VEHICLE, 1);
    await change(FROM, ADDRESSES[0]);
    await change(TO, ADDRESSES[2]);
    for (const [field, value] of more) await change(field, value);
    expect(await post('expense/saisie-frais/save')).toMatchObject({ success: true });
    return get(`expense-common-frais/consultation-saisie/1/${world.expenses.at(-1)?.id}`);
  };
  expect(await saved()).toMatchObject({ frais: { typeDeductionDomicileTravail: 1 } });
  const none = { typeDeductionDomicileTravail: 0, distanceDeductionTrajetDomicileTravail: 0 };
  // The usual journey is paid for whole.
  expect(await saved([USUAL, PLANT])).toMatchObject({ frais: { ...none, nombre: 47 } });
  // 47 kilometres are paid at half a euro each, without a deduction: 23.50.
  expect(world.expenses.at(-1)?.amount).toBe(23.5);
  // The nature changes after the journey was entered, so the saved parking expense must show
  // nothing of the addresses or the deduction.
  expect(await saved([USUAL, PLANT], [NATURE, PARKING], [AMOUNT, '12'], [NO_RECEIPT, true])).toMatchObject({
    frais: { ...none, distancierAdrFrom: '', trajetType: null },
  });
});

test('nothing goes into a note that was handed in or deleted since the form was opened', async ({
  api,
  backEnd: { world },
}) => {
  const { get, post } = client(api);
  const NOTE = 1;
  const TOLD = 'This note can no longer be changed.';
  await login(api);
  const header = { NOTE: JSON.stringify({ idTypeNote: 1, date: '2026-03-05T00:00:00Z' }) };
  const { notes } = world;
  // Two worlds to switch to: one in which the note is handed in, as a copy with another state, and
  // one in which it is gone. The original list stays as it was for the next round.
  const [submitted, deleted] = [
    notes.map((note) => (note.id === NOTE ? { ...note, state: 2 } : note)),
    notes.filter(({ id }) => id !== NOTE),
  ];
  for (const meanwhile of [submitted, deleted]) {
    // Puts the open note back, because the four forms below can be opened only while it may still
    // be changed.
    world.notes = notes;
    await get(`expense-saisie-notes/${NOTE}`);
    await get(`expense/saisie-frais/${NOTE}`);
    await get(`expense/assistant-km/saisie/${NOTE}`);
    await get(`perdiem/${NOTE}/0`);
    // From here on the open forms are out of date, and each save has to look at the note anew.
    world.notes = meanwhile;
    const before = world.expenses;

    // Each of the four forms has to refuse. The per diem tells it as a description in its data,
    // the others in errorMessages.
    expect(await post('expense/saisie-frais/save')).toMatchObject({ success: false, errorMessages: [TOLD] });
    const journey = await get<{ errorMessages: string[] }>('expense/assistant-km/saisie/trajet/1/save');
    expect(journey.errorMessages[0]).toBe(TOLD);
    expect(await post(`perdiem/${NOTE}/change`, [{ action: 6 }])).toMatchObject({ data: [{ description: TOLD }] });
    const saved = await api.post('/api/expense-saisie-notes/save', { multipart: header });
    expect(await saved.json()).toMatchObject({ success: false, errorMessages: [TOLD] });
    expect([world.notes, world.expenses]).toEqual([meanwhile, before]);
  }
});

test('a card expense and a rejected one are entered once, and a deleted one does not come back', async ({
  api,
  backEnd: { world },
}) => {
  const { get, post } = client(api);
  const [NOTE, FUEL, LINE] = [1, 1, 4];
  await login(api);
  const [rejected] = world.refusedExpenses(world.accounts.alice.person);
  const expense = 'This expense is no longer there.';
  // Each case opens a form, then lets its source disappear, and names the message for it: a card
  // line is used up, a refused expense is entered elsewhere, an expense is deleted.
  const cases: [open: () => Promise<unknown>, meanwhile: () => unknown, told: string][] = [
    [
      () => post('expense/saisie-frais', { idNote: NOTE, idNature: 7, idFraisCarte: LINE }),
      () => (world.cardLines = world.cardLines.filter(({ id }) => id !== LINE)),
      'This card expense is no longer there.',
    ],
    [
      () => get(`expense-saisie-frais/${NOTE}/frais-refuse/${rejected!.id}`),
      () => world.saveExpense({ ...rejected!, noteId: world.note('New laboratory').id }),
      expense,
    ],
    [
      () => post('expense/saisie-frais', { idNote: NOTE, idFrais: FUEL }),
      () => world.removeExpense(world.expenses.find(({ id }) => id === FUEL)!),
      expense,
    ],
  ];
  for (const [open, meanwhile, told] of cases) {
    await open();
    meanwhile();
    const before = world.expenses;
    // The refused save must neither create the expense nor bring the deleted one back.
    expect(await post('expense/saisie-frais/save')).toMatchObject({ success: false, errorMessages: [told] });
    expect(world.expenses).toEqual(before);
  }
  // The card line was removed in the first case and stays away, so a form can no longer even be
  // opened from it.
  const again = await api.post('/api/expense/saisie-frais', { data: { idNote: NOTE, idFraisCarte: LINE } });
  expect(again.status()).toBe(404);
});

test('a note header follows its type, and who may have one note at a time gets no second', async ({ api, backEnd }) => {
  const { get, post } = client(api);
  const [TRAINING, EXHIBITION] = [2, 4];
  // The header travels as JSON inside a multipart form, beside the file. The date is only a
  // default, which a note with its own date replaces.
  const save = async (note: object) => {
    const multipart = { FILE: '', NOTE: JSON.stringify({ date: '2026-03-05T00:00:00Z', ...note }) };
    return (await (await api.post('/api/expense-saisie-notes/save', { multipart })).json()) as { id: number };
  };
  await login(api);
  await get('expense-saisie-notes/new');
  expect(await get(`expense-saisie-notes/change-type-note/${EXHIBITION}`)).toMatchObject({
    dateField: { typeFormat: 1 },
    documentJointField: { isObligatoire: true },
  });
  // The type asks for a document and none is sent, so the note is refused for that reason alone.
  expect(await save({ idTypeNote: EXHIBITION, descriptif: 'Stand' })).toMatchObject({
    errorMessages: ['Add the document.'],
  });

  expect(await get(`expense-saisie-notes/change-type-note/${TRAINING}`)).toMatchObject({
    serviceField: { eclatementType: 2, value: { eclatements: [{ id: 28, affectation: 100 }] } },
  });
  // Divides department 28 into the given percentages, numbered from 1.
  const shares = (...parts: number[]) => ({
    idTypeNote: TRAINING,
    service: { id: 28, eclatements: parts.map((affectation, i) => ({ id: i + 1, affectation })) },
  });
  // The shares must make 100: 60 and 50 are refused, 60 and 40 are accepted.
  expect(await save(shares(60, 50))).toMatchObject({ success: false });
  const { id } = await save(shares(60, 40));
  expect(await get(`expense-saisie-details-note/${id}`)).toMatchObject({
    serviceEclat: true,
    listAffectationService: [{ affectation: 60 }, { affectation: 40 }],
    dateImputation: '2026-03-05T00:00:00',
  });

  await login(api, 'chloe');
  await get('expense-saisie-notes/new');
  expect(await save({ idTypeNote: 1 })).toMatchObject({ success: false });
  // With no note left in the world, the one she had no longer stands in the way, and the same save
  // succeeds.
  backEnd.world.notes = [];
  expect(await save({ idTypeNote: 1 })).toMatchObject({ success: true });
  expect(await post('expense-common-notes/notes', { type: 1, numPage: 0 })).toMatchObject({ data: [{ mtNote: 0 }] });
});

test('journeys entered together become expenses once each, without the way to work', async ({ api, backEnd }) => {
  const { get, post } = client(api);
  // An open note of type 5, whose journeys have to bear their times.
  const trip = backEnd.world.notes.find(({ typeId, state }) => typeId === 5 && state === 1)!;
  const change = (field: number, data: unknown) => post(`expense/assistant-km/saisie/trajet/0/change/${field}`, data);
  const save = () => get<{ success: boolean; errorMessages: string[] }>('expense/assistant-km/saisie/trajet/1/save');
  await login(api);
  expect(await get(`expense/assistant-km/saisie/${trip.id}`)).toMatchObject({
    data: { trajets: [{ heureDepartField: { isObligatoire: true } }] },
  });
  const [home, work, plant] = ADDRESSES as [Address, Address, Address];
  await change(27, home);
  await change(28, plant);
  // Both addresses are there, but the times are not, so nothing is saved until they are entered.
  expect(await save()).toMatchObject({ success: false, errorMessages: ['Enter both times.'] });
  await change(18, '08:05');
  await change(19, '12:10');
  const before = backEnd.world.expenses.length;
  expect(await save()).toMatchObject({ success: true, data: { trajets: [{ statut: 2 }] } });
  // The journey is already saved, so this call must not make a second expense of it; the count
  // below allows one.
  await save();
  expect(backEnd.world.expenses).toHaveLength(before + 1);
  // The way from home to work is taken off the distance, and the rest is paid at half a euro for
  // each kilometre.
  expect(backEnd.world.expenses.at(-1)?.amount).toBe((distance(home, plant) - distance(home, work)) / 2);
});

test('a note is handed in once everything that holds it up is settled, and by the circuit of its type', async ({
  api,
  backEnd: { world },
}) => {
  const { get, post } = client(api);
  const workflow = <T = unknown>(path: string) => get<T>(`expense-saisie-workflow/${path}`);
  const submit = (idNote: number, model: unknown) => post('expense-saisie-workflow/save', { idNote, model });
  interface Circuit {
    etapes: { signataire: object | null }[];
  }
  await login(api);

  const laboratory = world.note('New laboratory').id;
  // The same obstacle shows in two places: the list of expenses that lack a file, and the refusal
  // to hand the note in.
  expect(await workflow(`fraisJustifs/${laboratory}`)).toMatchObject([{ typeJustificatif: 2 }]);
  expect(await submit(laboratory, await workflow(`etapes/${laboratory}`))).toEqual({
    success: false,
    errorCode: 'contexteJustifWorkflow',
  });

  // Two steps of this circuit are left to the employee.
  const { id } = world.note('Sales conference');
  const overruns = await get<{ idLimCVal: number }[]>(`expense-limites/note/${id}`);
  expect(overruns).toMatchObject([{ typeDepasLimC: 1, montant: 62.6 }]);
  // A meal that was sent back counts neither there nor in the detail.
  const meal = world.expenses.find(({ noteId, nature }) => noteId === id && nature?.code === 'REP')!;
  world.expenses.push({ ...meal, id: 9999, noteId: 0 });
  expect(await get(`expense-limites/${overruns[0]?.idLimCVal}`)).toMatchObject({ montantDepassement: 62.6 });
  const circuit = await workflow<Circuit>(`etapes/${id}`);
  // The first and the third step are still empty, and the note cannot go before both have a
  // signatory.
  expect(circuit.etapes.map(({ signataire }) => !!signataire)).toEqual([false, true, false, true]);
  expect(await submit(id, circuit)).toMatchObject({ success: false });
  // i counts the steps from 0 for the array, while the address counts them from 1. The second
  // candidate is taken.
  for (const i of [0, 2]) {
    const candidates = await workflow<object[]>(`signataires/${id}/${i + 1}`);
    circuit.etapes[i]!.signataire = candidates[1] ?? null;
  }

  // 120 euros and 250 dollars are open; what is taken off in dollars counts at their rate.
  world.advanceMode = 2;
  const [EUROS, DOLLARS] = [2, 4];
  // 500 is more than the euro advance has open, so only its 120 can be used.
  await post(`expense-saisie-workflow/imputation-avances/${id}`, [
    { id: EUROS, montantImputAv: 500 },
    { id: DOLLARS, montantImputAv: 110 },
  ]);
  // 462.60 less 120 euros, and less 110 dollars that count as 100 euros, leaves 242.60.
  expect(await get(`expense-saisie-details-note/${id}`)).toMatchObject({ montant: 462.6, montantNet: 242.6 });
  expect(await submit(id, circuit)).toEqual({ success: true });
  expect(await submit(id, circuit)).toMatchObject({ success: false });
  // The dollar advance itself goes down in its own currency: 250 less 110 leaves 140.
  expect(world.advances.find((advance) => advance.id === DOLLARS)?.available).toBe(140);
  // The manager signs first, so that his second step is left out.
  expect(await get(`expense/note/${id}/workflow/etapes`)).toMatchObject([
    { etat: 2 },
    { etat: 1, signataire: { libelle: 'Bruno Leroy' } },
    { etat: 0, signataire: { typeSignataire: 2 } },
    { etat: 0 },
  ]);

  await login(api, 'bruno');
  const round = world.note('Customer round').id;
  // The call itself succeeds, but the result is false until the vehicle has a meter reading; the
  // one entered below with the date of today turns it to true.
  expect(await workflow(`checkNoteCompteursKm/${round}`)).toMatchObject({ success: true, result: false });
  const today = new Date().toISOString();
  expect(await post('expense/relevecompteur', { vehicule: { id: 102 }, date: today, releve: 18_400 })).toEqual({
    success: true,
  });
  expect(await workflow(`checkNoteCompteursKm/${round}`)).toMatchObject({ result: true });
});
