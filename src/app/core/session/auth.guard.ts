import { inject } from '@angular/core';
import { CanActivateFn, Router } from '@angular/router';
import { ContextService } from '@app/core/context/context.service';
import { isHeldPage } from '@app/core/overlays/page-change.service';
import { StorageService } from '@app/core/storage/storage.service';
import { LockService } from './lock.service';

const WELCOME = '/login/login-accueil';

/** Admits whoever is known and has a stored session; whether it still holds shows at the first call. */
export const AuthGuard: CanActivateFn = async () => {
  const context = inject(ContextService);
  const storage = inject(StorageService);
  const router = inject(Router);
  return (await storage.get('token')) && context.getUser() ? true : router.parseUrl(WELCOME);
};

/**
 * No address leads past the lock: whoever stands before it stays where he is. What he set going before he left may still
 * open the page on which it ends: the lock covers that like the one before, unless this was a page that holds him.
 */
export const LockGuard: CanActivateFn = () => {
  const router = inject(Router);
  if (!inject(LockService).isClosed()) return true;
  if (!router.navigated) return router.parseUrl(WELCOME);
  return router.currentNavigation()?.trigger === 'imperative' && !isHeldPage(router.url);
};
