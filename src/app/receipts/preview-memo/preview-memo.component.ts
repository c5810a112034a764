/*
 * Shows a memo in a text area that cannot be edited, in a window of its own. The text comes in
 * through the input and nothing goes back: the arrow in the toolbar and the button in the footer
 * both end in the same method, which closes the window without a result.
 */
import { Component, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { OwnWindow } from '@app/core/overlays/own-window';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** The memo of a receipt, to read. */
@Component({
  selector: 'app-preview-memo',
  template: `
    <ion-header class="ion-no-border"
      ><qel-back-toolbar [text]="'memo' | translate" (back)="onBackMemo()"
    /></ion-header>
    <ion-content class="ion-padding">
      <ion-textarea
        fill="outline"
        readonly
        [autoGrow]="true"
        [maxlength]="500"
        [value]="memo()"
        [attr.aria-label]="'memo' | translate"
      />
    </ion-content>
    <ion-footer>
      <ion-toolbar>
        <ion-button expand="block" fill="outline" (click)="onBackMemo()">
          <ion-icon slot="start" name="close" aria-hidden="true" />
          {{ 'fermer' | translate }}
        </ion-button>
      </ion-toolbar>
    </ion-footer>
  `,
  imports: [
    BackToolbarComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonTextarea,
    IonToolbar,
    TranslatePipe,
  ],
})
export class PreviewMemoComponent {
  /**
   * Null or undefined is allowed, for a receipt without a memo; the text area is then empty.
   */
  readonly memo = input<string | null>();

  private readonly ownWindow = inject(OwnWindow);

  /**
   * No value is passed to close, so the opener has no change to take over. The promise is dropped
   * on purpose, as nothing here follows the closing.
   */
  protected onBackMemo(): void {
    void this.ownWindow.close();
  }
}
