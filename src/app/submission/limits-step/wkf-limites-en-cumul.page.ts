/*
 * Lists the cumulative limits a note exceeds and decides whether its submission may go on. The
 * note and its limits come from the shared `WkfContext`; `LimitsService` turns them into rows for
 * the grouped list, and the blocking ones are filtered out of those same rows. Submitting ends in
 * an alert if at least one limit blocks, otherwise the context sends the note. Tapping a row opens
 * the detail of that limit.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { ActionService } from '@app/core/overlays/action.service';
import { TypeDepassement } from '@app/domain/approval/type-depassement';
import { WkfContext } from '@app/domain/approval/wkf-context';
import { SubmitFooterComponent } from '@app/ui-kit/approval/submit-footer.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { DetailsNoteHeaderComponent } from '@app/ui-kit/notes/details-note-header.component';
import { NoteToolbarComponent } from '@app/ui-kit/notes/note-toolbar.component';
import { TranslateOneOrManyPipe } from '@app/ui-kit/pipes/format.pipes';
import { LimitGroupsComponent } from '../parts/limit-groups.component';
import { LimitsService } from '../parts/limits.service';
import { StepTitleComponent } from '../parts/step-title.component';
import { StillWhileLeavingDirective } from '../parts/still-while-leaving.directive';
import { StepBackService } from '../step-back.service';

/** The cumulative limits that a note exceeds: warnings let it pass, the others do not. */
@Component({
  selector: 'app-wkf-limites-en-cumul',
  template: `
    <ion-header class="ion-no-border">
      <qel-note-toolbar [note]="context.note()" [hasMenu]="false" (back)="onBack()" />
    </ion-header>
    <ion-content>
      <qel-bandeau-travailler-pour />
      <qel-details-note-header [note]="context.note()" [collapsable]="false" />
      <qel-step-title
        [text]="
          context.note()?.limitesEnCumulSurNote?.length ?? 0
            | translateOneOrMany: 'limitesEnCumulSingle' : 'limitesEnCumul'
        "
      />
      <app-limit-groups [limites]="rows()" (open)="limits.detailsLimites($event)" />
    </ion-content>
    <qel-submit-footer (next)="onSoumettre()" />
  `,
  imports: [
    BandeauTravaillerPourComponent,
    DetailsNoteHeaderComponent,
    IonContent,
    IonHeader,
    LimitGroupsComponent,
    NoteToolbarComponent,
    StepTitleComponent,
    SubmitFooterComponent,
    TranslateOneOrManyPipe,
  ],
  hostDirectives: [StillWhileLeavingDirective],
})
export class WkfLimitesEnCumulPage {
  private readonly actions = inject(ActionService);
  private readonly steps = inject(StepBackService);
  protected readonly context = inject(WkfContext);
  protected readonly limits = inject(LimitsService);

  /**
   * Computed from the context, so the rows follow when its limits change.
   */
  protected readonly rows = computed(() => this.limits.ofNote(this.context.limitesSurNote()));
  /**
   * Taken from `rows` and not from the context, so that the number in the alert matches the
   * blocking rows on screen.
   */
  private readonly bloquantes = computed(() => this.rows().filter(({ type }) => type === TypeDepassement.Bloquant));

  protected onBack(): Promise<void> {
    // The name tells the service which step is being left; where to go from there is decided by
    // the service, not by this page.
    return this.steps.back('limites-en-cumul');
  }

  protected async onSoumettre(): Promise<void> {
    // Warnings do not count: two blocking limits and one warning give 2 and the alert, one warning
    // alone gives 0 and the note is sent. An empty list also gives 0.
    const count = this.bloquantes().length;
    // The submission goes through `actions.run`, the alert does not, as nothing is sent then.
    if (count) await this.limits.alertBloquantes(count);
    else await this.actions.run(() => this.context.soumettreFromLimite());
  }
}
