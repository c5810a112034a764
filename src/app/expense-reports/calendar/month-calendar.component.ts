import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { DayPipe } from '@app/ui-kit/pipes/format.pipes';
import { weeksOf } from './months';

/** Any week that begins with a Monday. */
const WEEK = ['2024-01-01', '2024-01-02', '2024-01-03', '2024-01-04', '2024-01-05', '2024-01-06', '2024-01-07'];

/** A month to look at: the days with expenses, and those on which somebody was away. */
@Component({
  selector: 'app-month-calendar',
  template: `
    <table>
      <thead>
        <tr>
          @for (day of WEEK; track day) {
            <th scope="col">{{ day | qelDay: 'dd' }}</th>
          }
        </tr>
      </thead>
      <tbody>
        @for (week of weeks(); track $index) {
          <tr>
            @for (day of week; track $index) {
              <td [class.disabled]="day && disabled().has(day)">
                @if (day) {
                  <span [class.tag-frais]="tagged().has(day)">{{ +day.slice(-2) }}</span>
                }
              </td>
            }
          </tr>
        }
      </tbody>
    </table>
  `,
  styleUrl: './month-calendar.component.scss',
  imports: [DayPipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MonthCalendarComponent {
  /** As "2026-03"; the days of the two sets are written "2026-03-05". */
  readonly month = input.required<string>();
  readonly tagged = input.required<ReadonlySet<string>>();
  readonly disabled = input.required<ReadonlySet<string>>();

  protected readonly WEEK = WEEK;
  protected readonly weeks = computed(() => weeksOf(this.month()));
}
