/*
 * Maps the address of a per diem to its entry page, which is loaded on demand.
 */
import type { Routes } from '@angular/router';

/** Below /expense-saisie. */
export const expenseSaisie: Routes = [
  {
    path: 'saisie-perdiem/:idNote/:idPerdiem/:idFrais',
    loadComponent: async () => (await import('./saisie-perdiem/saisie-perdiem.page')).SaisiePerdiemPage,
  },
];
