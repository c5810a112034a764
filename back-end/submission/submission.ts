import { found, type Area } from '../http.ts';
import { expenseLine, totalOf } from '../expense-reports/note-records.ts';
import { ownNote } from '../expense-reports/notes.ts';
import { currency, round } from '../world/currencies.ts';
import { inEuros } from '../world/expenses.ts';
import { MEALS, mealLimit, overrunOf } from '../world/limits.ts';
import { noteNumber, NoteState } from '../world/notes.ts';
import type { Person } from '../world/people.ts';

const AMOUNT = 2;
const MONTHLY = 3;
const PERSON = 1;

/** Above this amount an expense without its receipt holds up the whole note. */
const RECEIPT_NEEDED_ABOVE = 200;

interface NoteParams {
  Params: { idNote: string };
}

interface ImputedAdvance {
  id: number;
  montantImputAv: number;
}

/** Handing a note in: what is checked before, and who decides. */
export const submission: Area = (app, world) => {
  const base = '/api/expense-saisie-workflow';

  app.get(`${base}/checkNoteCompteursKm/:idNote`, () => ({ success: true, result: true, message: '' }));
  app.get(`${base}/check-vehicules-perso/:idNote`, () => ({ success: true, customMessage: null }));
  app.get(`${base}/checkNoteBeforeControl/:idNote`, () => ({ success: true, refBanqueNOK: 0 }));

  app.get<NoteParams>(`${base}/fraisJustifs/:idNote`, (request) =>
    world
      .expensesOf(ownNote(world, request, request.params.idNote))
      .filter(
        (expense) =>
          !expense.receipts.length &&
          !expense.perDiem &&
          expense.nature?.kind !== 'mileage' &&
          inEuros(expense) > RECEIPT_NEEDED_ABOVE,
      )
      .map((expense) => expenseLine(world, expense)),
  );

  // Limits that add up over a month

  const monthEnd = (month: string) => {
    const end = new Date(`${month}-01T00:00:00Z`);
    end.setUTCMonth(end.getUTCMonth() + 1, 0);
    return `${end.toISOString().slice(0, 10)}T00:00:00`;
  };

  app.get<NoteParams>('/api/expense-limites/note/:idNote', (request) => {
    const overruns = world
      .expensesOf(ownNote(world, request, request.params.idNote))
      .map((expense) => mealLimit(world, expense))
      .filter(({ level }) => level > 0);
    return [...new Map(overruns.map((overrun) => [overrun.id, overrun])).values()].map((overrun) => ({
      idLimCVal: overrun.id,
      label: MEALS.label,
      valeurAxe: '',
      typePeriodLimC: MONTHLY,
      periode: overrun.month,
      typeDepasLimC: overrun.level,
      typeLimiteCumul: AMOUNT,
      nbLimite: 0,
      montant: overrunOf(overrun),
      codeDevise: 'EUR',
    }));
  });

  app.get<{ Params: { id: string } }>('/api/expense-limites/:id', ({ params, session }) => {
    const readable = (owner: number) =>
      owner === session.used.id || world.notesToControl(session.used).some((note) => note.owner === owner);
    const overrun = found(
      world.expenses
        .filter((expense) => readable(expense.owner))
        .map((expense) => mealLimit(world, expense))
        .find(({ id, level }) => id === Number(params.id) && level > 0),
      'Limit',
    );
    return {
      typeDepassement: overrun.level,
      limite: MEALS.label,
      typeLimite: AMOUNT,
      nombreDepassement: 0,
      montantDepassement: overrunOf(overrun),
      codeDeviseSoc: 'EUR',
      listeNatures: [overrun.counted[0]?.nature],
      valeurAxe: '',
      typePeriode: MONTHLY,
      debutPeriode: `${overrun.month}-01T00:00:00`,
      finPeriode: monthEnd(overrun.month),
      montantAvertissant: MEALS.warning,
      montantBloquant: MEALS.blocking,
      montantCumule: overrun.total,
      nombreAvertissant: 0,
      nombreBloquant: 0,
      nombreCumule: overrun.counted.length,
      listeFraisOuFactures: overrun.counted.map((expense) => {
        const note = world.notes.find(({ id }) => id === expense.noteId);
        return {
          isFrais: true,
          numeroNote: note ? noteNumber(note) : '',
          numeroFacture: '',
          montant: inEuros(expense),
          nombre: 1,
          date: `${expense.date}T00:00:00`,
          nature: expense.nature,
          etatNote: note?.state ?? 0,
        };
      }),
    };
  });

  // Advances taken off what the note pays back

  const openAdvances = (person: Person) =>
    world.advances.filter((advance) => advance.owner === person.id && advance.available > 0);

  app.get<NoteParams>('/api/expense-saisie-note-avance/:idNote', (request) => {
    const note = ownNote(world, request, request.params.idNote);
    const total = totalOf(world, note);
    const avances = world.advanceMode > 1 ? openAdvances(request.session.used) : [];
    return {
      avances: avances.map((advance) => ({
        id: advance.id,
        numero: advance.number,
        libelle: advance.purpose,
        dateCreation: advance.requested,
        montantAvance: advance.amount,
        montantDispo: advance.available,
        montantRestant: advance.available,
        montantImputAv: 0,
        montantImputLoc: 0,
        cours: 1,
        devise: currency('EUR'),
        codeDeviseNote: 'EUR',
      })),
      droitUtilisateurSurAvancesGlobales: world.advanceMode,
      montantNote: total,
      montantNet: total,
      montantAvances: 0,
      montantAPayer: total,
      codeDeviseNote: 'EUR',
    };
  });

  app.post<NoteParams & { Body?: ImputedAdvance[] }>(`${base}/imputation-avances/:idNote`, (request) => {
    const note = ownNote(world, request, request.params.idNote);
    note.advances = (request.body ?? [])
      .filter(({ montantImputAv }) => montantImputAv > 0)
      .map(({ id, montantImputAv }) => ({ id, amount: round(montantImputAv) }));
    return { success: true };
  });

  app.get<NoteParams>('/api/expense-saisie-note-avance/annuler-avances-globales-en-cours/:idNote', (request) => {
    const note = ownNote(world, request, request.params.idNote);
    if (note.state === NoteState.entry) note.advances = [];
    return { success: true };
  });

  // The approval circuit: one step

  const candidate = (person: Person) => ({
    id: person.id,
    idEntite: person.id,
    libelle: `${person.prenom} ${person.nom}`,
    typeSignataire: PERSON,
    principal: true,
  });

  app.get<NoteParams>(`${base}/etapes/:idNote`, () => ({
    etapes: [
      {
        numero: 1,
        signataire: candidate(world.approver),
        signataires: [],
        isModifiable: true,
        supDblSign: false,
        eMailActive: true,
      },
    ],
    avances: [],
  }));

  app.get(`${base}/signataires/:idNote/:numero`, () => [candidate(world.approver)]);

  app.post<{ Body?: { idNote?: number; model?: { etapes?: { signataire?: { id?: number } }[] } } }>(
    `${base}/save`,
    (request) => {
      const note = ownNote(world, request, request.body?.idNote);
      const signed = request.body?.model?.etapes?.every((step) => step.signataire?.id === world.approver.id);
      if (note.state !== NoteState.entry || !signed || !world.expensesOf(note).length) {
        return { success: false, errorCode: 'errRemiseCtrl' };
      }
      for (const { id, amount } of note.advances) {
        const advance = world.advances.find((each) => each.id === id);
        if (advance) advance.available = round(advance.available - amount);
      }
      Object.assign(note, { state: NoteState.control, submitted: new Date().toISOString(), decided: undefined });
      return { success: true };
    },
  );

  app.get<NoteParams>('/api/expense/note/:idNote/workflow/etapes', ({ params, session }) => {
    const note = found(
      world.notes.find(({ id, owner }) => {
        return id === Number(params.idNote) && (owner === session.used.id || session.account.rights.approver);
      }),
      'Note',
    );
    const owner = { ...world.person(note.owner) };
    const { approver } = world;
    const states: Record<number, number> = { [NoteState.control]: 1, [NoteState.approved]: 2, [NoteState.refused]: 4 };
    return [
      {
        numEtape: 0,
        etat: 2,
        libEntite: '',
        signataire: { libelle: `${owner.prenom} ${owner.nom}`, typeSignataire: PERSON },
        signataireLog: owner,
        signataireAction: owner,
        dateAction: note.submitted,
      },
      {
        numEtape: 1,
        etat: states[note.state] ?? 0,
        libEntite: 'Manager',
        signataire: candidate(approver),
        signataireLog: note.decided && approver,
        signataireAction: note.decided && approver,
        dateAction: note.decided,
      },
    ];
  });
};
