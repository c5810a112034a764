/*
 * Answers with the limits of one note, or with a single overrun and the expenses that make it up.
 * The overrun is not looked up in a store: it is worked out from the expenses the user may read,
 * then picked by id, so one outside that set is not found.
 */
import { found, type Area } from '../http.ts';
import { limitsOfNote } from '../expense-reports/note-records.ts';
import { ownNote } from '../expense-reports/notes.ts';
import { inEuros } from '../world/expenses.ts';
import { LimitKind, overrunsOfAll, valueOf } from '../world/limits.ts';
import { NATURES } from '../world/natures.ts';
import { noteNumber } from '../world/notes.ts';

/** The limits that add up over a day, a week, a month or a year. */
export const limits: Area = (app, world) => {
  app.get<{ Params: { idNote: string } }>('/api/expense-limites/note/:idNote', (request) =>
    limitsOfNote(world, ownNote(world, request, request.params.idNote)),
  );

  app.get<{ Params: { id: string } }>('/api/expense-limites/:id', ({ params, session }) => {
    // Owners are collected, not notes: one note to control opens all expenses of its owner,
    // because a limit adds up across notes.
    const controlled = new Set(world.notesToControl(session.used).map(({ owner }) => owner));
    const readable = world.expenses.filter(({ owner }) => owner === session.used.id || controlled.has(owner));
    const overrun = found(
      overrunsOfAll(world, readable).find(({ id }) => id === Number(params.id)),
      'Limit',
    );
    const { limit, counted } = overrun;
    const isAmount = limit.kind === LimitKind.amount;
    // Each figure goes into the amount field or the count field, and the other gets 0: an excess
    // of 20 on an amount limit gives montantDepassement 20 and nombreDepassement 0.
    const ofKind = (wanted: boolean, value: number) => (wanted ? value : 0);
    return {
      typeDepassement: overrun.level,
      limite: limit.label,
      typeLimite: limit.kind,
      nombreDepassement: ofKind(!isAmount, overrun.excess),
      montantDepassement: ofKind(isAmount, overrun.excess),
      codeDeviseSoc: 'EUR',
      listeNatures: NATURES.filter(({ code }) => limit.natures.includes(code)),
      valeurAxe: overrun.axis?.libelle ?? '',
      typePeriode: limit.period,
      debutPeriode: `${overrun.start}T00:00:00`,
      finPeriode: `${overrun.end}T00:00:00`,
      montantAvertissant: ofKind(isAmount, limit.warning),
      montantBloquant: ofKind(isAmount, limit.blocking),
      montantCumule: ofKind(isAmount, overrun.total),
      nombreAvertissant: ofKind(!isAmount, limit.warning),
      nombreBloquant: ofKind(!isAmount, limit.blocking),
      nombreCumule: ofKind(!isAmount, overrun.total),
      listeFraisOuFactures: counted.map((expense) => {
        // An expense that matches no note still gets its line, with an empty number and state 0.
        const note = world.notes.find(({ id }) => id === expense.noteId);
        return {
          isFrais: true,
          numeroNote: note ? noteNumber(note) : '',
          numeroFacture: '',
          montant: inEuros(expense),
          nombre: isAmount ? 1 : valueOf(limit, expense),
          date: `${expense.date}T00:00:00`,
          nature: expense.nature,
          etatNote: note?.state ?? 0,
        };
      }),
    };
  });
};
