import { inject } from '@angular/core';
import { CanActivateFn, Router } from '@angular/router';
import { StorageService } from '@app/core/storage/storage.service';
import { LockService } from './lock.service';

const WELCOME = '/login/login-accueil';

/** Admits whoever has a stored session; whether it still holds shows at the first call. */
export const AuthGuard: CanActivateFn = async () => {
  const storage = inject(StorageService);
  const router = inject(Router);
  return (await storage.get('token')) ? true : router.parseUrl(WELCOME);
};

/** No address leads past the lock: whoever stands before it stays where he is. */
export const LockGuard: CanActivateFn = () => {
  const router = inject(Router);
  return !inject(LockService).isClosed() || (router.navigated ? false : router.parseUrl(WELCOME));
};
