import { ChangeDetectionStrategy, Component, TemplateRef, contentChild, input, signal } from '@angular/core';
import { NgTemplateOutlet } from '@angular/common';
import { IonFab } from '@ionic/angular/ion-fab';
import { IonFabButton } from '@ionic/angular/ion-fab-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/**
 * The round button over the foot of a page that unfolds the ways to add something: the round buttons of the ng-template
 * between its tags. A tap on any of them folds it up. Stands in the slot "fixed" of an ion-content.
 */
@Component({
  selector: 'qel-add-menu',
  template: `
    @if (isOpen()) {
      <div class="veil" (click)="isOpen.set(false)"></div>
      <div class="panel" (click)="isOpen.set(false)">
        <h2>{{ title() | translate }}</h2>
        <ng-container [ngTemplateOutlet]="ways()" />
      </div>
    }
    <ion-fab vertical="bottom" horizontal="center">
      <ion-fab-button
        [disabled]="disabled()"
        [attr.aria-label]="title() | translate"
        [attr.aria-expanded]="isOpen()"
        (click)="isOpen.set(!isOpen())"
      >
        <ion-icon [name]="isOpen() ? 'close' : 'add-circle'" aria-hidden="true" />
      </ion-fab-button>
    </ion-fab>
  `,
  styleUrl: './add-menu.component.scss',
  imports: [IonFab, IonFabButton, IonIcon, NgTemplateOutlet, TranslatePipe],
  host: { '(keydown.escape)': 'isOpen.set(false)' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AddMenuComponent {
  readonly title = input.required<TextKey>();
  readonly disabled = input(false);

  protected readonly ways = contentChild.required(TemplateRef);
  protected readonly isOpen = signal(false);
}
