/*
 * Shows a translated text given by the page inside the common empty state, and below it a button
 * that leads to the home page.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslatePipe } from '../pipes/translate.pipe';
import { EmptyStateComponent } from '../widgets/empty-state.component';

/** The empty state of an approver's list, with the way home. */
@Component({
  selector: 'qel-nothing-to-do',
  template: `
    <qel-empty-state>
      <h2>{{ text() | translate }}</h2>
      <ion-button fill="outline" shape="round" (click)="nav.navigateRoot('/home')">
        <ion-icon slot="start" name="chevron-back" aria-hidden="true" />
        {{ 'retourALAccueil' | translate }}
      </ion-button>
    </qel-empty-state>
  `,
  imports: [EmptyStateComponent, IonButton, IonIcon, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NothingToDoComponent {
  /**
   * Used straight from the template, hence not private. Going to the root makes home the start of
   * the navigation stack instead of a page laid over this list.
   */
  protected readonly nav = inject(NavController);

  readonly text = input.required<TextKey>();
}
