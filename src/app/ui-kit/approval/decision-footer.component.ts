import { ChangeDetectionStrategy, Component, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** What an approver decides of the note in front of him. */
@Component({
  selector: 'qel-decision-footer',
  template: `
    <ion-footer>
      <ion-toolbar>
        <div>
          <ion-button fill="clear" color="danger" (click)="refuse.emit()">
            <ion-icon slot="start" name="close-circle-outline" aria-hidden="true" />
            {{ 'refuser' | translate }}
          </ion-button>
          <ion-button fill="clear" color="success" (click)="approve.emit()">
            <ion-icon slot="start" name="checkmark-circle-outline" aria-hidden="true" />
            {{ 'valider' | translate }}
          </ion-button>
        </div>
      </ion-toolbar>
    </ion-footer>
  `,
  styles: `
    :host {
      display: contents;
    }

    div {
      display: flex;
    }

    ion-button {
      flex: 1;
      margin: 0;
    }
  `,
  imports: [IonButton, IonFooter, IonIcon, IonToolbar, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DecisionFooterComponent {
  readonly refuse = output();
  readonly approve = output();
}
