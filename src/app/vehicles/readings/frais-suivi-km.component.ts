/*
 * Lays out one distance in three lines: day and declared amount, nature, then the number and state
 * of its note. It holds no state of its own: the parent gives the record and the unit, pipes write
 * the day and the state as text, and `format` picks the colour of the badge.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { FormatService } from '@app/domain/format/format.service';
import type { FraisSuiviKm } from '@app/domain/vehicles/releve-compteur.records';
import { BadgeComponent } from '@app/ui-kit/badges/badge.component';
import { DayPipe, EtatNoteFormatPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** A distance driven with a company vehicle, and the note that holds it. */
@Component({
  selector: 'app-frais-suivi-km',
  template: `
    @let shown = frais();
    <span class="line">
      <span>{{ shown.dateFrais | qelDay }}</span>
      <span class="amount">{{ shown.nombreDeclare }} {{ unit() }}</span>
    </span>
    <span>{{ shown.nature.libelle }}</span>
    <span class="line muted">
      <span>{{ 'noteNumeroX' | translate: shown.numeroPieceNote }}</span>
      <qel-badge
        [small]="true"
        [text]="shown.etatNote | qelEtatNoteFormat"
        [type]="format.formatEtatNoteToBadgeColor(shown.etatNote)"
      />
    </span>
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      gap: var(--space-1);
      overflow-wrap: anywhere;
    }
    .line {
      display: flex;
      align-items: baseline;
      justify-content: space-between;
      gap: var(--space-3);
    }
    .muted {
      flex-wrap: wrap;
      gap: var(--space-1) var(--space-3);
      font-size: var(--text-s);
    }
  `,
  imports: [BadgeComponent, DayPipe, EtatNoteFormatPipe, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FraisSuiviKmComponent {
  /**
   * Not private, because the template calls it for the badge.
   */
  protected readonly format = inject(FormatService);

  /**
   * To change the row, the parent has to give a new record; altering a field of the present one
   * does not redraw it.
   */
  readonly frais = input.required<FraisSuiviKm>();
  /**
   * Printed as it is behind the number; nothing is converted here.
   */
  readonly unit = input.required<string>();
}
