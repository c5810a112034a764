import { found, type Area } from '../http.ts';
import { amountsOf, expenseLine } from '../expense-reports/note-records.ts';
import { ownNote } from '../expense-reports/notes.ts';
import { currency, round } from '../world/currencies.ts';
import { lacksReceipt } from '../world/expenses.ts';
import { NoteState } from '../world/notes.ts';
import type { Person } from '../world/people.ts';

const PERSON = 1;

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
      .filter(lacksReceipt)
      .map((expense) => expenseLine(world, expense)),
  );

  // Advances taken off what the note pays back

  const openAdvances = (person: Person) =>
    world.advances.filter((advance) => advance.owner === person.id && advance.available > 0);

  app.get<NoteParams>('/api/expense-saisie-note-avance/:idNote', (request) => {
    const note = ownNote(world, request, request.params.idNote);
    const { total, due } = amountsOf(world, note);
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
      montantNet: due,
      montantAvances: 0,
      montantAPayer: due,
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
