import type { TextKey } from '@app/core/texts/text-key';

interface Sites {
  isCompany: boolean;
  isSite: boolean;
  hasCompany: boolean;
  /** There is a site, and it is on the map. */
  hasSite: boolean;
}

export interface Comparison {
  text: TextKey;
  offersCompany: boolean;
  offersSite: boolean;
}

/** What to say about a work address, and which of the company's addresses may take its place. */
export function comparison({ isCompany, isSite, hasCompany, hasSite }: Sites): Comparison | null {
  if (hasSite && isCompany && isSite) return null;
  return {
    text: textOf(isCompany, hasSite && isSite, hasSite),
    offersCompany: hasCompany && !isCompany,
    offersSite: hasSite && !isSite,
  };
}

function textOf(isCompany: boolean, isSite: boolean, hasSite: boolean): TextKey {
  if (isCompany) return 'sameAdressProSociete';
  if (isSite) return 'sameAdressProEtablissement';
  return hasSite ? 'diffAdressProSocieteEtablissement' : 'diffAdressProSociete';
}
