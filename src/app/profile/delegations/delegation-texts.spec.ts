/*
 * Checks the sentence that droitsText builds from the rights and the profile access of a
 * delegation.
 */
import type { TranslateService } from '@app/core/texts/translate.service';
import type { Delegation } from '@app/domain/people/delegation.records';
import { droitsText } from './delegation-texts';

/**
 * Puts each key in angle brackets, so a sentence shows which keys were asked for, and in what
 * order.
 */
const translate = { translate: (key: string) => `<${key}>` } as unknown as TranslateService;

// The second row gives its rights in another order than its sentence: the order comes from the
// table, not from the delegation.
it.each([
  ['', { typeAccesProfil: 0 }],
  [
    '<autorisePour> <saisieVoyage>, <controleNoteDeFrais>, <avanceDemande>',
    { typeAccesProfil: 0, droitAvanceDemande: true, droitExpenseControle: true, droitTravelSaisie: true },
  ],
  [
    '<autorisePour> <profilDelegationGestion> <parametrage>, <2419> <profilDelegationComplet>',
    { typeAccesProfil: 3, droitParam: true },
  ],
  ['<autorisePour> <2419> <profilDelegationComplet>', { typeAccesProfil: 1 }],
  ['<autorisePour> <2419> <profilDelegationComplet> + <profilCartesPaiement>', { typeAccesProfil: 2 }],
])('says %s', (sentence, delegation) => {
  expect(droitsText(delegation as Delegation, translate)).toBe(sentence);
});
