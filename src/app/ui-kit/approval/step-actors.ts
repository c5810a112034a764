import type { Personne } from '@app/core/records';
import { type EtapeWorkflow, TypeSignataire } from '@app/domain/approval/workflow.records';

/** Stands for the back-end itself, which may decide without anybody. */
export const AUTOMATIC = 2;

/** A person or a group, after "by" or "for". */
export interface Actor {
  word?: 'par' | 'pour';
  name: string;
}

/** Who took or takes a step, in whose name, and who was expected to. */
export function actorsOf(etape: EtapeWorkflow, nameOf: (person: Personne) => string): Actor[] {
  const { numEtape, signataire, signataireLog: log, signataireAction: action } = etape;
  const principal: Actor[] = action && action.id !== log?.id ? [{ word: 'pour', name: nameOf(action) }] : [];
  if (numEtape === 0) return [...(log ? [{ word: 'par' as const, name: nameOf(log) }] : []), ...principal];

  const isGroup = signataire.typeSignataire === TypeSignataire.Groupe;
  if (log && (log.id === AUTOMATIC || (!isGroup && action?.id !== log.id))) {
    return [{ name: nameOf(log) }, { word: 'pour', name: signataire.libelle }];
  }
  const expected = { name: signataire.libelle };
  return isGroup && log?.nomPrenomMatricule ? [expected, { word: 'par', name: nameOf(log) }, ...principal] : [expected];
}
