/*
 * Shows fixed samples of an approval: rows of a circuit in different states, then a history of
 * three steps. The rows are written out in the template, while the history is fed from `etapes`.
 * Nothing is loaded or saved.
 */
import { Component } from '@angular/core';
import { EtatEtapeWorkflow, type EtapeWorkflow, TypeSignataire } from '@app/domain/approval/workflow.records';
import { ApprovalHistoryComponent } from '../approval/approval-history.component';
import { CircuitRowComponent } from '../approval/circuit-row.component';

/**
 * Fills both signataireLog and signataireAction of the finished step, so the two agree there.
 */
const MANAGER = { id: 14, nom: 'Fontaine', prenom: 'Hanna', matricule: '10014' };
/**
 * All three steps share this one object, so an edit here shows in each of them.
 */
const SIGNATAIRE = { libelle: 'Hanna Fontaine', typeSignataire: TypeSignataire.Personne };

/** Who will approve, and who has. */
@Component({
  selector: 'app-approval-samples',
  template: `
    <div role="list">
      <qel-circuit-row hasChoice canChoose [numero]="1">Hanna Fontaine</qel-circuit-row>
      <qel-circuit-row canChoose [numero]="2" [problems]="['Signataire : ce champ est obligatoire.']" />
      <qel-circuit-row [numero]="3">Direction</qel-circuit-row>
      <qel-circuit-row branch icon="radio-button-on" color="dark">Comptabilité</qel-circuit-row>
      <qel-circuit-row branch icon="radio-button-off" color="dark">Achats</qel-circuit-row>
    </div>
    <qel-approval-history [etapes]="etapes" />
  `,
  styles: `
    :host > * {
      display: block;
      margin-bottom: var(--space-3);
      padding: var(--space-4);
      border-radius: var(--radius-l);
      background: var(--color-surface);
    }
  `,
  imports: [ApprovalHistoryComponent, CircuitRowComponent],
})
export class ApprovalSamplesComponent {
  /**
   * One step in each of three states: finished and approved, in progress, not begun. Only the
   * finished one has an actor and a date. That date is the moment the component is created, so it
   * differs at each visit.
   */
  protected readonly etapes: EtapeWorkflow[] = [
    {
      numEtape: 0,
      etat: EtatEtapeWorkflow.TermineValide,
      signataire: SIGNATAIRE,
      signataireLog: MANAGER,
      signataireAction: MANAGER,
      dateAction: new Date().toISOString(),
    },
    { numEtape: 1, etat: EtatEtapeWorkflow.EnCours, libEntite: 'Direction', signataire: SIGNATAIRE },
    { numEtape: 2, etat: EtatEtapeWorkflow.PasCommence, signataire: SIGNATAIRE },
  ];
}
