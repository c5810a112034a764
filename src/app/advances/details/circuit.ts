import { type EtapeAvance, EtatEtapeAvance } from '@app/domain/advances/advances.records';
import { EtatEtapeWorkflow, type EtapeWorkflow } from '@app/domain/approval/workflow.records';

const ETATS: Readonly<Partial<Record<EtatEtapeAvance, EtatEtapeWorkflow>>> = {
  [EtatEtapeAvance.AttenteGestAvance]: EtatEtapeWorkflow.EnCours,
  [EtatEtapeAvance.Validee]: EtatEtapeWorkflow.TermineValide,
  [EtatEtapeAvance.Refusee]: EtatEtapeWorkflow.TermineRefuse,
};

/** The approval of an advance in the words of a note's. Its last step is the manager's of all advances. */
export const circuitOf = (etapes: readonly EtapeAvance[], gestionnaire: string): EtapeWorkflow[] =>
  etapes.map((etape, index) => ({
    ...etape,
    etat: ETATS[etape.etat] ?? EtatEtapeWorkflow.PasCommence,
    libEntite: [etape.libEntite, index === etapes.length - 1 && gestionnaire].filter(Boolean).join(' - '),
    signataire: { libelle: etape.signataire?.nomPrenom ?? '', typeSignataire: etape.signataire?.typeSignataire },
    signataireLog: etape.signataireLog && { ...etape.signataireLog, nomPrenomMatricule: etape.signataireLog.nom },
  }));
