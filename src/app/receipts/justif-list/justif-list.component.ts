import {
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  ElementRef,
  afterNextRender,
  computed,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import type { Justificatif } from '@app/core/documents/documents.records';
import { DatePipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { JustifRowComponent } from '../justif-row/justif-row.component';
import { type Section, totalHeight, visibleSections } from './list-window';

const UNREADABLE = '0001-01-01';
/** Rows drawn beyond each edge of the screen. */
const AHEAD = 3;

/** Thousands of receipts under their days, of which only those in sight are drawn. Stands inside an ion-content. */
@Component({
  selector: 'app-justif-list',
  template: `
    @for (section of visible(); track section.date) {
      <section [style.top.px]="section.top" [style.height.px]="section.height">
        @if (section.date !== null) {
          <h2 [style.height.px]="heights.heading">
            {{ isUnreadable(section.date) ? ('dateNonLisible' | translate) : (section.date | qelDate: 'dddd LL') }}
          </h2>
        }
        @for (row of section.rows; track keyOf(row.justif)) {
          <app-justif-row
            [style.top.px]="row.top"
            [style.height.px]="heights.row"
            [justif]="row.justif"
            [isFlat]="section.date === null"
            (preview)="preview.emit(row.justif)"
            (addToNote)="addToNote.emit(row.justif)"
            (remove)="remove.emit(row.justif)"
          />
        }
      </section>
    }
  `,
  styleUrl: './justif-list.component.scss',
  imports: [DatePipe, JustifRowComponent, TranslatePipe],
  host: { '[style.height.px]': 'height()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class JustifListComponent {
  readonly sections = input.required<readonly Section[]>();

  readonly preview = output<Justificatif>();
  readonly addToNote = output<Justificatif>();
  readonly remove = output<Justificatif>();

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly destroyRef = inject(DestroyRef);

  /** They follow the size of text that the user has set. */
  protected readonly heights = heightsFor(parseFloat(getComputedStyle(document.documentElement).fontSize) || 16);

  /** First row in sight, and how many fit on the screen. */
  private readonly firstRow = signal(0);
  private readonly rowsInSight = signal(Math.ceil(window.innerHeight / this.heights.row));

  protected readonly height = computed(() => totalHeight(this.sections(), this.heights));
  protected readonly visible = computed(() => {
    const from = (this.firstRow() - AHEAD) * this.heights.row;
    const to = (this.firstRow() + this.rowsInSight() + AHEAD) * this.heights.row;
    return visibleSections(this.sections(), this.heights, from, to);
  });

  constructor() {
    afterNextRender(() => void this.followScroll());
  }

  protected isUnreadable(date: string): boolean {
    return date.startsWith(UNREADABLE);
  }

  protected keyOf(justif: Justificatif): string {
    return `${justif.gedDocId}/${justif.idHacienda ?? 0}/${justif.dateStockage}`;
  }

  private async followScroll(): Promise<void> {
    const scroller = await this.host.closest('ion-content')?.getScrollElement();
    if (!scroller) return;
    const follow = () => {
      const above = scroller.getBoundingClientRect().top - this.host.getBoundingClientRect().top;
      this.firstRow.set(Math.floor(above / this.heights.row));
      this.rowsInSight.set(Math.ceil(scroller.clientHeight / this.heights.row) + 1);
    };
    const resized = new ResizeObserver(follow);
    resized.observe(scroller);
    scroller.addEventListener('scroll', follow, { passive: true });
    this.destroyRef.onDestroy(() => {
      resized.disconnect();
      scroller.removeEventListener('scroll', follow);
    });
  }
}

const heightsFor = (rem: number) => ({ heading: Math.round(2.75 * rem), row: Math.round(6 * rem) });
