/*
 * Shows one announcement in an overlay and reports on closing whether the user wants to see it
 * again. The announcement arrives through value, from which the page to display is derived. The
 * checkbox toggles a local signal, and that choice leaves the component only as the result of the
 * overlay.
 */
import { Component, ViewEncapsulation, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import type { PushInfo, PushInfoLue } from '@app/core/announcements/push-info.records';
import { OwnWindow } from '@app/core/overlays/own-window';
import { MarkupDirective } from '@app/ui-kit/widgets/markup.directive';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** One announcement. Its body comes from a rich-text editor, whose own classes are styled here. */
@Component({
  selector: 'app-pushinfo',
  templateUrl: './pushinfo.component.html',
  styleUrl: './pushinfo.component.scss',
  imports: [IonButton, IonCheckbox, IonContent, IonFooter, MarkupDirective, TranslatePipe],
  encapsulation: ViewEncapsulation.None,
})
export class PushinfoComponent {
  readonly value = input<{ infosDetaillee: PushInfo } | null>(null);

  private readonly ownWindow = inject(OwnWindow);

  protected readonly infosDetaillee = computed(() => this.value()?.infosDetaillee);
  /**
   * Takes the first page of the first culture; an announcement that lacks either gives undefined
   * rather than an error.
   */
  protected readonly page = computed(() => this.infosDetaillee()?.cultures?.[0]?.pages?.[0]);
  protected readonly nePlusAfficher = signal(false);

  protected onCheck(): void {
    this.nePlusAfficher.update((checked) => !checked);
  }

  protected onClose({ id }: PushInfo): void {
    // item1 is the announcement's id and item2 the state of the checkbox, false if it was never
    // touched.
    const read: PushInfoLue = { item1: id, item2: this.nePlusAfficher() };
    void this.ownWindow.close(read);
  }
}
