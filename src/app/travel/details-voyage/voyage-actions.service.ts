import { Injectable, inject } from '@angular/core';
import { ActionService } from '@app/core/overlays/action.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { documentsVoyage, piecesJointes } from '@app/domain/travel/travel.modals';
import type { Voyage } from '@app/domain/travel/travel.records';
import type { InfoRemise } from '@app/domain/travel/workflow.records';
import { TripAttachmentsService } from '../attachments/trip-attachments.service';
import { WorkflowVoyageComponent } from '../circuit/workflow-voyage.component';
import { TravelWorkflowService } from '../travel-workflow.service';
import { TripSubmissionService, reasons } from '../trip-submission/trip-submission.service';
import { WorkflowEtapesComponent } from '../trip-submission/workflow-etapes.component';
import { takesAttachments } from './voyage-rules';

/** What the traveller does with his trip from its page. */
@Injectable({ providedIn: 'root' })
export class VoyageActionsService {
  private readonly actions = inject(ActionService);
  private readonly attachments = inject(TripAttachmentsService);
  private readonly dialogs = inject(DialogService);
  private readonly modals = inject(ModalService);
  private readonly submission = inject(TripSubmissionService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);
  private readonly workflow = inject(TravelWorkflowService);

  /** Hands the trip in for approval. */
  async onRemiseWkf(idVoyage: string, voyage: Voyage): Promise<void> {
    const isEmpty = voyage.alerteNoPresta === true && !voyage.horsPolitique;
    if (isEmpty && !(await this.confirm('soumettreAuControleQuestion', 'aucunePrestationReservee'))) return;

    const infoRemise: InfoRemise = { idVoyage, isServiceVoyage: false, isTransmisAuServiceVoyage: false };
    const answer = await this.actions.run(() => this.workflow.isVoyageRemisableAuControle(infoRemise));
    if (!answer) return;
    // A refusal without a reason is left to the submission itself.
    if (answer.status !== 0 && answer.messages?.length) return this.toast.error(reasons(answer));

    if (voyage.isRemiseWkfAuto && !(await this.isLeftToTraveller(infoRemise, voyage))) return;
    await this.modals.show(WorkflowEtapesComponent, { idVoyage });
  }

  /** Shows the attachments; resolves as soon as they begin to close. */
  async onPiecesJointes(idVoyage: string, voyage: Voyage): Promise<void> {
    await this.modals.open(piecesJointes, { idVoyage, isControle: false, canAdd: takesAttachments(voyage) });
  }

  /** True when a file was added. */
  onAjouterPieceJointe(idVoyage: string): Promise<boolean> {
    return this.attachments.add(idVoyage);
  }

  /** Shows the steps of the approval. */
  async onShowWorkflow(idVoyage: string): Promise<void> {
    await this.modals.show(WorkflowVoyageComponent, { idVoyage });
  }

  /** Shows the services and documents that the timeline leaves out. */
  async onShowDocuments(idVoyage: string): Promise<void> {
    await this.modals.open(documentsVoyage, { idVoyage, controle: false });
  }

  /** Submits a trip that needs no choice of approvers. True when it was refused: then the traveller chooses after all. */
  private async isLeftToTraveller(infoRemise: InfoRemise, voyage: Voyage): Promise<boolean> {
    if (!(await this.confirm('soumettreAuControle', 'attentionSoumettreAuControle'))) return false;
    const none = { etapes: null, isInvitMission: null, isInvitPrestation: null, isOptionIcalVisible: null };
    const answer = await this.submission.submit({ infoRemise, ...none }, voyage);
    if (!answer || answer.status === 0) return false;
    if (answer.messages?.length) this.toast.error(reasons(answer));
    return true;
  }

  private confirm(
    header: 'soumettreAuControle' | 'soumettreAuControleQuestion',
    message: 'attentionSoumettreAuControle' | 'aucunePrestationReservee',
  ): Promise<boolean> {
    const question = { header: this.translate.translate(header), message: this.translate.translate(message) };
    return this.dialogs.confirm(question, 'continuer');
  }
}
