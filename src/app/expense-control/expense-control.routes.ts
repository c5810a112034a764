import type { Routes } from '@angular/router';
import { notYet } from '@app/ui-kit/widgets/not-yet.routes';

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
  ...notYet('note/:idNote', 'historique/note/:idNote'),
  {
    path: 'doublons-justificatif',
    loadComponent: async () => (await import('./duplicates/doublons-justificatif.page')).DoublonsJustificatifPage,
  },
  {
    path: 'doublons-frais',
    loadComponent: async () => (await import('./duplicates/doublons-frais.page')).DoublonsFraisPage,
  },
];
