import { Component, computed, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { SortDirection } from '@app/core/sort-state';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { LvSortDirective } from './lv-sort.directive';

/** Sorts a list by one of its columns; a second tap turns the order over. */
@Component({
  selector: 'qel-sort-button',
  template: `
    <button type="button" class="lower" [attr.aria-pressed]="isSorted()" [class.sorted]="isSorted()" (click)="onSort()">
      {{ label() | translate }}
      <ion-icon [name]="getArrowDirection()" aria-hidden="true" />
    </button>
  `,
  styleUrl: './sort-button.component.scss',
  imports: [IonIcon, TranslatePipe],
})
export class SortButtonComponent {
  private readonly list = inject(LvSortDirective);

  readonly label = input.required<TextKey>();
  readonly id = input.required<string>();
  readonly start = input<SortDirection>();
  /** The direction that this column keeps while another one is sorted: it shows it, and starts with it again. */
  readonly kept = input<SortDirection>();
  /** Taps are ignored while the list is being sorted. */
  readonly isSort = input(false);

  protected readonly isSorted = computed(() => this.list.active() === this.id() && !!this.list.direction());
  /** "asc" puts the largest first, and points down. */
  protected readonly getArrowDirection = computed(() =>
    (this.isSorted() ? this.list.direction() : this.kept()) === 'desc' ? 'caret-up' : 'caret-down',
  );

  protected onSort(): void {
    if (!this.isSort()) this.list.sort(this.id(), this.kept() ?? this.start());
  }
}
