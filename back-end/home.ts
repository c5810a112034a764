/*
 * Answers the calls of the home page. Trips to approve, free receipts and rights are worked out
 * per person; the other counters are fixed at 0, and the assistance and announcement replies are
 * constant.
 */
import type { Area } from './http.ts';

/** The counters of the home page, the assistance contact and the announcements. */
export const home: Area = (app, world) => {
  // Receipts count only while they have no noteId. Both approval rights follow the account's
  // approver flag, whereas both entry rights are granted to everybody.
  app.get('/api/expense/home', ({ session: { used, account } }) => ({
    nom: used.nom,
    prenom: used.prenom,
    notesAController: 0,
    missionsAController: world.tripsToApprove(used).length,
    nbAvances: 0,
    nbJustificatifs: world.receipts.of(used.id).filter((receipt) => !receipt.noteId).length,
    nbFraisCarte: 0,
    nbCartes: 0,
    notesActives: 0,
    uneNoteActive: 0,
    droits: { expVisa: account.rights.approver, traVisa: account.rights.approver, expSaisie: true, traSaisie: true },
  }));

  app.get('/api/expense/fraisrefuse/count', () => 0);

  app.get('/api/sos/detail', () => ({
    isActive: true,
    message: 'Help on your trip, day and night.\nPlease have your trip number at hand.',
    telephone: '+33 1 55 00 12 34',
    mail: 'assistance@lumen.example',
  }));

  app.get('/api/pushinfo/aafficher', () => ({ token: '', infos: [] }));

  app.post('/api/pushinfo/majinfos/', () => ({ success: true }));
};
