/*
 * Leads the empty path to a page that is loaded on demand.
 */
import type { Routes } from '@angular/router';

export default [
  { path: '', loadComponent: async () => (await import('@app/ui-kit/widgets/not-yet.page')).NotYetPage },
] satisfies Routes;
