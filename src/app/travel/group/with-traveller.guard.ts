import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import type { VoyageurGroupe } from '@app/domain/travel/voyage-en-groupe.service';

/** What the list of travellers hands to the page with the bookings of one. */
export interface HandedTraveller {
  data?: VoyageurGroupe;
}

export const travellersAddress = (idVoyage: string): string => `/travel-common/liste-voyageurs-voyage/${idVoyage}/0`;

/** Who comes without a traveller, by a link, is led to the list. */
export const withTraveller: CanActivateFn = (route) => {
  const router = inject(Router);
  const state = router.currentNavigation()?.extras.state as HandedTraveller | undefined;
  return !!state?.data || router.parseUrl(travellersAddress(route.params['idVoyage'] as string));
};
