import type { HttpErrorResponse } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { Observable, firstValueFrom, retry, throwError, timer } from 'rxjs';
import { ContextService } from '@app/core/context/context.service';
import { HandoverService } from '@app/core/context/handover.service';
import { ApiService } from '@app/core/http/api.service';
import type { ApiResult, PagedResult } from '@app/core/http/envelopes';
import { url } from '@app/core/http/url';
import { whole } from '@app/core/http/whole';
import { Refusal, isRefused } from '@app/core/http/refusal';
import { ActionService } from '@app/core/overlays/action.service';
import { AuthService } from '@app/core/session/auth.service';

export interface CollaborateurTravaillerPour {
  id: number;
  nom: string;
  prenom: string;
  libelleSociete: string;
  isConnected?: boolean;
  /** The user's own account in a former company. */
  fromMutation?: boolean;
}

const OWN_ACCOUNT = 0;
const PAGE = 12;
const ALL = 100_000;

/** A tunnel may be long: so often it is asked for whom the back-end works, so many milliseconds apart. */
const TRIES = 20;
const PAUSE = 3000;

/** Whom the user may work for, and the switch to one of them. */
@Injectable({ providedIn: 'root' })
export class TravaillerPourService {
  private readonly actions = inject(ActionService);
  private readonly api = inject(ApiService);
  private readonly auth = inject(AuthService);
  private readonly context = inject(ContextService);
  private readonly handover = inject(HandoverService);
  private readonly nav = inject(NavController);

  filterChSaisie(term: string, numPage: number): Observable<PagedResult<CollaborateurTravaillerPour>> {
    return this.api
      .post('app/travailler-pour-filter/', { term, numPage, nombreLignes: PAGE })
      .pipe(whole({ data: [] }));
  }

  filterChSaisieMutation(term: string): Observable<PagedResult<CollaborateurTravaillerPour>> {
    return this.api
      .post('app/travailler-pour-filter/mutation', { term, numPage: 1, nombreLignes: ALL })
      .pipe(whole({ data: [] }));
  }

  switchTo(id: number): Observable<ApiResult<string>> {
    return this.api.get(url`app/switchto/${id}`);
  }

  /** Works for this person from now on, 0 being the user himself, and opens the home page. False when that failed. */
  async switchToTravaillerpour(id: number): Promise<boolean> {
    const isSwitched = await this.actions.run(() => this.handover.handOver(() => this.workFor(id)));
    if (isSwitched) await this.nav.navigateRoot('/home');
    return !!isSwitched;
  }

  private async workFor(id: number): Promise<true> {
    try {
      const { success, data } = await firstValueFrom(this.switchTo(id));
      if (!success) throw new Refusal(data ?? '');
    } catch (error) {
      // Without an answer, the back-end may work for the new person all the same.
      if (isRefused(error) || !(await this.showUser())) throw error;
      return true;
    }
    await this.showUser();
    return true;
  }

  /**
   * Asks for whom the back-end works now, and shows that: expenses would reach the wrong person otherwise. True when it
   * is somebody else than before. When his record cannot be had, the switch is taken back.
   */
  private async showUser(): Promise<boolean> {
    const former = this.context.getUser()?.userUsed?.id;
    const delay = (error: HttpErrorResponse, tries: number) =>
      error.status === 0 && tries < TRIES ? timer(PAUSE) : throwError(() => error);
    try {
      const user = await firstValueFrom(this.auth.getCurrentUser().pipe(retry({ delay })));
      await this.context.setUser(user);
      return user.userUsed?.id !== former;
    } catch (error) {
      await this.switchBack();
      throw error;
    }
  }

  private async switchBack(): Promise<void> {
    const former = this.context.userLogIsUserUsed()
      ? OWN_ACCOUNT
      : (this.context.getUser()?.userUsed?.id ?? OWN_ACCOUNT);
    const { success } = await firstValueFrom(this.switchTo(former)).catch(() => ({ success: false }));
    if (success) return;
    // Nothing tells any more for whom the back-end works: a fresh start asks it. Until then nothing can be entered.
    window.location.reload();
    await new Promise(() => undefined);
  }
}
