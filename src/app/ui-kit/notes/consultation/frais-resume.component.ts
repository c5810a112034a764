import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { Montant } from '@app/core/records';
import type { Absence } from '@app/domain/format/absences';
import type { FraisSaisi } from '@app/domain/notes/frais-saisi.records';
import { BadgeAbsenceComponent } from '@app/ui-kit/badges/badge-absence.component';
import { CurrencyFormatPipe, DayPipe, NatureFormatPipe } from '@app/ui-kit/pipes/format.pipes';

/**
 * What matters most of an expense: its day, its amount and what it was for. What is marked "actions" stands beside the
 * day, anything else below the amount.
 */
@Component({
  selector: 'qel-frais-resume',
  template: `
    <div class="first">
      <h2>{{ frais().dateFrais | qelDay: 'dddd DD MMMM' }}</h2>
      <ng-content select="[actions]" />
    </div>
    @for (absence of absences(); track $index) {
      <qel-badge-absence [absence]="absence" />
    }
    <p class="amount">{{ amount().montant | qelCurrencyFormat: amount().devise.code }}</p>
    <ng-content />
    <p class="nature">
      <i aria-hidden="true" [class]="icon()"></i>
      {{ frais().nature | qelNatureFormat }}
    </p>
  `,
  styleUrl: './frais-resume.component.scss',
  imports: [BadgeAbsenceComponent, CurrencyFormatPipe, DayPipe, NatureFormatPipe],
  host: { class: 'page-card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FraisResumeComponent {
  readonly frais = input.required<Pick<FraisSaisi, 'dateFrais' | 'nature'>>();
  readonly amount = input.required<Montant>();
  readonly absences = input<readonly Absence[] | null>();
  /** Classes of the nature's icon. */
  readonly icon = input<string | null>();
}
