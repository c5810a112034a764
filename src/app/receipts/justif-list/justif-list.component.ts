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
import type { Justificatif } from '@app/domain/receipts/documents.records';
import { DayPipe } from '@app/ui-kit/pipes/format.pipes';
import { followScroll } from '@app/ui-kit/lists/follow-scroll';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { JustifRowComponent } from '../justif-row/justif-row.component';
import { blankJustif } from '../justif-reading';
import { type Section, listWindow, totalHeight } from './list-window';

const UNREADABLE = '0001-01-01';
/** Rows drawn beyond each edge of the screen. */
const AHEAD = 3;
const BLANK: readonly Section[] = [{ date: '', justifs: Array.from({ length: 9 }, blankJustif) }];

/** Thousands of receipts under their days, of which only those in sight are drawn. Stands inside an ion-content. */
@Component({
  selector: 'app-justif-list',
  template: `
    @for (heading of drawn().headings; track heading.date) {
      <div class="section" [style.top.px]="heading.top" [style.height.px]="heading.height">
        <h2 [style.height.px]="heights.heading">
          @if (isLoading()) {
            <span></span>
          } @else {
            {{ isUnreadable(heading.date) ? ('dateNonLisible' | translate) : (heading.date | qelDay: 'dddd LL') }}
          }
        </h2>
      </div>
    }
    <!-- A row that leaves the screen is filled anew for the one that comes; so are the blank ones of the start. -->
    @for (row of drawn().rows; track row.index % slots()) {
      <app-justif-row
        [style.top.px]="row.top"
        [style.height.px]="heights.row"
        [justif]="row.justif"
        [isFlat]="isFlat()"
        [isBlank]="isLoading()"
        (preview)="preview.emit(row.justif)"
        (addToNote)="addToNote.emit(row.justif)"
        (delete)="remove.emit(row.justif)"
      />
    }
  `,
  styleUrl: './justif-list.component.scss',
  imports: [DayPipe, JustifRowComponent, TranslatePipe],
  host: { '[style.height.px]': 'height()', '[attr.aria-busy]': 'isLoading()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class JustifListComponent {
  /** Null until they have come; blank rows hold their place. */
  readonly sections = input.required<readonly Section[] | null>();

  readonly preview = output<Justificatif>();
  readonly addToNote = output<Justificatif>();
  readonly remove = output<Justificatif>();

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly destroyRef = inject(DestroyRef);

  /** They follow the size of text that the user has set. */
  protected readonly heights = heightsFor(parseFloat(getComputedStyle(document.documentElement).fontSize) || 16);

  /** First row in sight, how many fit on the screen, and how many more are drawn: none in the first frame. */
  private readonly firstRow = signal(0);
  private readonly rowsInSight = signal(Math.ceil(window.innerHeight / this.heights.row));
  private readonly ahead = signal(0);

  /** No two rows that are drawn together have the same place among them. */
  protected readonly slots = computed(() => this.rowsInSight() + 2 * AHEAD + 1);

  protected readonly isLoading = computed(() => !this.sections());
  private readonly shown = computed(() => this.sections() ?? BLANK);
  protected readonly isFlat = computed(() => this.shown()[0]?.date === null);
  protected readonly height = computed(() => totalHeight(this.shown(), this.heights));
  protected readonly drawn = computed(() => {
    const from = (this.firstRow() - this.ahead()) * this.heights.row;
    const to = (this.firstRow() + this.rowsInSight() + this.ahead()) * this.heights.row;
    return listWindow(this.shown(), this.heights, from, to);
  });

  constructor() {
    afterNextRender(() => void followScroll(this.host, this.destroyRef, (...moved) => this.onMoved(...moved)));
  }

  protected isUnreadable(date: string): boolean {
    return date.startsWith(UNREADABLE);
  }

  private onMoved(above: number, height: number): void {
    this.ahead.set(AHEAD);
    this.firstRow.set(Math.floor(above / this.heights.row));
    this.rowsInSight.set(Math.ceil(height / this.heights.row) + 1);
  }
}

const heightsFor = (rem: number) => ({ heading: Math.round(2.75 * rem), row: Math.round(6 * rem) });
