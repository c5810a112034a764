import { HttpErrorResponse } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { Observable, firstValueFrom } from 'rxjs';
import { ContextService } from '@app/core/context/context.service';
import { HandoverService } from '@app/core/context/handover.service';
import { ApiService, SOON } from '@app/core/http/api.service';
import type { ApiResult, PagedResult } from '@app/core/http/envelopes';
import { url } from '@app/core/http/url';
import { whole } from '@app/core/http/whole';
import { Refusal, isRefused } from '@app/core/http/refusal';
import { ActionService } from '@app/core/overlays/action.service';
import { DialogService } from '@app/core/overlays/dialog.service';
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

const PAGE = 12;
const ALL = 100_000;

/** In milliseconds, from a switch without an answer to the question for whom the back-end works. */
const PAUSE = 2000;

/** Whom the user may work for, and the switch to one of them. */
@Injectable({ providedIn: 'root' })
export class TravaillerPourService {
  private readonly actions = inject(ActionService);
  private readonly api = inject(ApiService);
  private readonly auth = inject(AuthService);
  private readonly context = inject(ContextService);
  private readonly dialogs = inject(DialogService);
  private readonly handover = inject(HandoverService);
  private readonly nav = inject(NavController);
  private readonly translate = inject(TranslateService);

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
    return this.api.get(url`app/switchto/${id}`, SOON);
  }

  /** Works for this person from now on, 0 being the user himself, and opens the home page. False when that failed. */
  async switchToTravaillerpour(id: number): Promise<boolean> {
    const isSwitched = await this.actions.run(() => this.handover.handOver(() => this.workFor(id)));
    if (isSwitched) await this.nav.navigateRoot('/home');
    return !!isSwitched;
  }

  private async workFor(id: number): Promise<true> {
    // Whoever leaves the application and comes back meanwhile has the new person shown already.
    const former = this.context.getUser()?.userUsed?.id;
    try {
      const { success, data } = await firstValueFrom(this.switchTo(id));
      if (!success) throw new Refusal(data ?? '');
    } catch (error) {
      const hasFailed = error instanceof HttpErrorResponse && error.status === 500;
      if (isRefused(error) && !hasFailed) throw error;
      // The back-end may work for the new person all the same, or still be at it.
      await new Promise((resolve) => setTimeout(resolve, PAUSE));
      if ((await this.showUser()) === former) throw error;
      return true;
    }
    await this.showUser();
    return true;
  }

  /**
   * Asks for whom the back-end works now, shows that, and resolves with his identifier. Nothing can be entered until it has
   * told: an expense would reach the wrong person otherwise.
   */
  private async showUser(): Promise<number | undefined> {
    try {
      const user = await firstValueFrom(this.auth.getCurrentUser());
      await this.context.setUser(user);
      return user.userUsed?.id;
    } catch (error) {
      // A session that is lost is opened anew, and tells by itself.
      if (error instanceof HttpErrorResponse && [417, 422].includes(error.status)) throw error;
      const buttons = [this.translate.translate('reessayer')];
      await this.dialogs.alert({
        message: this.translate.translate('problemeAccesServeurApp'),
        buttons,
        cssClass: 'over-veil',
      });
      return this.showUser();
    }
  }
}
