/*
 * Answers the calls of the home page. The counters are worked out from the world on each request,
 * for the person in session.used, while the rights come from the session's account. The assistance
 * and announcement replies are constant.
 */
import type { Area } from '../http.ts';
import { NoteState } from '../world/notes.ts';

/** The counters of the home page, the assistance contact and the announcements. */
export const home: Area = (app, world) => {
  app.get('/api/expense/home', ({ session: { used, account } }) => {
    // Only the person's own notes still in entry; the list gives both notesActives and
    // uneNoteActive.
    const entry = world.notes.filter((note) => note.owner === used.id && note.state === NoteState.entry);
    const { approver } = account.rights;
    // uneNoteActive holds an id, not a count: with note 12 as the only one it is 12, with none or
    // several it is 0.
    return {
      nom: used.nom,
      prenom: used.prenom,
      notesAController: world.notesToControl(used).length,
      missionsAController: world.tripsToApprove(used).length,
      nbAvances: world.advancesToControl(used).length,
      nbJustificatifs: world.receipts.waitingOf(used.id).length,
      nbFraisCarte: world.linesOf(used).length,
      nbCartes: world.cards.filter((card) => card.owner === used.id).length,
      notesActives: entry.length,
      uneNoteActive: entry.length === 1 ? entry[0]?.id : 0,
      droits: { expVisa: approver, traVisa: approver, expSaisie: true, traSaisie: true },
    };
  });

  app.get('/api/sos/detail', () => ({
    isActive: true,
    message: 'Help on your trip, day and night.\nPlease have your trip number at hand.',
    telephone: '+33 1 55 00 12 34',
    mail: 'assistance@lumen.example',
  }));

  app.get('/api/pushinfo/aafficher', () => ({ token: '', infos: [] }));

  app.post('/api/pushinfo/majinfos/', () => ({ success: true }));
};
