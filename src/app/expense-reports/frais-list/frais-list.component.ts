import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import type { SortState } from '@app/core/sort-state';
import { anomaliesByFrais } from '@app/domain/notes/anomalies';
import { type Frais, type SafSurNote, TypeSaf } from '@app/domain/notes/frais.records';
import { RowWindowDirective } from '@app/ui-kit/lists/row-window.directive';
import type { SwipeOption } from '@app/ui-kit/lists/swipe-row.component';
import { FraisRowComponent } from '@app/ui-kit/notes/frais-row.component';

/** What a swipe offers depends on the expense. */
export type SwipeOptionOf = (frais: Frais) => SwipeOption | null;

/** The lines come as the back-end orders them, whatever the sort buttons say. */
export const FIRST_SORT: SortState = { active: 'date', direction: 'asc' };

/** Of the lowest rows, in pixels. */
const ROW_HEIGHT = 80;

const NONE: SwipeOptionOf = () => null;

/** The expenses of the user's own note; private purchases do not open. */
@Component({
  selector: 'app-frais-list',
  template: `
    @if (frais(); as lines) {
      <div #list="qelRowWindow" [qelRowWindow]="lines" [rowHeight]="ROW_HEIGHT">
        @for (line of list.shown(); track line.slot) {
          <qel-frais-row
            [frais]="line.row"
            [hasAnomaly]="mismatched().has(line.row.id)"
            [start]="start()(line.row)"
            [end]="end()(line.row)"
            (tap)="open(line.row)"
            (onStart)="onStart.emit(line.row)"
            (onEnd)="onEnd.emit(line.row)"
          />
        }
      </div>
    } @else {
      @for (row of [1, 2, 3]; track row) {
        <ion-skeleton-text animated />
      }
    }
  `,
  styles: `
    :host {
      display: block;
    }
    /* Few are drawn at a time, and their heights count at once. */
    qel-frais-row {
      content-visibility: visible;
    }
    ion-skeleton-text {
      width: auto;
      height: 4.5rem;
      margin: 0 var(--space-4) var(--space-2);
      border-radius: var(--radius-l);
    }
  `,
  imports: [FraisRowComponent, IonSkeletonText, RowWindowDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FraisListComponent {
  /** Placeholders hold their place until they have come. */
  readonly frais = input.required<readonly Frais[] | null>();
  /** What the back-end's checks found; only receipts that do not match are marked here. */
  readonly anomalies = input<readonly SafSurNote[] | null>();
  readonly start = input(NONE);
  readonly end = input(NONE);

  readonly choose = output<Frais>();
  readonly onStart = output<Frais>();
  readonly onEnd = output<Frais>();

  protected readonly mismatched = computed(() => {
    const found = [...anomaliesByFrais(this.anomalies())];
    return new Set(found.filter(([, types]) => types.has(TypeSaf.IncoherenceJustifFrais)).map(([id]) => id));
  });

  protected readonly ROW_HEIGHT = ROW_HEIGHT;

  protected open(frais: Frais): void {
    if (!frais.isDepensePerso) this.choose.emit(frais);
  }
}
