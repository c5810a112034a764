import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** Title and way back of a picker. Buttons with slot="end" stand on the right. */
@Component({
  selector: 'app-picker-header',
  template: `
    <ion-toolbar>
      <ion-buttons slot="start">
        <ion-button [attr.aria-label]="'retour' | translate" (click)="back.emit()">
          <ion-icon slot="icon-only" name="chevron-back" aria-hidden="true" />
        </ion-button>
      </ion-buttons>
      <ion-title>{{ title() }}</ion-title>
      <ng-content select="[slot=end]" ngProjectAs="[slot=end]" />
    </ion-toolbar>
    <qel-bandeau-travailler-pour />
  `,
  imports: [BandeauTravaillerPourComponent, IonButton, IonButtons, IonIcon, IonTitle, IonToolbar, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PickerHeaderComponent {
  readonly title = input('');
  readonly back = output();
}
