export const SignatoryKind = { person: 1, group: 2 } as const;

/** Somebody who can decide about a note or an advance. */
export interface Signatory {
  id: number;
  idEntite: number;
  libelle: string;
  typeSignataire: number;
  principal: boolean;
}

/** One who was chosen for a step. */
export type Signature = Signatory & { label: string };
