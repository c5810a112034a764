/*
 * Maps the paths of expense control to standalone pages, each brought in by a dynamic import when
 * its route is opened.
 */
import type { Routes } from '@angular/router';

/** Below /expense-controle. */
export const expenseControle: Routes = [
  {
    path: 'liste-notes',
    loadComponent: async () => (await import('./notes-list/liste-notes-a-controler.page')).ListeNotesAControlerPage,
  },
  {
    path: 'liste-historique-notes',
    loadComponent: async () => (await import('./history/liste-historique-notes.page')).ListeHistoriqueNotesPage,
  },
  {
    path: 'note/:idNote',
    // The page reads this segment through its idNote input, which turns the text into a number.
    loadComponent: async () => (await import('./note/detail-note-controle.page')).DetailNoteControlePage,
  },
  {
    path: 'historique/note/:idNote',
    loadComponent: async () => (await import('./note/detail-note-historique.page')).DetailNoteHistoriquePage,
  },
  {
    path: 'doublons-justificatif',
    // Takes no parameter: the page finds its expense in DoublonsJustificatifService, and navigates
    // back when nothing is held there.
    loadComponent: async () => (await import('./duplicates/doublons-justificatif.page')).DoublonsJustificatifPage,
  },
  {
    path: 'doublons-frais',
    loadComponent: async () => (await import('./duplicates/doublons-frais.page')).DoublonsFraisPage,
  },
];
