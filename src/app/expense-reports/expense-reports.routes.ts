import type { Routes } from '@angular/router';
import { notYet } from '@app/ui-kit/widgets/not-yet.routes';

const notesList = async () => (await import('./notes-list/liste-notes.page')).ListeNotesPage;

/** Below /expense-saisie. */
export const expenseSaisie: Routes = [
  { path: 'liste-notes', loadComponent: notesList },
  { path: 'liste-notes/:type', loadComponent: notesList },
  {
    path: 'note/:idNote',
    loadComponent: async () => (await import('./note/details-note.page')).DetailsNotePage,
  },
  {
    path: 'note-readonly/:idNote',
    loadComponent: async () => (await import('./note-readonly/details-note-readonly.page')).DetailsNoteReadonlyPage,
  },
  ...notYet('note/:idNote/frais/:idFrais/:origin', 'frais-carte/:idNote', 'frais-refuses/:idNote'),
];

/** Below /expense-common. */
export const expenseCommon: Routes = notYet(
  'note/calendaire/:idNote/:origin',
  'note/calendaire/:idNote/:origin/:idFrais',
);
