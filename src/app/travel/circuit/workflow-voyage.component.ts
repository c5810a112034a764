/*
 * Loads the approval steps of one trip and draws them in a window of its own. The id comes in as
 * an input, goes to the Tcvs service when the component starts, and the Loaded holder keeps the
 * outcome. From that holder the template picks one of three views: the failure with its retry, the
 * steps, or a skeleton while neither is there. A retry takes the same way as the first load.
 */
import { Component, inject, input, type OnInit } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { Loaded } from '@app/core/http/loaded';
import { OwnWindow } from '@app/core/overlays/own-window';
import { Tcvs } from '@app/domain/travel/tcvs.service';
import { EtatEtapeVoyage, type WorkflowVoyage } from '@app/domain/travel/workflow.records';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { CircuitVoyageComponent, type EtapeIcons } from '@app/ui-kit/approval/circuit-voyage.component';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';

/**
 * Shared by Indefini and Initialisation, so that the two cannot drift apart in looks.
 */
const OPEN = { icon: 'radio-button-off', color: 'dark' } as const;

/**
 * An icon is given by its name or, as for Annulee, by the path of an image: what draws it has to
 * take both forms.
 */
const ICONS: EtapeIcons = {
  [EtatEtapeVoyage.Indefini]: OPEN,
  [EtatEtapeVoyage.Initialisation]: OPEN,
  [EtatEtapeVoyage.EnCoursDeTraitement]: { icon: 'radio-button-on', color: 'dark' },
  [EtatEtapeVoyage.Validee]: { icon: 'checkmark-circle-outline', color: 'success' },
  [EtatEtapeVoyage.Annulee]: { icon: 'assets/icon/step-cancelled.svg', color: 'danger' },
  [EtatEtapeVoyage.Refusee]: { icon: 'close-circle-outline', color: 'danger' },
};

/** How far the approval of the traveller's trip has got. */
@Component({
  selector: 'app-workflow',
  template: `
    <ion-header class="ion-no-border">
      <qel-back-toolbar [text]="'circuitDeValidation' | translate" (back)="onBack()" />
    </ion-header>
    <ion-content>
      <qel-bandeau-travailler-pour />
      @if (workflow.hasFailed()) {
        <qel-load-failed (retry)="load()" />
      } @else if (workflow.value(); as workflow) {
        <article><qel-circuit-voyage [workflow]="workflow" [icons]="icons" /></article>
      } @else {
        <ion-skeleton-text [animated]="true" />
      }
    </ion-content>
  `,
  styles: `
    article,
    ion-skeleton-text {
      margin: var(--space-3) var(--space-4);
      border-radius: var(--radius-l);
    }

    article {
      padding: var(--space-4);
      background: var(--color-surface);
      box-shadow: var(--shadow-card);
    }

    ion-skeleton-text {
      width: auto;
      height: 320px;
    }
  `,
  imports: [
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    CircuitVoyageComponent,
    IonContent,
    IonHeader,
    IonSkeletonText,
    LoadFailedComponent,
    TranslatePipe,
  ],
})
export class WorkflowVoyageComponent implements OnInit {
  /**
   * Required, so Angular throws if it is read in the constructor or a field initialiser; that is
   * why loading waits for ngOnInit.
   */
  readonly idVoyage = input.required<number | string>();

  private readonly ownWindow = inject(OwnWindow);
  private readonly tcvs = inject(Tcvs);

  /**
   * Template expressions see only members of the class, hence this handle on the constant.
   */
  protected readonly icons = ICONS;
  /**
   * The template asks hasFailed before value, so a failure hides a value that may still be held.
   */
  protected readonly workflow = new Loaded<WorkflowVoyage>();

  ngOnInit(): void {
    this.load();
  }

  /**
   * The promise is dropped on purpose: the template follows the outcome through the holder's
   * signals.
   */
  protected load(): void {
    void this.workflow.load(this.tcvs.workflow(this.idVoyage()));
  }

  protected onBack(): void {
    void this.ownWindow.close();
  }
}
