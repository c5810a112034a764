/*
 * Frames a page of duplicates with a toolbar, a banner and a body that follows the loading state
 * passed in. The projected cards show once that state has a value; until then a placeholder takes
 * their place and is told whether the load failed. Loading and navigation stay with the page,
 * which is why back and retry are merely passed up.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import type { Loaded } from '@app/core/http/loaded';
import type { TextKey } from '@app/core/texts/text-key';
import { FormPlaceholderComponent } from '@app/ui-kit/forms/form-placeholder.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';

/** What both pages of duplicates have around their cards. */
@Component({
  selector: 'app-doublons-layout',
  template: `
    <ion-header class="ion-no-border">
      <qel-back-toolbar [text]="heading() | translate" (back)="back.emit()" />
    </ion-header>
    <ion-content>
      <qel-bandeau-travailler-pour />
      @if (open().value()) {
        <ng-content />
      } @else {
        <qel-form-placeholder class="ion-padding" [hasFailed]="open().hasFailed()" (retry)="retry.emit()" />
      }
    </ion-content>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
  imports: [
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    FormPlaceholderComponent,
    IonContent,
    IonHeader,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DoublonsLayoutComponent {
  readonly heading = input.required<TextKey>();
  /**
   * The type is unknown because nothing here looks inside the value, just whether it is there.
   * Angular creates projected content even while it is not displayed, so a page must still guard
   * its own reading of the value.
   */
  readonly open = input.required<Loaded<unknown>>();

  readonly back = output();
  readonly retry = output();
}
