import type { FieldConfig } from '@app/core/forms/field-config';
import type { SaisieFrais } from '@app/domain/expense-form/saisie-frais.records';
import { hasOtherParts } from './has-other-parts';

/** They carry more than what was entered, and are compared by their parts. */
const PARTS = ['invitationsField', 'justificatifField', 'tvaField'];

function entriesOf(frais: SaisieFrais): string {
  const fields = Object.entries(frais).filter(([name]) => name.endsWith('Field') && !PARTS.includes(name));
  const { fromField, toField, roundTripField } = frais.distancierField ?? {};
  return JSON.stringify([
    ...fields.map(([name, field]) => [name, (field as FieldConfig | null)?.value]),
    ...[fromField, toField, roundTripField].map((field) => field?.value),
    ...(frais.zuFields ?? []).map(({ numero, value }) => [numero, value]),
  ]);
}

/** Whether anything that the user can enter differs. */
export const hasOtherEntries = (a: SaisieFrais, b: SaisieFrais): boolean =>
  hasOtherParts(a, b) || entriesOf(a) !== entriesOf(b);
