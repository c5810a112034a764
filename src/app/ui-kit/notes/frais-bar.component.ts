/*
 * Shows the number of expenses and opens a popover with the sort buttons. The tap event is kept in
 * one signal, which both opens the popover and anchors it. The sort state passes through
 * untouched: it comes in from the parent, and a choice goes back out by sortChange, so the buttons
 * show the new order once the parent has set it.
 */
import { ChangeDetectionStrategy, Component, input, output, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonPopover } from '@ionic/angular/ion-popover';
import type { SortState } from '@app/core/sort-state';
import { TranslateOneOrManyPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { FraisSortHeaderComponent } from './frais-sort-header.component';

/** Above the expenses of a note: how many there are, and behind a button by what they are sorted. */
@Component({
  selector: 'qel-frais-bar',
  template: `
    <span class="muted">{{ count() | translateOneOrMany: 'nbFraisSingle' : 'nbFrais' }}</span>
    @if (count() > 1) {
      <ion-button fill="clear" (click)="opening.set($event)">
        <ion-icon slot="start" name="swap-vertical" aria-hidden="true" />
        {{ 'trier' | translate }}
      </ion-button>
    }
    <!-- Stays open after a choice: a second tap turns the order over. -->
    @if (opening(); as tap) {
      <ion-popover isOpen [event]="tap" [animated]="false" (didDismiss)="opening.set(null)">
        <ng-template><qel-frais-sort-header [sort]="sort()" (sortChange)="sortChange.emit($event)" /></ng-template>
      </ion-popover>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      min-height: var(--touch);
      align-items: center;
      justify-content: space-between;
      padding: 0 var(--space-2) 0 var(--space-4);
    }
  `,
  imports: [FraisSortHeaderComponent, IonButton, IonIcon, IonPopover, TranslateOneOrManyPipe, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FraisBarComponent {
  readonly count = input.required<number>();
  readonly sort = input.required<SortState>();
  readonly sortChange = output<SortState>();

  /**
   * Null means closed. It has to return to null on didDismiss, because the popover exists in the
   * template as long as an event is held here. The block stands outside the check for more than
   * one expense, so a falling count does not close it.
   */
  protected readonly opening = signal<Event | null>(null);
}
