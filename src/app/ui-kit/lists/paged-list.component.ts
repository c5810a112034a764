import {
  Component,
  ElementRef,
  Injector,
  afterNextRender,
  booleanAttribute,
  computed,
  inject,
  input,
} from '@angular/core';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import type { PagedList } from '@app/core/http/paged-list';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { EmptyStateComponent } from '../widgets/empty-state.component';
import { LoadFailedComponent } from '../widgets/load-failed.component';
import { ListEdgeComponent } from './list-edge.component';
import { atRealHeights } from './real-heights';

/**
 * What surrounds the rows of a long list: placeholders, further pages in both directions, the failed and the empty
 * state. The screen gives the rows; `waiting` and `empty` mark its own placeholders and its own empty state. Rows keep
 * their own distance from the screen's edge; where the page does, --row-edge is 0.
 */
@Component({
  selector: 'qel-paged-list',
  template: `
    @if (list().firstLoad || (list().loading && !list().items.length)) {
      <ng-content select="[waiting]">
        @for (row of [1, 2, 3, 4, 5, 6, 7, 8, 9]; track row) {
          <ion-skeleton-text animated />
        }
      </ng-content>
    } @else if (list().failed) {
      <qel-load-failed (retry)="list().retry()" />
    } @else {
      <qel-list-edge [state]="list().top" (reached)="onTop()" />
      <ng-content />
      @if (isEmpty()) {
        <ng-content select="[empty]">
          <qel-empty-state>
            <p>{{ emptyText() | translate }}</p>
          </qel-empty-state>
        </ng-content>
      }
      <qel-list-edge [state]="list().bottom" (reached)="list().next()" />
    }
  `,
  styles: `
    :host {
      display: block;
      /* Some browsers hold the rows in place by themselves, others do not. */
      overflow-anchor: none;
    }
    ion-skeleton-text {
      width: auto;
      height: 72px;
      margin: 0 var(--row-edge, var(--space-4)) var(--space-2);
      border-radius: var(--radius-l);
    }
  `,
  imports: [EmptyStateComponent, IonSkeletonText, ListEdgeComponent, LoadFailedComponent, TranslatePipe],
})
export class PagedListComponent<T> {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef);
  private readonly injector = inject(Injector);

  readonly list = input.required<PagedList<T>>();
  readonly emptyText = input<TextKey>('aucunElement');
  /** The screen hides all rows that there are. */
  readonly hidesAll = input(false, { transform: booleanAttribute });

  protected readonly isEmpty = computed(() => {
    const { items, top, bottom } = this.list();
    return top === 'end' && bottom === 'end' && (!items.length || this.hidesAll());
  });

  /** The rows in sight stay where they are when others come above them. */
  protected async onTop(): Promise<void> {
    const scroller = await this.host.nativeElement.closest('ion-content')?.getScrollElement();
    await this.list().previous();
    const row = this.firstRow();
    if (!row || !scroller) return;
    // Within the list, however the user scrolls meanwhile.
    const placeOf = () => row.getBoundingClientRect().top + scroller.scrollTop;
    let place = placeOf();
    const follow = () => {
      if (!row.isConnected) return;
      const before = place;
      place = placeOf();
      scroller.scrollBy({ top: place - before, behavior: 'instant' });
    };
    afterNextRender(() => atRealHeights(this.host.nativeElement, follow), { injector: this.injector });
  }

  /** Or the first thing in it: the rows may lie in a list of their own. */
  private firstRow(): Element | null | undefined {
    let row = this.host.nativeElement.querySelector('qel-list-edge')?.nextElementSibling;
    while (row?.firstElementChild) row = row.firstElementChild;
    return row;
  }
}
