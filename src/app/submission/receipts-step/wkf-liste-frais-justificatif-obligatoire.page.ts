/*
 * Lists the expenses that still lack a required receipt and lets the submission go no further from
 * here. What it shows is read from the shared WkfContext, which this page doesn't write to. The
 * footer's button leads to an alert instead of a next step, and the toolbar's arrow leaves it to
 * StepBackService to find the page to return to.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { WkfContext } from '@app/domain/approval/wkf-context';
import { SubmitFooterComponent } from '@app/ui-kit/approval/submit-footer.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { DetailsNoteHeaderComponent } from '@app/ui-kit/notes/details-note-header.component';
import { NoteToolbarComponent } from '@app/ui-kit/notes/note-toolbar.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BlockingReceiptsService } from '../parts/blocking-receipts.service';
import { MissingReceiptsComponent } from '../parts/missing-receipts.component';
import { StepTitleComponent } from '../parts/step-title.component';
import { StillWhileLeavingDirective } from '../parts/still-while-leaving.directive';
import { StepBackService } from '../step-back.service';

/** Ends a submission: some expenses have to get their receipts first. */
@Component({
  selector: 'app-wkf-liste-frais-justificatif-obligatoire',
  template: `
    <ion-header class="ion-no-border">
      <qel-note-toolbar [note]="context.note()" [hasMenu]="false" (back)="onBack()" />
    </ion-header>
    <ion-content>
      <qel-bandeau-travailler-pour />
      <qel-details-note-header [note]="context.note()" [collapsable]="false" />
      <qel-step-title [text]="'justifsObligatoires' | translate" />
      <app-missing-receipts marksPayer [frais]="context.fraisJustifObligatoire()" />
    </ion-content>
    <qel-submit-footer (next)="onSoumettre()" />
  `,
  imports: [
    BandeauTravaillerPourComponent,
    DetailsNoteHeaderComponent,
    IonContent,
    IonHeader,
    MissingReceiptsComponent,
    NoteToolbarComponent,
    StepTitleComponent,
    SubmitFooterComponent,
    TranslatePipe,
  ],
  hostDirectives: [StillWhileLeavingDirective],
})
export class WkfListeFraisJustificatifObligatoirePage {
  private readonly alerts = inject(BlockingReceiptsService);
  private readonly steps = inject(StepBackService);
  protected readonly context = inject(WkfContext);

  protected onBack(): Promise<void> {
    // The name has to be this page's own step: the service looks through the steps placed before
    // it in ETAPES_REMISE, nearest first, and opens the note when none of them has anything to
    // show.
    return this.steps.back('liste-frais-justificatif-obligatoire');
  }

  protected onSoumettre(): Promise<void> {
    // Hands over only the number of expenses, counted at the moment of the tap: with three in the
    // list the alert gets 3. Nothing is sent and no page is opened from here.
    return this.alerts.alert(this.context.fraisJustifObligatoire().length);
  }
}
