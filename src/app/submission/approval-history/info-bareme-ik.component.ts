/*
 * Shows a translated explanation under a toolbar whose back button closes the window. It takes no
 * input and loads no data. The text is bound as HTML, so markup in the translation is rendered.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { OwnWindow } from '@app/core/overlays/own-window';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';

/** Why mileage that was paid already may be counted anew. */
@Component({
  selector: 'info-bareme-ik',
  template: `
    <ion-header class="ion-no-border">
      <qel-back-toolbar [text]="'titlePopinIdemKmRule' | translate" (back)="onBack()" />
    </ion-header>
    <ion-content class="ion-padding">
      <p [innerHTML]="'txtPopinIdemKmRule' | translate"></p>
    </ion-content>
  `,
  imports: [BackToolbarComponent, IonContent, IonHeader, TranslatePipe],
})
export class InfoBaremeIkComponent {
  private readonly ownWindow = inject(OwnWindow);

  protected onBack(): void {
    // Closes without an answer, as the reader has nothing to decide; the promise is deliberately
    // not awaited.
    void this.ownWindow.close();
  }
}
