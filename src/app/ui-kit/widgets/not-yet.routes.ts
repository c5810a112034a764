import type { Route } from '@angular/router';

/** Pages that are still to come: their addresses lead to one that says so. */
export const notYet = (...paths: string[]): Route[] =>
  paths.map((path) => ({
    path,
    loadComponent: async () => (await import('./not-yet.page')).NotYetPage,
  }));
