import type { Area } from '../http.ts';
import { amountsOf } from '../expense-reports/note-records.ts';
import { ownNote } from '../expense-reports/notes.ts';
import { AdvanceOrigin } from '../world/advances.ts';
import { currency, rateOf, round } from '../world/currencies.ts';
import { NoteState, type Note } from '../world/notes.ts';
import type { World } from '../world/world.ts';

/** How a user's advances are taken off his notes. */
export const AdvanceMode = { none: 1, chosen: 2, automatic: 3, proposed: 4, typed: 5 } as const;

/** One advance as it goes back and forth; its amounts are in its own currency. */
export interface Deduction {
  id: number;
  montantImputAv: number;
}

/** What was drawn with a company card is settled on its statement. */
const openAdvances = (world: World, note: Note) =>
  world.advances.filter(
    ({ owner, available, closed, origin }) =>
      owner === note.owner && available > 0 && !closed && origin !== AdvanceOrigin.companyCard,
  );

/** Keeps what an advance can bear and the note needs, in the order in which it is sent. */
export function deduct(world: World, note: Note, deductions: Deduction[] = []) {
  note.advances = [];
  for (const { id, montantImputAv } of deductions) {
    const advance = openAdvances(world, note).find((each) => each.id === id);
    if (!advance) continue;
    const rate = rateOf(advance.grantedIn);
    const { toPay } = amountsOf(world, note);
    const amount = round(Math.min(montantImputAv, advance.available, Math.max(0, toPay) * rate));
    if (amount > 0) note.advances.push({ id, amount, euros: round(amount / rate) });
  }
}

/** What the company itself would take off: the oldest advances first, until nothing is due. */
const everything = (world: World, note: Note) =>
  openAdvances(world, note).map(({ id, available }) => ({ id, montantImputAv: available }));

/** Advances taken off what the note pays back. */
export const advanceDeduction: Area = (app, world) => {
  const path = '/api/expense-saisie-note-avance';

  app.get<{ Params: { idNote: string } }>(`${path}/:idNote`, (request) => {
    const note = ownNote(world, request, request.params.idNote);
    const mode = world.advanceMode;
    const draft = { ...note };
    const isProposed = mode === AdvanceMode.automatic || mode === AdvanceMode.proposed;
    if (isProposed && !note.advances.length) deduct(world, draft, everything(world, draft));
    const { total, due, deducted, toPay } = amountsOf(world, draft);
    return {
      avances: (mode === AdvanceMode.none ? [] : openAdvances(world, note)).map((advance) => {
        const { amount, euros } = draft.advances.find(({ id }) => id === advance.id) ?? { amount: 0, euros: 0 };
        return {
          id: advance.id,
          numero: advance.number,
          libelle: advance.purpose,
          dateCreation: advance.requested,
          montantAvance: advance.amount,
          montantDispo: advance.available,
          montantRestant: round(advance.available - amount),
          montantImputAv: amount,
          montantImputLoc: euros,
          cours: rateOf(advance.grantedIn),
          devise: { ...currency(advance.grantedIn), libelle: advance.grantedIn },
          codeDeviseNote: 'EUR',
        };
      }),
      droitUtilisateurSurAvancesGlobales: mode,
      montantNote: total,
      montantNet: due,
      montantAvances: deducted,
      montantAPayer: toPay,
      codeDeviseNote: 'EUR',
    };
  });

  // Provisional until the note is handed in.
  app.post<{ Params: { idNote: string }; Body?: Deduction[] }>(
    '/api/expense-saisie-workflow/imputation-avances/:idNote',
    (request) => {
      deduct(world, ownNote(world, request, request.params.idNote), request.body);
      return { success: true };
    },
  );

  app.get<{ Params: { idNote: string } }>(`${path}/annuler-avances-globales-en-cours/:idNote`, (request) => {
    const note = world.notes.find(({ id }) => id === Number(request.params.idNote));
    if (note?.owner === request.session.used.id && note.state === NoteState.entry) note.advances = [];
    return { success: true };
  });
};

/** Gives back what a note that is handed in no longer needs of its advances. */
export function releaseAdvances(world: World, note: Note) {
  settleAdvances(world, note, 1);
  deduct(
    world,
    note,
    note.advances.map(({ id, amount }) => ({ id, montantImputAv: amount })),
  );
  settleAdvances(world, note, -1);
}

/** Settles the deductions of a note: `sign` -1 takes them from the advances, 1 gives them back. */
export function settleAdvances(world: World, note: Note, sign: 1 | -1) {
  for (const { id, amount } of note.advances) {
    const advance = world.advances.find((each) => each.id === id);
    if (advance) advance.available = round(advance.available + sign * amount);
  }
}
