/*
 * Runs through the combinations of overrun, nature and exceptional flag that lead to different
 * texts.
 */
import type { ConsultationFrais } from '@app/domain/notes/consultation-frais.records';
import { TypeNature } from '@app/domain/reference/reference.records';
import { depassementText } from './depassement';

const { Fixe, TotalParNombre } = TypeNature;

// The first number is the kind of overrun: 0 gives no text, 1 warns, 2 blocks. The nature changes
// the text in one case, a warning that is not exceptional.
it.each([
  [0, Fixe, true, null],
  [1, TotalParNombre, true, 'alerteDepassementLimAvertExceptionnel'],
  [1, TotalParNombre, false, 'alerteDepassementLimAvertSansMontant'],
  [1, Fixe, true, 'alerteDepassementLimAvertExceptionnel'],
  [1, Fixe, false, 'alerteDepassementLimAvert'],
  [2, TotalParNombre, true, 'alerteDepassementLimBloqExceptionnel'],
  [2, TotalParNombre, false, 'alerteDepassementLimBloqExcedent'],
])('overrun %i of nature %i, exceptional %s: %s', (typDepas, typeNature, fraisExceptionnel, text) => {
  // Just the three fields that the function reads.
  const frais = { typDepas, typeNature, fraisExceptionnel } as ConsultationFrais['frais'];
  expect(depassementText({ frais })).toBe(text);
});
