/*
 * Shows each nature it is given as a button row, with an icon when the record has one and the
 * formatted name with the term marked in it. A click hands the whole record to the parent. Nothing
 * is filtered or remembered here, so the parent decides which natures appear.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import type { Nature } from '@app/domain/reference/reference.records';
import { NatureFormatPipe } from '@app/ui-kit/pipes/format.pipes';
import { MarkedTextDirective } from './marked-text.directive';

@Component({
  selector: 'app-nature-list',
  template: `
    <ul class="pick-list">
      @for (nature of natures(); track nature.id) {
        <li>
          <button type="button" class="pick-row" (click)="choice.emit(nature)">
            @if (nature.icone) {
              <i [class]="nature.icone" aria-hidden="true"></i>
            }
            <span [qelMarked]="nature | qelNatureFormat" [term]="term()"></span>
          </button>
        </li>
      }
    </ul>
  `,
  styleUrl: './pick-list.scss',
  imports: [MarkedTextDirective, NatureFormatPipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NatureListComponent {
  /**
   * Rows are tracked by id, so ids must be unique within the list.
   */
  readonly natures = input.required<readonly Nature[]>();
  /** Marked in the names. */
  readonly term = input('');
  readonly choice = output<Nature>();
}
