import { DestroyRef, Directive, ElementRef, afterNextRender, computed, inject, input, signal } from '@angular/core';
import { followScroll } from './follow-scroll';
import { rowWindow } from './row-window';

/** Rows drawn in the first frame: enough for the screen below the head of a page. */
const FIRST = 8;
/** Drawn beyond each edge of the screen, in pixels. */
const AHEAD = 400;

/**
 * On the element around the rows of a long list, whose heights may differ: only those near the screen are drawn, the
 * others keep their room. The rows are its only children, and it stands inside an ion-content.
 *
 *     <div #list="qelRowWindow" [qelRowWindow]="expenses()" [rowHeight]="80">
 *       @for (line of list.shown(); track line.slot) { ... line.row ... }
 *     </div>
 */
@Directive({
  selector: '[qelRowWindow]',
  exportAs: 'qelRowWindow',
  host: { '[style.padding-top.px]': 'drawn().above', '[style.padding-bottom.px]': 'drawn().below' },
})
export class RowWindowDirective<T extends { readonly id: unknown }> {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly destroyRef = inject(DestroyRef);

  readonly qelRowWindow = input.required<readonly T[]>();
  /** Of the lowest rows. */
  readonly rowHeight = input.required<number>();

  private readonly from = signal(0);
  private readonly count = signal(FIRST);
  /** By the identifiers of the rows that have been drawn. */
  private readonly measured = signal<ReadonlyMap<unknown, number>>(new Map());

  protected readonly drawn = computed(() => {
    const measured = this.measured();
    const heights = this.qelRowWindow().map(({ id }) => measured.get(id) ?? this.rowHeight());
    return rowWindow(heights, this.from(), this.count());
  });
  private readonly first = computed(() => this.drawn().first);
  /** A row that leaves the window is filled anew for the one that comes: both have the same slot. */
  readonly shown = computed(() => {
    const [first, count] = [this.first(), this.count()];
    const rows = this.qelRowWindow().slice(first, first + count);
    return rows.map((row, index) => ({ row, slot: (first + index) % count }));
  });

  constructor() {
    afterNextRender(() => void followScroll(this.host, this.destroyRef, (...moved) => this.onMoved(...moved)));
  }

  /** Of what is drawn at this moment. Only asked while the user scrolls: nothing waits for a layout then. */
  private measure(): void {
    const known = this.measured();
    const found = this.shown()
      .map(({ row }, index) => [row.id, this.host.children[index]?.clientHeight] as const)
      .filter((each): each is readonly [unknown, number] => !!each[1] && known.get(each[0]) !== each[1]);
    if (found.length) this.measured.set(new Map([...known, ...found]));
  }

  private onMoved(above: number, height: number): void {
    // Another page covers this one.
    if (!height) return;
    this.measure();
    this.from.set(above - AHEAD);
    this.count.set(Math.ceil((height + 2 * AHEAD) / this.rowHeight()));
  }
}
