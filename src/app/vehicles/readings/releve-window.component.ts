/*
 * Frames the reading's fields with a back bar and a footer that saves, and passes each event on to
 * whoever shows it. The unit decides what is visible: while it is undefined only the bar appears,
 * whereas an empty text still shows fields and footer. The window checks and saves nothing itself.
 */
import { Component, type OnInit, inject, input, output } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import type { ReleveCompteur } from '@app/domain/vehicles/releve-compteur.records';
import { SubmitFooterComponent } from '@app/ui-kit/approval/submit-footer.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { ReleveFieldsComponent } from './releve-fields.component';
import { ReleveFormStore } from './releve-form.store';

/** The window that takes a reading. Whoever shows it says of which vehicle, and what makes the reading valid. */
@Component({
  selector: 'app-releve-window',
  template: `
    <ion-header class="ion-no-border">
      <qel-back-toolbar [text]="'releverUnCompteur' | translate" (back)="back.emit()" />
    </ion-header>
    <ion-content>
      @if (unit() !== undefined) {
        <ng-content select="qel-bandeau-travailler-pour" />
        <div class="ion-padding">
          <ng-content />
          <app-releve-fields [unit]="unit()!" (dayChosen)="dayChosen.emit()" />
        </div>
      }
    </ion-content>
    @if (unit() !== undefined) {
      <qel-submit-footer text="valider" [icon]="null" (next)="save.emit()" />
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
  imports: [BackToolbarComponent, IonContent, IonHeader, ReleveFieldsComponent, SubmitFooterComponent, TranslatePipe],
})
export class ReleveWindowComponent implements OnInit {
  /**
   * Not provided here: the component that shows the window must provide it, and the fields inside
   * then receive the same one.
   */
  private readonly store = inject(ReleveFormStore);

  /** The one to correct. */
  readonly releve = input<ReleveCompteur | null>();
  /** Absent while there is no vehicle to read. */
  readonly unit = input.required<string | undefined>();

  readonly back = output();
  /**
   * Passed on from the fields, for a host whose rules depend on the day.
   */
  readonly dayChosen = output();
  readonly save = output();

  /**
   * Inputs have no value yet in the constructor, so this is the first moment to read them. It
   * happens once: another reading given later does not reach the store. Without one the store
   * keeps its empty start.
   */
  ngOnInit(): void {
    const releve = this.releve();
    if (releve) this.store.start(releve);
  }
}
