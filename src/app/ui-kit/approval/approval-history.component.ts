/*
 * Turns the steps of an approval into what their rows show: a marker for the state, the people
 * behind the step and the days it has been waiting. Who is named is decided by actorsOf, which
 * calls back here for the wording of a name. The waiting is counted from the neighbouring step, so
 * the steps have to arrive in their order.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import dayjs from 'dayjs';
import type { Personne } from '@app/core/records';
import { TranslateService } from '@app/core/texts/translate.service';
import { EtatEtapeWorkflow, type EtapeWorkflow } from '@app/domain/approval/workflow.records';
import { FormatService } from '@app/domain/format/format.service';
import { DateUtcPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { CircuitRowComponent } from './circuit-row.component';
import { AUTOMATIC, actorsOf } from './step-actors';

const MARKERS: Readonly<Record<EtatEtapeWorkflow, { icon: string; color: 'success' | 'danger' | 'dark' }>> = {
  [EtatEtapeWorkflow.PasCommence]: { icon: 'radio-button-off', color: 'dark' },
  [EtatEtapeWorkflow.EnCours]: { icon: 'radio-button-on', color: 'dark' },
  [EtatEtapeWorkflow.TermineValide]: { icon: 'checkmark-circle-outline', color: 'success' },
  [EtatEtapeWorkflow.TermineAnnule]: { icon: 'close-circle-outline', color: 'danger' },
  [EtatEtapeWorkflow.TermineRefuse]: { icon: 'close-circle-outline', color: 'danger' },
};

/** How far something has come on its way through its approvers. */
@Component({
  selector: 'qel-approval-history',
  templateUrl: './approval-history.component.html',
  styleUrl: './approval-history.component.scss',
  imports: [CircuitRowComponent, DateUtcPipe, TranslatePipe],
  host: { role: 'list' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ApprovalHistoryComponent {
  /** In their order, the submission first. */
  readonly etapes = input.required<readonly EtapeWorkflow[]>();
  readonly dateFormat = input('LLL');

  private readonly format = inject(FormatService);
  private readonly translate = inject(TranslateService);

  protected marker({ etat, numEtape }: EtapeWorkflow) {
    // Step 0 is the submission. Once done it gets an arrow of its own; in another state it is
    // marked like the other steps.
    const isSubmission = numEtape === 0 && etat === EtatEtapeWorkflow.TermineValide;
    return isSubmission ? { icon: 'chevron-forward-circle-outline', color: 'success' as const } : MARKERS[etat];
  }

  protected actors(etape: EtapeWorkflow) {
    // The staff number is added just for whoever handed in. Comparing objects works because
    // actorsOf passes on the very objects of the step.
    return actorsOf(etape, (person) => this.nameOf(person, etape.numEtape === 0 && person === etape.signataireLog));
  }

  /** A step waits since the one before it was dealt with. */
  protected waiting(index: number): string {
    // The first step has none before it, so index - 1 finds nothing and no waiting is shown.
    const since = this.etapes()[index - 1]?.dateAction;
    if (this.etapes()[index]?.etat !== EtatEtapeWorkflow.EnCours || !since) return '';
    // Counts whole days: 47 hours give 1, 49 give 2. A date ahead of the device's clock counts as
    // 0 instead of a negative number.
    const days = Math.max(0, dayjs().diff(dayjs.utc(since), 'day'));
    return this.format.formatOneOrMany(days, 'etapeEnAttenteWkfJour', 'etapeEnAttenteWkfXJours');
  }

  private nameOf({ id, matricule, nom, prenom }: Personne, withNumber: boolean): string {
    if (id === AUTOMATIC) return this.translate.translate('autoValidation');
    // Missing parts, and the false that stands for an unwanted number, are dropped before joining,
    // so no stray blanks remain: "Fontaine A. (14)" or "Fontaine A.".
    return [nom, prenom, withNumber && matricule && `(${matricule})`].filter(Boolean).join(' ');
  }
}
