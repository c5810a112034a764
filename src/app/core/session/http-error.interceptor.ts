import { HttpErrorResponse, HttpEvent, HttpHandler, HttpInterceptor, HttpRequest } from '@angular/common/http';
import { Injectable, Injector, inject } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { Observable, firstValueFrom, tap } from 'rxjs';
import { PushInfoService } from '@app/core/announcements/push-info.service';
import { TO_BACK_END } from '@app/core/http/api.service';
import { hasOwnPage, isHeldPage } from '@app/core/overlays/page-change.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { StorageService } from '@app/core/storage/storage.service';
import { AuthService } from './auth.service';
import { LockService } from './lock.service';

/** The calls with which a session is recovered: their own failures must not start another recovery. */
const RECOVERY_CALLS: Readonly<Record<number, RegExp>> = {
  417: /\/api\/auth\/(restore|isUserAuth|logout)$/,
  422: /\/api\/auth\/(isUserAuth|logout)$/,
};

/** Whoever opens a session or a login page goes no further without an answer. */
const NEEDED_CALLS = /\/api\/(auth|authconnected|pwd|users\/me)\b/;

/**
 * Watches the back-end's answers for the three that concern the session: 417 it is lost, 422 the account is used on
 * another device, 503 maintenance. The caller gets his error all the same.
 */
@Injectable()
export class HttpErrorInterceptor implements HttpInterceptor {
  private readonly injector = inject(Injector);
  /** Statuses whose recovery is under way. */
  private readonly recovering = new Set<number>();
  private recoveries = 0;

  intercept(request: HttpRequest<unknown>, next: HttpHandler): Observable<HttpEvent<unknown>> {
    const answer = next.handle(request);
    if (!request.context.get(TO_BACK_END)) return answer;
    const recoveries = this.recoveries;
    return answer.pipe(
      tap({
        error: (error: unknown) => {
          if (error instanceof HttpErrorResponse) this.watch(error, request.url, recoveries < this.recoveries);
        },
      }),
    );
  }

  /** The account is used elsewhere: the user may take it back as long as this device's session still stands. */
  async handle422Error(_error: HttpErrorResponse): Promise<void> {
    const auth = this.injector.get(AuthService);
    const nav = this.injector.get(NavController);
    const answer = await auth.isUserAuth();
    if (answer.success && answer.auth) {
      await nav.navigateRoot('/login/login-reconnexion');
      return;
    }
    // The session is lost already, so the log-out may fail too: the phone must forget it in any case.
    await firstValueFrom(auth.logout()).catch(() => auth.cleanupSession());
    await nav.navigateRoot('/login/login-accueil');
    this.injector
      .get(ToastService)
      .error("Vous avez été déconnecté suite à l'utilisation de votre compte sur un autre appareil.");
  }

  /** A screen's calls tend to fail together: the recovery begun for one of them serves the others too. */
  private watch(error: HttpErrorResponse, address: string, isServed: boolean): void {
    console.warn(`HTTP ${error.status}`);
    if (error.status === 503) {
      const isStuck = NEEDED_CALLS.test(address) && !hasOwnPage(this.injector.get(Router));
      if (isStuck || address.endsWith('/api/auth/ping'))
        void this.injector.get(NavController).navigateRoot('/maintenance');
      // A gateway may say so of a single call: the page is left only if this one fails in the same way.
      else void this.injector.get(AuthService).checkMaintenance().catch(console.warn);
      return;
    }
    if (isServed || RECOVERY_CALLS[error.status]?.test(address)) return;
    if (error.status === 417) this.once(417, () => this.restore());
    if (error.status === 422) this.once(422, () => this.handle422Error(error));
  }

  private once(status: number, recovery: () => Promise<void>): void {
    if (this.recovering.has(status)) return;
    this.recovering.add(status);
    this.recoveries++;
    this.injector.get(AuthService).recovery = recovery()
      .catch((error: unknown) => console.error('session not recovered', error))
      .finally(() => this.recovering.delete(status));
  }

  private async restore(): Promise<void> {
    const auth = this.injector.get(AuthService);
    const nav = this.injector.get(NavController);
    const storage = this.injector.get(StorageService);

    const code = await storage.get('codeSoc');
    if (code) await auth.selectUrl(code);
    if (!(await storage.get('token'))) {
      // The call may be of somebody who has signed out: the next one is on his way in by now.
      if (!isHeldPage(this.injector.get(Router).url)) await nav.navigateRoot('/login/login-accueil');
      return;
    }
    const { success, status, isOther } = await firstValueFrom(auth.restoreSession());
    if (success) {
      if (!(await auth.checkVersion())) return;
      // A launch that has to open the lock first may be waiting for this recovery.
      void this.injector
        .get(LockService)
        .opened()
        .then(() => auth.leaveLostRecord(isOther));
      void this.injector.get(PushInfoService).checkPushInfo();
    } else if (status !== 503 && status !== 422) {
      await auth.goOnWithoutSession(status);
    }
  }
}
