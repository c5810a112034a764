import type { PagedResult } from '@app/core/http/envelopes';
import { containing, onePage } from '@app/domain/reference/local-filters';
import type { SignataireVoyage } from '@app/domain/travel/workflow.records';

/** The candidates for an approval that match what was typed: first the persons, then the groups. */
export function filterSignataires(
  signataires: readonly SignataireVoyage[],
  term: string,
): PagedResult<SignataireVoyage> {
  const matching = (isGroup: boolean, textOf: (signataire: SignataireVoyage) => string | null | undefined) => {
    const candidates = signataires.filter(({ isGroupeSignataire }) => !!isGroupeSignataire === isGroup);
    // Who has no text to search in is always offered.
    return containing(candidates, term, (candidate) => [textOf(candidate) ?? term]);
  };
  return onePage([
    ...matching(false, ({ signataire }) => signataire?.nomPrenomMatricule),
    ...matching(true, ({ groupeSignataire }) => groupeSignataire?.libelle),
  ]);
}
