import { ChangeDetectionStrategy, Component, booleanAttribute, computed, input, output } from '@angular/core';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import type { SortState } from '@app/core/sort-state';
import { anomaliesByFrais } from '@app/domain/notes/anomalies';
import { type Frais, type SafSurNote, TypeSaf } from '@app/domain/notes/frais.records';
import { RowWindowDirective } from '@app/ui-kit/lists/row-window.directive';
import type { SwipeOption } from '@app/ui-kit/lists/swipe-row.component';
import { FraisMarksComponent } from './frais-marks.component';
import { FraisRowComponent } from './frais-row.component';

/** What a swipe offers depends on the expense. */
export type SwipeOptionOf = (frais: Frais) => SwipeOption | null;

/** The lines come as the back-end orders them, whatever the sort buttons say. */
export const FIRST_SORT: SortState = { active: 'date', direction: 'asc' };

/** Of the lowest rows, in pixels. */
const ROW_HEIGHT = 80;

const NONE: SwipeOptionOf = () => null;

/** The expenses of a note, for its owner and for its approvers. */
@Component({
  selector: 'qel-frais-list',
  template: `
    @if (frais(); as lines) {
      <div #list="qelRowWindow" [qelRowWindow]="lines" [rowHeight]="ROW_HEIGHT">
        @for (line of list.shown(); track line.slot) {
          @let found = anomaliesOf().get(line.row.id);
          <qel-frais-row
            [frais]="line.row"
            [hasAnomaly]="hasAnomaly(found)"
            [start]="start()(line.row)"
            [end]="end()(line.row)"
            (tap)="open(line.row)"
            (onStart)="onStart.emit(line.row)"
            (onEnd)="onEnd.emit(line.row)"
          >
            @if (controle()) {
              <qel-frais-marks controle [frais]="line.row" [anomalies]="found" />
            }
          </qel-frais-row>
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
  imports: [FraisMarksComponent, FraisRowComponent, IonSkeletonText, RowWindowDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FraisListComponent {
  /** Placeholders hold their place until they have come. */
  readonly frais = input.required<readonly Frais[] | null>();
  /** What the back-end's checks found. Its owner is told of receipts that do not match, an approver of everything. */
  readonly anomalies = input<readonly SafSurNote[] | null>();
  readonly controle = input(false, { transform: booleanAttribute });
  readonly start = input(NONE);
  readonly end = input(NONE);

  readonly choose = output<Frais>();
  readonly onStart = output<Frais>();
  readonly onEnd = output<Frais>();

  protected readonly anomaliesOf = computed(() => anomaliesByFrais(this.anomalies()));
  protected readonly ROW_HEIGHT = ROW_HEIGHT;

  protected hasAnomaly(found?: ReadonlySet<TypeSaf>): boolean {
    return !!found && (this.controle() || found.has(TypeSaf.IncoherenceJustifFrais));
  }

  /** For their owner, private purchases do not open. */
  protected open(frais: Frais): void {
    if (this.controle() || !frais.isDepensePerso) this.choose.emit(frais);
  }
}
