/*
 * Loads the approval steps of one note and shows them, together with a hint on mileage where the
 * note has any. Both requests start each time the view is entered, and they succeed or fail
 * independently. A decision is not sent from here: the window closes with it, and the opener does
 * the rest.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { firstValueFrom } from 'rxjs';
import { Loaded } from '@app/core/http/loaded';
import { ModalService } from '@app/core/overlays/modal.service';
import { OwnWindow } from '@app/core/overlays/own-window';
import { ExpenseSaisieWorkflowService } from '@app/domain/approval/expense-saisie-workflow.service';
import type { EtapeWorkflow } from '@app/domain/approval/workflow.records';
import { ExpenseSaisieDetailsNoteService } from '@app/domain/notes/expense-saisie-details-note.service';
import { ApprovalHistoryComponent } from '@app/ui-kit/approval/approval-history.component';
import { DecisionFooterComponent } from '@app/ui-kit/approval/decision-footer.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { InfoBaremeIkComponent } from './info-bareme-ik.component';

/** The way of a note through its approvers. An approver can take his decision here; his page carries it out. */
@Component({
  selector: 'app-workflow-control',
  templateUrl: './workflow-control.component.html',
  styleUrl: './workflow-control.component.scss',
  imports: [
    ApprovalHistoryComponent,
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    DecisionFooterComponent,
    IonContent,
    IonHeader,
    IonIcon,
    IonProgressBar,
    LoadFailedComponent,
    TranslatePipe,
  ],
})
export class WorkflowControlComponent {
  /**
   * 0 stands for no note; the screen then closes on entry before it requests anything.
   */
  readonly idNote = input(0);
  readonly numPiece = input('');
  readonly libelle = input('');
  readonly isControle = input(false);

  private readonly modals = inject(ModalService);
  private readonly ownWindow = inject(OwnWindow);
  private readonly notes = inject(ExpenseSaisieDetailsNoteService);
  private readonly workflows = inject(ExpenseSaisieWorkflowService);

  protected readonly workflow = new Loaded<EtapeWorkflow[]>();
  /**
   * Stays false until the server confirms mileage on the note, so the hint is absent while the
   * answer is pending.
   */
  protected readonly isBaremeIK = signal(false);
  /**
   * An empty list of steps is truthy and so counts as loaded. Once a failure is recorded, loading
   * is over too.
   */
  protected readonly isLoading = computed(() => !this.workflow.value() && !this.workflow.hasFailed());

  ionViewWillEnter(): void {
    // A link to this screen names no note.
    if (!this.idNote()) return this.onBack();
    // Not awaited, so that the question about mileage goes out at the same time.
    this.getDetailsWorkflow();
    // A failure here is merely logged, because the steps are worth showing without the hint. An
    // observable that completes without a value rejects as well and ends in the same handler.
    firstValueFrom(this.notes.hasIdemKm(this.idNote())).then(
      (hasIdemKm) => this.isBaremeIK.set(hasIdemKm),
      (error: unknown) => console.warn('mileage allowances', error),
    );
  }

  /**
   * Requests the steps alone, so that calling it again does not repeat the question about mileage.
   */
  protected getDetailsWorkflow(): void {
    void this.workflow.load(this.workflows.etapesNote(this.idNote()));
  }

  protected openBaremeInfo(): void {
    void this.modals.show(InfoBaremeIkComponent);
  }

  protected onBack(): void {
    void this.ownWindow.close();
  }

  protected onRefuser(): void {
    // Both decisions close with the role "cancel", so the opener has to tell them apart by the
    // first argument. Where the window is a ScreenPageWindow, both arguments are ignored and the
    // user lands on the home page.
    void this.ownWindow.close('refus', 'cancel');
  }

  protected onApprouver(): void {
    void this.ownWindow.close('approuve', 'cancel');
  }
}
