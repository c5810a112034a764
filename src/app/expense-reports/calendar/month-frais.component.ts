/*
 * Lists the expenses of a month as swipeable rows and reports what the user does with them. It
 * changes nothing itself: taps and swipes go out as events with the expense concerned, and the
 * parent acts on them. Swipe options exist only during entry.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { type Frais, TypeSaf } from '@app/domain/notes/frais.records';
import { growingList } from '@app/ui-kit/lists/growing-list';
import { DELETE_OPTION, type SwipeOption } from '@app/ui-kit/lists/swipe-row.component';
import { FraisMarksComponent } from '@app/ui-kit/notes/frais-marks.component';
import { FraisRowComponent } from '@app/ui-kit/notes/frais-row.component';

/**
 * One of the four flags is enough to forbid a copy. The colour of the swipe option and the page's
 * answer to it both rest on this, so they cannot disagree.
 */
export const isDuplicableInCalendar = (frais: Frais): boolean =>
  !(frais.isPerdiem || frais.isFraisCartePerso || frais.isFraisCarteSociete || frais.isFraisRefuse);

/** The expenses below the calendar of their month. */
@Component({
  selector: 'app-month-frais',
  template: `
    @for (line of shown(); track line.id) {
      @let found = anomalies().get(line.id);
      <qel-frais-row
        [frais]="line"
        [hasAnomaly]="isMarked(found)"
        [start]="isEntry() ? duplication(line) : null"
        [end]="isEntry() ? removal : null"
        (tap)="choose.emit(line)"
        (onStart)="duplicate.emit(line)"
        (onEnd)="delete.emit(line)"
      >
        <qel-frais-marks [frais]="line" [anomalies]="found" [controle]="isControl()" />
      </qel-frais-row>
    }
  `,
  imports: [FraisMarksComponent, FraisRowComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MonthFraisComponent {
  readonly frais = input.required<readonly Frais[]>();
  /** What the back-end's checks found, by expense. */
  readonly anomalies = input.required<ReadonlyMap<number, ReadonlySet<TypeSaf>>>();
  readonly isEntry = input(false);
  readonly isControl = input(false);

  readonly choose = output<Frais>();
  readonly duplicate = output<Frais>();
  readonly delete = output<Frais>();

  /**
   * Takes the signal itself, not its value, so that the list can follow a new input.
   */
  protected readonly shown = growingList(this.frais);
  protected readonly removal = DELETE_OPTION;

  /**
   * An expense that cannot be copied keeps its option, only in another colour; the swipe is still
   * emitted.
   */
  protected duplication(frais: Frais): SwipeOption {
    return { icon: 'duplicate', label: 'dupliquerFrais', color: isDuplicableInCalendar(frais) ? 'primary' : 'medium' };
  }

  /** Only approvers are told of a receipt that is on several expenses. */
  protected isMarked(found?: ReadonlySet<TypeSaf>): boolean {
    // No findings give an empty list and thus no mark. A set with DoublonJustif alone marks the
    // row under control only; with a second type beside it, the row is marked for everybody.
    return [...(found ?? [])].some((type) => this.isControl() || type !== TypeSaf.DoublonJustif);
  }
}
