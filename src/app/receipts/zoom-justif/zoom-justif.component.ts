/*
 * Shows the picture of one receipt in a window of its own, filling the height below the toolbar.
 * The address is derived from the receipt given as input, and the zoom picture appears only once
 * there is one. The zones read on the receipt are handed over on request. Closing returns nothing
 * to the opener.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import type { Justificatif } from '@app/domain/receipts/documents.records';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import { OwnWindow } from '@app/core/overlays/own-window';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { ZoomPictureComponent } from '@app/ui-kit/widgets/zoom-picture/zoom-picture.component';

/** The picture of an expense's receipt. Such receipts carry the number of their document in "id". */
@Component({
  selector: 'qel-zoom-justif',
  template: `
    <ion-header class="ion-no-border"
      ><qel-back-toolbar [text]="'apercuJustif' | translate" (back)="onBack()"
    /></ion-header>
    <ion-content [scrollY]="false">
      <div class="filled">
        <qel-bandeau-travailler-pour />
        @if (urlJustif(); as url) {
          <app-zoom-picture [src]="url" [zones]="encadrementOCR() ? justificatif() : null" />
        }
      </div>
    </ion-content>
  `,
  styles: '.filled { display: flex; flex-direction: column; height: 100%; }',
  imports: [
    BandeauTravaillerPourComponent,
    BackToolbarComponent,
    IonContent,
    IonHeader,
    ZoomPictureComponent,
    TranslatePipe,
  ],
})
export class ZoomJustifComponent {
  /**
   * Only these three fields are needed, so a caller without a whole receipt can open the window
   * too.
   */
  readonly justificatif = input<Pick<Justificatif, 'id' | 'token' | 'data'>>();
  /**
   * When false, the picture gets null for its zones, even if the receipt has some.
   */
  readonly encadrementOCR = input(false);

  private readonly justifs = inject(JustifsService);
  private readonly ownWindow = inject(OwnWindow);

  /**
   * Passes id where the preview of a receipt passes gedDocId: an id of 41 asks for document 41.
   * Without a receipt the result is undefined, and the template leaves the picture out.
   */
  protected readonly urlJustif = computed(() => {
    const justif = this.justificatif();
    return justif && this.justifs.getImageUrl(justif.id, justif.token, '2');
  });

  protected onBack(): void {
    void this.ownWindow.close();
  }
}
