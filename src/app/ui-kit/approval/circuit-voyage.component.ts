/*
 * Prepares the steps of a trip's approval for drawing, each with its icon, its actors and a label
 * for the days it has been waiting. Everything is derived in one computed value, which follows the
 * workflow, the icon table and the side that looks at it. Who acts and how long a step has waited
 * is decided by the shared trip functions; the choice of the label is made here.
 */
import { ChangeDetectionStrategy, Component, booleanAttribute, computed, inject, input } from '@angular/core';
import { FormatService } from '@app/domain/format/format.service';
import { acteurs, hasActeur, joursEnAttente } from '@app/domain/travel/circuit';
import { EtatEtapeVoyage, type WorkflowVoyage } from '@app/domain/travel/workflow.records';
import { DateUtcPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { CircuitRowComponent } from './circuit-row.component';

/** How the state of a step is drawn: traveller and approver have tables of their own. */
export type EtapeIcons = Readonly<
  Partial<Record<EtatEtapeVoyage, { icon: string; color: 'success' | 'danger' | 'dark' }>>
>;

/** The approval of a trip as a chain of steps; those that run side by side branch off. */
@Component({
  selector: 'qel-circuit-voyage',
  templateUrl: './circuit-voyage.component.html',
  styleUrl: './approval-history.component.scss',
  imports: [CircuitRowComponent, DateUtcPipe, TranslatePipe],
  host: { role: 'list' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CircuitVoyageComponent {
  readonly workflow = input.required<WorkflowVoyage>();
  readonly icons = input.required<EtapeIcons>();
  /** An approver looks at it. */
  readonly controle = input(false, { transform: booleanAttribute });

  private readonly format = inject(FormatService);

  /**
   * Each step is copied, so the additions do not end up in the workflow record. A missing list
   * gives no rows, and a state without an entry in the icon table gives an undefined icon.
   */
  protected readonly etapes = computed(() =>
    (this.workflow().listEtapesVisu ?? []).map((etape, index) => ({
      ...etape,
      icon: this.icons()[etape.etat],
      hasActeur: hasActeur(etape),
      acteurs: acteurs(etape, this.controle()),
      attente: this.getNbJoursEnAttenteLabel(index),
    })),
  );

  private getNbJoursEnAttenteLabel(index: number): string {
    const { listEtapesVisu, typeForcage } = this.workflow();
    const etapes = listEtapesVisu ?? [];
    // The index comes from mapping this same list, so the step exists.
    const { etat, numEtape } = etapes[index]!;
    // A label needs a step in progress that is not the submission, in a workflow whose typeForcage
    // is exactly 0; a missing typeForcage gives none either.
    if (etat !== EtatEtapeVoyage.EnCoursDeTraitement || numEtape === 0 || typeForcage !== 0) return '';
    const days = joursEnAttente(etapes, index, this.controle());
    // Compared with undefined because 0 days is a result that gets its label.
    return days === undefined
      ? ''
      : this.format.formatOneOrMany(days, 'etapeEnAttenteWkfJour', 'etapeEnAttenteWkfXJours');
  }
}
