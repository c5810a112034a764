/*
 * Runs menuEntries over a table of situations and compares the actions that it offers. A row names
 * only what differs from a plain note in entry; the rest comes from the defaults in the test body.
 * No Angular set-up is needed, as the function works on its argument alone.
 */
import type { ValeursMenuNote } from './notes.modals';
import { OriginMenu } from './notes.records';
import { menuEntries } from './menu-entries';

const { DetailNote, DetailNoteControle, DetailNoteReadOnly } = OriginMenu;

describe('menu of a note', () => {
  // The calendar is offered in each row unless showCalendaire is false or an owner's note is
  // handled for somebody else. An approver keeps it although delegue is true, which the first
  // approver row pins down.
  it.each<{ when: string; values: Partial<ValeursMenuNote>; offers: string[] }>([
    { when: 'a note in entry', values: {}, offers: ['delete', 'edit', 'calendaire'] },
    { when: 'a note without expenses', values: { showCalendaire: false }, offers: ['delete', 'edit'] },
    { when: 'a note of somebody else', values: { delegue: true }, offers: ['delete', 'edit'] },
    {
      when: 'a distance that asks for the odometer',
      values: { typeDisplayCompteurVehicule: 1, hasFraisKm: true },
      offers: ['delete', 'compteurs', 'edit', 'calendaire'],
    },
    {
      when: 'a note type with odometers but no distance',
      values: { typeDisplayCompteurVehicule: 1 },
      offers: ['delete', 'edit', 'calendaire'],
    },
    {
      when: 'a flagged vehicle',
      values: { typeCompteur: 3, hasDefaultVehicleFlagged: true, showCalendaire: false },
      offers: ['delete', 'compteurs', 'edit'],
    },
    { when: 'a submitted note', values: { origin: DetailNoteReadOnly }, offers: ['calendaire'] },
    {
      when: 'an approver',
      values: { origin: DetailNoteControle, delegue: true },
      offers: ['edit', 'fullscreen', 'calendaire'],
    },
    {
      when: 'an approver who must not see the extra file',
      values: { origin: DetailNoteControle, isDossierSupp: true },
      offers: ['fullscreen', 'calendaire'],
    },
    {
      when: 'an approver who may see it',
      values: { origin: DetailNoteControle, isDossierSupp: true, affichageDossierSuppletifControleur: true },
      offers: ['edit', 'fullscreen', 'calendaire'],
    },
  ])('offers for $when: $offers', ({ values, offers }) => {
    // The row is spread after these defaults and so wins: { delegue: true } changes that one value
    // and keeps DetailNote as the origin.
    const note = { origin: DetailNote, idNote: 1, delegue: false, showCalendaire: true };
    // Compares the order as well, so moving an entry in the menu breaks these rows.
    expect(menuEntries({ ...note, ...values }).map(({ action }) => action)).toEqual(offers);
  });
});
