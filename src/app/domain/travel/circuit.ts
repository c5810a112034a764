import dayjs from 'dayjs';
import { nomPrenom } from '@app/domain/people/nom-prenom';
import { type ActeurEtape, EtatEtapeVoyage, type EtapeVisu } from './workflow.records';

/** A line that says who approves or approved, behind "by" or "for" where it needs one. */
export interface LigneActeur {
  prefix?: 'par' | 'pour';
  text: string;
}

/** A record without a person has the number 0, or is not there at all. */
const somebody = (person?: ActeurEtape | null): ActeurEtape | undefined => (person?.id ? person : undefined);

/** Whether there is anybody to name at all. */
export const hasActeur = ({ signataire, userAction }: EtapeVisu): boolean =>
  !!somebody(userAction) || !!signataire?.isGroupeSignataire || !!signataire?.libelle;

/** Who approves a step: the person or group it is meant for, and who decided in whose name. */
export function acteurs(etape: EtapeVisu): LigneActeur[] {
  const { signataire } = etape;
  const inNameOf = somebody(etape.userAction);
  const by = somebody(etape.userLog);
  const isDelegated = !!inNameOf && !!by && inNameOf.id !== by.id;
  const lines: LigneActeur[] = signataire?.isGroupeSignataire
    ? [
        { text: signataire.libelle ?? '' },
        { prefix: 'par', text: nomPrenom(isDelegated ? by : inNameOf) },
        { prefix: 'pour', text: isDelegated ? nomPrenom(inNameOf) : '' },
      ]
    : isDelegated
      ? [{ text: nomPrenom(by) }, { prefix: 'pour', text: nomPrenom(inNameOf) }]
      : [{ text: nomPrenom(signataire ? signataire.signataire : inNameOf) }];
  return [...lines, { text: functionOf(etape) }].filter(({ text }) => text);
}

/** What the approver is in the company, while his decision is awaited. */
function functionOf({ etat, isMultiProcess, numEtape, signataire, typeForcage }: EtapeVisu): string {
  const isDecided = etat === EtatEtapeVoyage.Validee || etat === EtatEtapeVoyage.Refusee;
  const isPerson = !!signataire?.groupeSignataire && !signataire.groupeSignataire.libelle;
  return isPerson && !isMultiProcess && numEtape !== 0 && !isDecided && typeForcage === 0
    ? (signataire.libelle ?? '')
    : '';
}

/** For how many whole days the step has waited: since the last decision before it. Nothing when that is not known. */
export function joursEnAttente(etapes: readonly EtapeVisu[], index: number): number | undefined {
  const [before] = etapes
    .slice(0, index)
    .filter(({ dateAction, isMultiProcess }) => !!dateAction && !isMultiProcess)
    .slice(-1);
  return before && dayjs().diff(before.dateAction, 'day');
}
