import { Injectable, inject } from '@angular/core';
import { CanActivateFn, Router } from '@angular/router';
import { StorageService } from '@app/core/storage/storage.service';

const BEGUN = 'sign-in-begun';
/** Nobody takes longer to sign in; a link that comes later is from somebody else. */
const LIMIT = 3_600_000;

/** The sign-in on a company's own page outside the application, which ends with a link that leads back here. */
@Injectable({ providedIn: 'root' })
export class BegunSignIn {
  private readonly storage = inject(StorageService);

  begin(): Promise<void> {
    return this.storage.set(BEGUN, String(Date.now()));
  }

  /** Whether one was begun on this phone; each ends once. */
  async end(): Promise<boolean> {
    const begun = Number(await this.storage.get(BEGUN));
    await this.storage.remove(BEGUN);
    return Date.now() - begun < LIMIT;
  }
}

/** Anybody can send a link that signs somebody in: whoever is signed in already stays it, unless he asked for another. */
export const SignInLinkGuard: CanActivateFn = async () => {
  const [begun, router, storage] = [inject(BegunSignIn), inject(Router), inject(StorageService)];
  if ((await begun.end()) || !(await storage.get('token'))) return true;
  return router.navigated ? false : router.parseUrl('/home');
};
