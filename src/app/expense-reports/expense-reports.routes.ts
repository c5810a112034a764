/*
 * Maps the paths of the note pages to components that are imported when a path is first opened,
 * which keeps them out of the initial bundle. Other code writes these paths as plain strings,
 * among them backPath, NoteMenuService and AddExpenseService, so a change here has to be made
 * there too.
 */
import type { Routes } from '@angular/router';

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
  {
    path: 'note/:idNote/frais/:idFrais/:origin',
    loadComponent: async () => (await import('./expense-detail/details-frais.page')).DetailsFraisPage,
  },
  {
    path: 'frais-carte/:idNote',
    loadComponent: async () => (await import('./card-expenses/frais-carte.page')).FraisCartePage,
  },
  {
    path: 'frais-refuses/:idNote',
    loadComponent: async () => (await import('./rejected-expenses/frais-refuses.page')).FraisRefusesPage,
  },
];

/**
 * Shared by two paths: the menu of a note opens the calendar without an expense, while backPath
 * adds the expense that was left.
 */
const calendar = async () => (await import('./calendar/details-note-calendar.page')).DetailsNoteCalendarPage;

/** Below /expense-common. */
export const expenseCommon: Routes = [
  { path: 'note/calendaire/:idNote/:origin', loadComponent: calendar },
  { path: 'note/calendaire/:idNote/:origin/:idFrais', loadComponent: calendar },
];
