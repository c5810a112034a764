/*
 * Lets an approver decide on a whole note, open one of its expenses, or go through them in a
 * full-screen window. The page provides the store that its nested component also reads, fills it
 * on entry and empties it on leaving. The footer and the workflow window lead to the same two
 * decision methods, which hand over to leaveDecided. After the full-screen window the note is
 * loaded again, unless the window closed with the role 'cancel'.
 */
import { Component, inject, input, numberAttribute } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { map } from 'rxjs';
import { ActionService } from '@app/core/overlays/action.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { workflowControle } from '@app/domain/approval/approval.modals';
import { ExpenseControleNotesService } from '@app/domain/approval/expense-controle-notes.service';
import { NoteDecisionService } from '@app/domain/approval/note-decision.service';
import type { Frais } from '@app/domain/notes/frais.records';
import { NoteMenuService } from '@app/domain/notes/note-menu.service';
import { OriginMenu, TypeAffichageNote } from '@app/domain/notes/notes.records';
import { DecisionFooterComponent } from '@app/ui-kit/approval/decision-footer.component';
import { NoteToolbarComponent } from '@app/ui-kit/notes/note-toolbar.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { FullscreenComponent } from '../review/fullscreen.component';
import { ControlledNoteComponent } from './controlled-note.component';
import { ControlledNoteStore } from './controlled-note.store';

/** A note that waits for the approver, who decides here on all of it, or goes through its expenses one by one. */
@Component({
  selector: 'app-detail-note-controle',
  template: `
    <ion-header class="ion-no-border">
      <qel-note-toolbar [note]="open.note()" [hasMenu]="!!open.frais()" (back)="onBack()" (menu)="onOpenMenu($event)" />
    </ion-header>
    <ion-content>
      <app-controlled-note (retry)="load()" (choose)="onSelectFrais($event)">
        @if (open.frais()?.length) {
          <ion-button expand="block" fill="outline" class="steps" (click)="showWorkflow()">
            <ion-icon slot="start" name="ellipse" color="medium" aria-hidden="true" />
            {{ 'menEnValidation' | translate }}
            <ion-icon slot="end" name="chevron-forward" aria-hidden="true" />
          </ion-button>
        }
      </app-controlled-note>
    </ion-content>
    @if (open.frais()?.length) {
      <qel-decision-footer (refuse)="onRefuser()" (approve)="onApprouver()" />
    }
  `,
  styles: `
    .steps {
      margin: var(--space-2) var(--space-4);
    }
  `,
  imports: [
    ControlledNoteComponent,
    DecisionFooterComponent,
    IonButton,
    IonContent,
    IonHeader,
    IonIcon,
    NoteToolbarComponent,
    TranslatePipe,
  ],
  providers: [ControlledNoteStore],
})
export class DetailNoteControlePage {
  private readonly actions = inject(ActionService);
  private readonly controle = inject(ExpenseControleNotesService);
  private readonly decisions = inject(NoteDecisionService);
  private readonly menu = inject(NoteMenuService);
  private readonly modals = inject(ModalService);
  private readonly nav = inject(NavController);
  protected readonly open = inject(ControlledNoteStore);

  /**
   * The route supplies text, which numberAttribute converts; text that is no number becomes NaN.
   * Being a required input, it cannot be read before Angular has set it, so not in a field
   * initialiser.
   */
  readonly idNote = input.required({ transform: numberAttribute });

  /**
   * Ionic keeps a page in its stack while another one is open above it, so the constructor would
   * not run again on return. This hook does, and brings in what has changed meanwhile.
   */
  ionViewWillEnter(): void {
    this.load();
  }

  ionViewWillLeave(): void {
    this.open.leave();
  }

  protected load(): void {
    // Not awaited, as the outcome is read from the store's signals. The expenses are passed as an
    // observable, so the store does not need to know which call provides them.
    void this.open.load(this.idNote(), this.controle.frais(this.idNote()));
  }

  protected async onBack(): Promise<void> {
    await this.nav.navigateBack('/expense-controle/liste-notes');
  }

  protected async onSelectFrais({ id }: Frais): Promise<void> {
    // The last segment is the origin, in the same position where wayBack writes it.
    await this.nav.navigateForward(
      `/expense-saisie/note/${this.idNote()}/frais/${id}/${TypeAffichageNote.NoteAuControle}`,
    );
  }

  protected async onApprouver(): Promise<void> {
    // The note is certain to be there: the footer is drawn once expenses are loaded, and
    // showWorkflow has read the note before it gets here. The decision is passed on unawaited, for
    // leaveDecided to follow.
    await this.decisions.leaveDecided(this.decisions.approve(this.open.note()!));
  }

  protected async onRefuser(): Promise<void> {
    await this.decisions.leaveDecided(this.decisions.refuse(this.open.note()!));
  }

  protected async showWorkflow(): Promise<void> {
    const { idNote, numeroPiece, typeNote } = this.open.note()!;
    const { data } = await this.modals.open(workflowControle, {
      idNote,
      numPiece: String(numeroPiece),
      libelle: typeNote.libelle,
      isControle: true,
    });
    // The window merely answers with a word, and the decision is carried out here by the methods
    // that the footer uses. Any other answer, or none, leaves the note undecided.
    if (data === 'approuve') await this.onApprouver();
    if (data === 'refus') await this.onRefuser();
  }

  protected async onOpenMenu(event: Event): Promise<void> {
    // The toolbar is given hasMenu once the expenses are loaded, which is what makes both
    // assertions hold.
    const isReview = await this.menu.open(event, this.open.note()!, this.open.frais()!, OriginMenu.DetailNoteControle);
    if (isReview) await this.openFullView();
  }

  /** What was decided there changes the note. */
  protected async openFullView(): Promise<void> {
    const [note, frais] = [this.open.note(), this.open.frais()];
    // A note without expenses has nothing to go through, so the window is not opened for it.
    if (!note || !frais?.length) return;
    const prepared = this.controle.getListeFraisConsultationControle(note.idNote, 0);
    // Mapping to true makes the result depend on the call having answered, not on what it
    // answered. The list it returns is not used: the window gets the expenses already loaded here,
    // in their current order.
    const isPrepared = await this.actions.run(() => prepared.pipe(map(() => true)));
    if (!isPrepared) return;
    const { role } = await this.modals.show(FullscreenComponent, { note, frais });
    // Another page was opened from there: this one loads when the approver comes back.
    if (role !== 'cancel') this.load();
  }
}
