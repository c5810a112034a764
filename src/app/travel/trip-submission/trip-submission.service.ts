import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { firstValueFrom } from 'rxjs';
import { MixpanelService } from '@app/core/analytics/mixpanel.service';
import { orStored } from '@app/core/http/or-stored';
import { ActionService } from '@app/core/overlays/action.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { TravelSaisieVoyagesService } from '@app/domain/travel/travel-saisie-voyages.service';
import type { Voyage } from '@app/domain/travel/travel.records';
import type { RemiseWorkflowVoyage, StatusMessages } from '@app/domain/travel/workflow.records';
import { TravelWorkflowService } from '../travel-workflow.service';

/** Hands a trip in for approval. */
@Injectable({ providedIn: 'root' })
export class TripSubmissionService {
  private readonly actions = inject(ActionService);
  private readonly mixpanel = inject(MixpanelService);
  private readonly nav = inject(NavController);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);
  private readonly voyages = inject(TravelSaisieVoyagesService);
  private readonly workflow = inject(TravelWorkflowService);

  /**
   * Leads to the list of trips once the trip is handed in, which only the status 0 means. Resolves with the answer, or
   * with nothing when nobody took it, which the user has been told.
   */
  submit(model: RemiseWorkflowVoyage, voyage: Voyage): Promise<StatusMessages | undefined> {
    return this.actions.run(async () => {
      const answer = await orStored(this.workflow.remiseWorkflow(model), async () => {
        const { statut } = await firstValueFrom(this.voyages.voyage(voyage.id));
        return statut === voyage.statut ? undefined : { status: 0 };
      });
      if (answer.status === 0) {
        this.mixpanel.trackUser('btn_voy_save', { page_name: 'details-voyage' });
        this.toast.success(this.translate.translate('10196', voyage.numero, voyage.objectif));
        await this.nav.navigateBack('/travel-saisie/liste-voyages');
      }
      return answer;
    });
  }
}

/** Why a trip was refused, in the back-end's words; it may say nothing. */
export const reasons = ({ messages }: StatusMessages): string =>
  (messages ?? []).map(({ message }) => message).join(' ');
