/*
 * Maps the import paths to their pages, each loaded on demand when its route is opened; the empty
 * path opens the photo import.
 */
import type { Routes } from '@angular/router';

export default [
  { path: '', loadComponent: async () => (await import('./import/import.page')).ImportPage },
  { path: 'doc', loadComponent: async () => (await import('./import-doc/import-doc.page')).ImportDocPage },
  {
    path: 'list-voyage',
    loadComponent: async () => (await import('./import-list-voyage/import-list-voyage.page')).ImportListVoyagePage,
  },
] satisfies Routes;
