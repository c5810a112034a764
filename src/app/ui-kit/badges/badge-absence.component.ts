/*
 * Shows a coloured badge with the reason for an absence, or nothing when no absence is given. The
 * reason selects an entry of LOOKS, which gives the end of the class name and, where present, the
 * strokes of an inline SVG. An entry without strokes falls back to the `today` icon. A reason
 * without an entry still shows its text, with neither colour nor picture.
 */
import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { type Absence, MotifAbsence } from '@app/domain/format/absences';
import { AbsenceFormatPipe } from '@app/ui-kit/pipes/format.pipes';

/**
 * Shared by two entries, which append their own mark. The mark begins with an absolute M, so it
 * starts a new stroke wherever the calendar's last one ended.
 */
const CALENDAR = 'M4 6h16v14H4zM4 10h16M8 3v4M16 3v4';

/** The colour of each reason, and the strokes of its picture. */
const LOOKS: Partial<Record<MotifAbsence, { color: string; strokes?: string }>> = {
  [MotifAbsence.Weekend]: { color: 'green' },
  [MotifAbsence.Absence]: { color: 'purple', strokes: 'M4 8h16v11H4zM9 8V5h6v3M3 3l18 18' },
  [MotifAbsence.DayOff]: {
    color: 'black',
    strokes: 'M20 10V8H4v11h6M9 8V5h6v3M17 13a4 4 0 1 0 0 8 4 4 0 0 0 0-8M17 15v2l1.5 1',
  },
  [MotifAbsence.PublicHoliday]: { color: 'red', strokes: `${CALENDAR}M10 13l4 4M14 13l-4 4` },
  [MotifAbsence.Others]: { color: 'brown', strokes: `${CALENDAR}M8 13.5h8M8 16.5h5` },
};

/** Says that the user was away on a day, and why. */
@Component({
  selector: 'qel-badge-absence',
  template: `
    @if (absence(); as absence) {
      <span [class]="look() && 'qel-badge-absence-' + look()!.color">
        @if (look()?.strokes; as strokes) {
          <svg viewBox="0 0 24 24" aria-hidden="true"><path [attr.d]="strokes" /></svg>
        } @else if (look()) {
          <ion-icon name="today" aria-hidden="true" />
        }
        {{ absence | qelAbsenceFormat }}
      </span>
    }
  `,
  styleUrl: './badge-absence.component.scss',
  imports: [AbsenceFormatPipe, IonIcon],
})
export class BadgeAbsenceComponent {
  readonly absence = input<Absence | null>();

  /**
   * A missing absence counts as MotifAbsence.None, which LOOKS does not list. The result can thus
   * be undefined, and the template checks it before use.
   */
  protected readonly look = computed(() => LOOKS[this.absence()?.reason ?? MotifAbsence.None]);
}
