import type { EtapeASigner, Signataire } from './workflow.records';

/** What is kept of a candidate who was chosen. */
export const signatoryOf = ({ id, idEntite, libelle, typeSignataire }: Signataire): Signataire => ({
  id,
  idEntite,
  libelle,
  typeSignataire,
});

export const hasSignataire = ({ signataire }: EtapeASigner): boolean => !!signataire?.id && !!signataire.libelle;

/** The other steps that the signatory of this one was chosen for. */
const othersOf = (etape: EtapeASigner, etapes: readonly EtapeASigner[]): EtapeASigner[] =>
  hasSignataire(etape)
    ? etapes.filter(({ numero, signataire }) => numero !== etape.numero && signataire?.id === etape.signataire?.id)
    : [];

/** The step will be dropped, because its signatory signs elsewhere. This stops nothing. */
export function isDropped(etape: EtapeASigner, etapes: readonly EtapeASigner[]): boolean {
  const other = othersOf(etape, etapes)[0];
  return etape.supDblSign && !!other && (!other.supDblSign || other.numero < etape.numero);
}

/** The same for an advance: any other step of the signatory will do. */
export const isDroppedFromAdvance = (etape: EtapeASigner, etapes: readonly EtapeASigner[]): boolean =>
  etape.supDblSign && othersOf(etape, etapes).some(({ numero, supDblSign }) => !supDblSign || numero < etape.numero);

/** One signatory for two steps that both stay: the note cannot go like this. */
export const isRepeated = (etape: EtapeASigner, etapes: readonly EtapeASigner[]): boolean =>
  !etape.supDblSign && othersOf(etape, etapes).some(({ supDblSign }) => !supDblSign);

/** The same as isDropped on the page that has all steps in one: any step up to this one will do. */
export const isDroppedOnOnePage = (etape: EtapeASigner, etapes: readonly EtapeASigner[]): boolean =>
  etape.supDblSign && othersOf(etape, etapes).some((other) => etapes.indexOf(other) < etape.numero);

/** The one among the candidates whom the company prefers. */
export function preferred(candidates: readonly Signataire[]): Signataire | undefined {
  const main = candidates.filter(({ principal }) => principal);
  return main.length === 1 ? main[0] : undefined;
}

/** The same, or the only candidate that there is. */
export const evident = (candidates: readonly Signataire[]): Signataire | undefined =>
  preferred(candidates) ?? (candidates.length === 1 ? candidates[0] : undefined);
