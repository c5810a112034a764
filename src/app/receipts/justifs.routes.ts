/*
 * Shows the receipts page at the empty path, loading its code on demand.
 */
import type { Routes } from '@angular/router';

export default [
  { path: '', loadComponent: async () => (await import('./justifs/justifs.page')).JustifsPage },
] satisfies Routes;
