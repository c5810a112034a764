/*
 * Maps addresses to the vehicle pages, in one list for expenses and one for the profile. Each page
 * is imported when its route is first opened, which keeps it out of the initial bundle. Names
 * after a colon are the parameters that the pages read, so renaming one here means changing its
 * page too.
 */
import type { Routes } from '@angular/router';

/**
 * Shared by three routes. `erreur/:error` has one part more than `:idNote`, so an error is not
 * taken for the id of a note.
 */
const noteVehicles = async () =>
  (await import('./note-vehicles/note-context-compteurs-vehicules-societes.page'))
    .NoteContextCompteursVehiculesSocietesPage;

/**
 * With or without a note's id, the same page opens.
 */
const noteReadings = async () =>
  (await import('./note-readings/note-context-saisie-compteur.page')).NoteContextSaisieCompteurPage;

/**
 * The variant with `:reload` opens the same page under an address that can differ each time.
 */
const personalVehicles = async () =>
  (await import('./personal-vehicles/vehicules-personnels.page')).VehiculesPersonnelsPage;

/** Below /expense-common. */
export const expenseCommon: Routes = [
  { path: 'note-context-compteurs-vehicules-societes', loadComponent: noteVehicles },
  { path: 'note-context-compteurs-vehicules-societes/:idNote', loadComponent: noteVehicles },
  { path: 'note-context-compteurs-vehicules-societes/erreur/:error', loadComponent: noteVehicles },
  { path: 'note-context-saisie-compteur/:idVehicule', loadComponent: noteReadings },
  { path: 'note-context-saisie-compteur/:idVehicule/:idNote', loadComponent: noteReadings },
  {
    path: 'sans-context-saisie-compteur/:idVehicule',
    loadComponent: async () =>
      (await import('./company-readings/sans-context-saisie-compteur.page')).SansContextSaisieCompteurPage,
  },
  {
    path: 'sans-context-saisie-compteur-form',
    loadComponent: async () =>
      (await import('./note-readings/note-context-saisie-compteur-form.component'))
        .NoteContextSaisieCompteurFormComponent,
  },
  {
    path: 'sans-context-compteurs',
    loadComponent: async () => (await import('./company-vehicles/liste-compteurs.page')).ListeCompteursPage,
  },
];

/** Below /profil. */
export const profil: Routes = [
  { path: 'vehicules-personnels', loadComponent: personalVehicles },
  { path: 'vehicules-personnels/:reload', loadComponent: personalVehicles },
  {
    path: 'saisie-vehicule-personnel/:idVehicule/:canDeleteCG/:reload',
    // The list of vehicles sends 0 as `idVehicule` to add one.
    loadComponent: async () =>
      (await import('./personal-vehicle/saisie-vehicule-personnel.page')).SaisieVehiculePersonnelPage,
  },
  {
    path: 'saisie-vehicule-personnel/details/:idVehicule/:canDeleteCG/:reload',
    // An address with `details` has one part more than the route above can take, so the router
    // goes on to this one.
    loadComponent: async () =>
      (await import('./personal-vehicle/details-vehicule-personnel.page')).DetailsVehiculePersonnelPage,
  },
  {
    path: 'suivi-km/:idVehicule/:plaque',
    // The plate must arrive encoded, as a slash in it would add a part and miss this route.
    loadComponent: async () => (await import('./mileage/suivi-km.page')).SuiviKmPage,
  },
];
