import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { WkfContext } from '@app/domain/approval/wkf-context';

/**
 * The steps show what the checks of a submission found. After a reload, from a link or on the way back to one that is
 * over there is nothing to show, and the user finds his notes instead.
 */
export const duringSubmission: CanActivateFn = () =>
  !!inject(WkfContext).note() || inject(Router).parseUrl('/expense-saisie/liste-notes');
