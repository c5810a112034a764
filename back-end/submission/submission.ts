/*
 * Serves the checks made before a note is handed in, the steps with their possible signatories,
 * the handing in itself and the history of decisions. The client can ask for the checks one by
 * one, but saving runs them again through obstacleTo and does not rely on earlier answers. A
 * successful save fixes the deductions, books them against the advances and moves the note from
 * entry to control.
 */
import { deduct, settleAdvances, type Deduction } from './advance-deduction.ts';
import { found, type Area } from '../http.ts';
import { expenseLine } from '../expense-reports/expense-records.ts';
import { limitsOfNote } from '../expense-reports/note-records.ts';
import { ownNote } from '../expense-reports/notes.ts';
import { candidatesOf, circuitOf, historyOf, proposed, signed, signsTwice, stepsToSign } from '../world/circuits.ts';
import { isTracked, lacksReceipt } from '../world/expenses.ts';
import { rulesOf } from '../world/note-types.ts';
import { NoteState, type Note } from '../world/notes.ts';
import { AccountKind } from '../world/profiles.ts';
import type { World } from '../world/world.ts';

/**
 * The level of typeDepasLimC that stops a note; an overrun of another level lets it through.
 */
const BLOCKING = 2;

interface NoteParams {
  Params: { idNote: string };
}

interface Submission {
  idNote?: number;
  model?: { etapes?: { signataire?: { id?: number } | null }[]; avances?: Deduction[] };
}

/** Handing a note in: what is checked before, and who decides. */
export const submission: Area = (app, world) => {
  const base = '/api/expense-saisie-workflow';

  app.get<NoteParams>(`${base}/checkNoteCompteursKm/:idNote`, (request) =>
    checkReadings(world, ownNote(world, request, request.params.idNote)),
  );

  app.get<NoteParams>(`${base}/check-vehicules-perso/:idNote`, (request) =>
    checkVehicles(world, ownNote(world, request, request.params.idNote)),
  );

  // One answer in two opposite flags: success 1 goes with refBanqueNOK 0, and 0 with 1.
  app.get<NoteParams>(`${base}/checkNoteBeforeControl/:idNote`, (request) => {
    const isOwed = hasAccount(world, ownNote(world, request, request.params.idNote));
    return { success: isOwed ? 1 : 0, refBanqueNOK: isOwed ? 0 : 1 };
  });

  app.get<NoteParams>(`${base}/fraisJustifs/:idNote`, (request) =>
    world
      .expensesOf(ownNote(world, request, request.params.idNote))
      .filter(lacksReceipt)
      .map((expense) => expenseLine(world, expense)),
  );

  app.get<NoteParams>(`${base}/etapes/:idNote`, (request) => ({
    etapes: stepsToSign(world, circuitOf(ownNote(world, request, request.params.idNote))),
    avances: [],
  }));

  app.get<{ Params: { idNote: string; numero: string } }>(`${base}/signataires/:idNote/:numero`, (request) => {
    const { idNote, numero } = request.params;
    return candidatesOf(world, circuitOf(ownNote(world, request, idNote)), Number(numero));
  });

  app.post<{ Body?: Submission }>(`${base}/save`, (request) => {
    const { idNote, model } = request.body ?? {};
    const note = ownNote(world, request, idNote);
    // A step without a chosen signatory leaves undefined in its place, so the ids keep the
    // positions of the steps.
    const ids = model?.etapes?.map((step) => step.signataire?.id) ?? [];
    const obstacle = signsTwice(circuitOf(note), ids) ? 'select2FoisMemeSignWkf' : obstacleTo(world, note);
    const signatories = signed(world, circuitOf(note), ids);
    // Without an obstacle the errorCode is null: the signatories did not fit, or the note has
    // already left entry. Returning here comes before any deduction is booked.
    if (obstacle || !signatories || note.state !== NoteState.entry) {
      return { success: false, errorCode: obstacle ?? null };
    }
    // Without advances in the request, the deductions already on the note stay; calling deduct
    // with an empty list would wipe them.
    if (model?.avances?.length) deduct(world, note, model.avances);
    // Has to follow deduct, which replaces note.advances and measures it against the balances that
    // are lowered here.
    settleAdvances(world, note, -1);
    // An old `decided` has to go, or the history would show the new submission as approved.
    Object.assign(note, {
      state: NoteState.control,
      submitted: new Date().toISOString(),
      decided: undefined,
      signatories,
    });
    return { success: true };
  });

  app.get<NoteParams>('/api/expense/note/:idNote/workflow/etapes', ({ params, session }) => {
    const note = found(
      world.notes.find(
        ({ id, owner }) =>
          id === Number(params.idNote) && (owner === session.used.id || session.account.rights.approver),
      ),
      'Note',
    );
    // A note without signatories shows the proposed ones. The refused state is asked before
    // `decided`, so a refused note that has a decision date does not read as approved.
    return historyOf(world, {
      ...note,
      signatories: note.signatories ?? proposed(world, circuitOf(note)),
      outcome: note.state === NoteState.refused ? 'refused' : note.decided ? 'approved' : 'waiting',
    });
  });
};

/** What keeps a note from being handed in, by the application's text for it. */
function obstacleTo(world: World, note: Note): string | undefined {
  const expenses = world.expensesOf(note);
  const obstacles: [isThere: boolean, text: string][] = [
    [!expenses.length, 'remiseAuCtrlImpSansFrais'],
    [expenses.some(lacksReceipt), 'contexteJustifWorkflow'],
    [
      limitsOfNote(world, note).some(({ typeDepasLimC }) => typeDepasLimC === BLOCKING),
      'limitesCumulBloquantesMessage',
    ],
    [!hasAccount(world, note), 'ndfCtrlImpossibleRefBqNokKestrin'],
    [!checkVehicles(world, note).success, 'defaultMessageErrVehiclePerso'],
    [!checkReadings(world, note).result, 'zephMessageCompteursNOK'],
  ];
  // The order of the list is the order of precedence, and just the first obstacle is told: a note
  // without expenses gives remiseAuCtrlImpSansFrais whatever else holds.
  return obstacles.find(([isThere]) => isThere)?.[1];
}

/** Company vehicles need a reading after the last distance that was declared for them. */
function checkReadings(world: World, note: Note) {
  const tracked = world.expensesOf(note).filter(isTracked);
  // The cast relies on isTracked having been applied: it is used on tracked expenses, which are
  // taken to carry a vehicle.
  const vehicleOf = ({ values }: (typeof tracked)[0]) => values.vehicule as { id: number; numPlaque: string };
  const gone = tracked.find(
    (expense) => !world.companyVehicles.some(({ id, driver }) => id === vehicleOf(expense).id && driver === note.owner),
  );
  const isRead = (expense: (typeof tracked)[0]) =>
    world.readings.some((each) => each.vehicleId === vehicleOf(expense).id && each.dateReleve >= expense.date);
  // Two separate answers: `success` is about who drives the vehicle, `result` about the readings,
  // and obstacleTo looks at `result`. A reading of the same day as the expense is enough, and a
  // note without tracked expenses passes.
  return {
    success: !gone,
    result: rulesOf(note.typeId).readings < 2 || tracked.every(isRead),
    message: gone ? `${vehicleOf(gone).numPlaque}: you no longer drive this vehicle.` : '',
  };
}

/** Journeys are paid for only with a vehicle of one's own that is insured for them. */
function checkVehicles(world: World, note: Note) {
  // Stops at the first journey that fails. A vehicle that is not among the owner's gives no
  // message, an uninsured one is named by its plate, and a note without journeys passes.
  for (const { nature, values } of world.expensesOf(note)) {
    if (nature?.kind !== 'mileage') continue;
    const { id, numPlaque } = values.vehicule as { id: number; numPlaque: string };
    const vehicle = world.personalVehicles.find((each) => each.id === id && each.owner === note.owner);
    if (!vehicle) return { success: false, customMessage: null };
    if (!vehicle.assureVoyage) {
      return { success: false, customMessage: `${numPlaque} is not insured for business trips.` };
    }
  }
  return { success: true, customMessage: null };
}

/** Who keeps his bank details in his profile has to have some there. */
function hasAccount(world: World, note: Note): boolean {
  const { bank, rules } = world.profile(world.person(note.owner));
  return !rules.hasBank || bank.kind !== AccountKind.none;
}
