import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { Observable, firstValueFrom } from 'rxjs';
import { ContextService } from '@app/core/context/context.service';
import { ApiService } from '@app/core/http/api.service';
import type { ApiResult, PagedResult } from '@app/core/http/envelopes';
import { url } from '@app/core/http/url';
import { whole } from '@app/core/http/whole';
import { Refusal } from '@app/core/http/refusal';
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

/** Whom the user may work for, and the switch to one of them. */
@Injectable({ providedIn: 'root' })
export class TravaillerPourService {
  private readonly actions = inject(ActionService);
  private readonly api = inject(ApiService);
  private readonly auth = inject(AuthService);
  private readonly context = inject(ContextService);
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
    const isSwitched = await this.actions.run(async () => {
      const { success, data } = await firstValueFrom(this.switchTo(id));
      if (!success) throw new Refusal(data ?? '');
      await this.reloadUser();
      return true;
    });
    if (isSwitched) await this.nav.navigateRoot('/home');
    return !!isSwitched;
  }

  /**
   * The back-end works for the new person already. When his record cannot be had the screen would go on showing the
   * former one, and expenses would reach the wrong person: the switch is then taken back.
   */
  private async reloadUser(): Promise<void> {
    try {
      await this.context.setUser(await firstValueFrom(this.auth.getCurrentUser()));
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
    // Nothing tells any more for whom the back-end works: a fresh start asks it.
    if (!success) window.location.reload();
  }
}
