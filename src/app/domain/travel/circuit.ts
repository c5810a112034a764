import dayjs from 'dayjs';
import utc from 'dayjs/plugin/utc';
import { nomPrenom } from '@app/domain/people/nom-prenom';
import { type ActeurEtape, EtatEtapeVoyage, type EtapeVisu } from './workflow.records';

dayjs.extend(utc);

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

/**
 * Who approves a step: the person or group it is meant for, and who decided in whose name. Other approvers read more
 * about a person than the traveller.
 */
export function acteurs(etape: EtapeVisu, forApprover = false): LigneActeur[] {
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
      : [{ text: signataire ? nameOf(signataire.signataire, forApprover) : nomPrenom(inNameOf) }];
  return [...lines, { text: functionOf(etape) }].filter(({ text }) => text);
}

const nameOf = (person: NonNullable<EtapeVisu['signataire']>['signataire'], forApprover: boolean): string =>
  [nomPrenom(person), forApprover && person?.libelle].filter(Boolean).join(' ');

/** What the approver is in the company, while his decision is awaited. */
function functionOf({ etat, isMultiProcess, numEtape, signataire, typeForcage }: EtapeVisu): string {
  const isDecided = etat === EtatEtapeVoyage.Validee || etat === EtatEtapeVoyage.Refusee;
  const isPerson = !!signataire?.groupeSignataire && !signataire.groupeSignataire.libelle;
  return isPerson && !isMultiProcess && numEtape !== 0 && !isDecided && typeForcage === 0
    ? (signataire.libelle ?? '')
    : '';
}

/**
 * For how many whole days the step has waited: since the last decision before it, which for an approver must be the
 * one right before. Nothing when that is not known.
 */
export function joursEnAttente(etapes: readonly EtapeVisu[], index: number, forApprover = false): number | undefined {
  if (forApprover) {
    const previous = etapes[index - 1];
    const since = previous?.isMultiProcess ? null : previous?.dateAction;
    return since ? dayjs.utc().diff(dayjs.utc(since), 'day') : undefined;
  }
  const [before] = etapes
    .slice(0, index)
    .filter(({ dateAction, isMultiProcess }) => !!dateAction && !isMultiProcess)
    .slice(-1);
  return before && dayjs().diff(before.dateAction, 'day');
}
