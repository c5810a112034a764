import { inject } from '@angular/core';
import { CanActivateFn, Router } from '@angular/router';
import { StorageService } from '@app/core/storage/storage.service';

/** Admits whoever has a stored session; whether it still holds shows at the first call. */
export const AuthGuard: CanActivateFn = async () => {
  const storage = inject(StorageService);
  const router = inject(Router);
  return (await storage.get('token')) ? true : router.parseUrl('/login/login-accueil');
};
