/*
 * Joins the profile routes and the vehicle routes into one default-exported list.
 */
import type { Routes } from '@angular/router';
import { profil as profile } from '@app/profile/profile.routes';
import { profil as vehicles } from '@app/vehicles/vehicles.routes';

export default [...profile, ...vehicles] satisfies Routes;
