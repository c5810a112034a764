/*
 * Lays out a toolbar with a back button at the start, a title, and a place where the parent's
 * projected content appears after it. The button only reports the tap, so where it leads is up to
 * the parent.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** The way back, the title, and what the screen adds at the end. */
@Component({
  selector: 'app-receipts-header',
  template: `
    <ion-toolbar>
      <ion-button slot="start" fill="clear" [attr.aria-label]="'retour' | translate" (click)="back.emit()">
        <ion-icon slot="icon-only" name="chevron-back" aria-hidden="true" />
      </ion-button>
      <ion-title>{{ text() | translate }}</ion-title>
      <ng-content />
    </ion-toolbar>
  `,
  imports: [IonButton, IonIcon, IonTitle, IonToolbar, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HeaderComponent {
  /**
   * A key, not finished words: the template translates it, so the parent must not translate it
   * first.
   */
  readonly text = input.required<TextKey>();
  readonly back = output();
}
