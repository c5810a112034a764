import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { Observable, firstValueFrom } from 'rxjs';
import { ContextService } from '@app/core/context/context.service';
import { ApiService } from '@app/core/http/api.service';
import type { ApiResult, PagedResult } from '@app/core/http/envelopes';
import { url } from '@app/core/http/url';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { AuthService } from '@app/core/session/auth.service';
import { TranslateService } from '@app/core/texts/translate.service';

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
  private readonly api = inject(ApiService);
  private readonly auth = inject(AuthService);
  private readonly context = inject(ContextService);
  private readonly dialogs = inject(DialogService);
  private readonly nav = inject(NavController);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  filterChSaisie(term: string, numPage: number): Observable<PagedResult<CollaborateurTravaillerPour>> {
    return this.api.post('app/travailler-pour-filter/', { term, numPage, nombreLignes: PAGE });
  }

  filterChSaisieMutation(term: string): Observable<PagedResult<CollaborateurTravaillerPour>> {
    return this.api.post('app/travailler-pour-filter/mutation', { term, numPage: 1, nombreLignes: ALL });
  }

  switchTo(id: number): Observable<ApiResult<string>> {
    return this.api.get(url`app/switchto/${id}`);
  }

  /** Works for this person from now on, 0 being the user himself, and opens the home page. */
  async switchToTravaillerpour(id: number): Promise<void> {
    const switched = await this.dialogs.during(async () => {
      const { success, data } = await firstValueFrom(this.switchTo(id));
      if (!success) console.warn(data);
      return success && (await this.reloadUser());
    });
    if (switched) await this.nav.navigateRoot('/home');
  }

  /**
   * The back-end works for the new person already. When his record cannot be had the screen would go on showing the
   * former one, and expenses would reach the wrong person: the switch is then taken back.
   */
  private async reloadUser(): Promise<boolean> {
    try {
      await this.context.setUser(await firstValueFrom(this.auth.getCurrentUser()));
      return true;
    } catch (error) {
      console.error('user not reloaded', error);
      await this.switchBack();
      this.toast.error(this.translate.translate('errHappen'));
      return false;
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
