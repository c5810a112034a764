/*
 * A tap on the header button opens a popover with a single entry, and the button emits once that
 * entry is taken. The text goes from the button through the popover's inputs into the menu. The
 * answer comes back as the role with which the menu closes its own window.
 */
import { ChangeDetectionStrategy, Component, inject, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { PopoverService } from '@app/core/overlays/popover.service';
import { OwnWindow } from '@app/core/overlays/own-window';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslatePipe } from '../pipes/translate.pipe';

@Component({
  selector: 'qel-history-menu',
  template: `
    <ion-item button lines="none" [detail]="false" (click)="ownWindow.close(null, 'select')">
      <ion-icon slot="start" name="time-outline" aria-hidden="true" />
      <ion-label class="ion-text-wrap">{{ text() | translate }}</ion-label>
    </ion-item>
  `,
  imports: [IonIcon, IonItem, IonLabel, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HistoryMenuComponent {
  /**
   * The menu has no output: closing with the role 'select' is its whole answer, and the data stays
   * null.
   */
  protected readonly ownWindow = inject(OwnWindow);

  readonly text = input.required<TextKey>();
}

/** In the header of what waits for a decision: a menu with the way to what was decided. */
@Component({
  selector: 'qel-history-button',
  template: `
    <ion-button [attr.aria-label]="'plus' | translate" (click)="onMenu($event)">
      <ion-icon slot="icon-only" name="ellipsis-horizontal-circle" aria-hidden="true" />
    </ion-button>
  `,
  imports: [IonButton, IonIcon, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HistoryButtonComponent {
  private readonly popovers = inject(PopoverService);

  readonly text = input.required<TextKey>();
  readonly chosen = output();

  protected async onMenu(event: Event): Promise<void> {
    // Waits until the popover is closed. The tap goes along as an option of the popover.
    const { role } = await this.popovers.show(HistoryMenuComponent, { text: this.text() }, { event });
    // Must match the role in the menu's template; any other one emits nothing.
    if (role === 'select') this.chosen.emit();
  }
}
