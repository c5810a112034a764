/*
 * Builds the texts about a delegation: the sentence of its rights, the question asked before
 * access to the profile, and the explanation of an access already decided. Each function takes the
 * translate service from its caller and looks texts up by key, so nothing is kept between calls.
 * Most wording comes in two forms, with and without payment cards.
 */
import type { Personne } from '@app/core/records';
import type { TextKey } from '@app/core/texts/text-key';
import type { TranslateService } from '@app/core/texts/translate.service';
import type { FormatService } from '@app/domain/format/format.service';
import {
  AutorisationProfilComplet,
  type Delegation,
  type DroitDelegue,
  TypeAccesProfil,
} from '@app/domain/people/delegation.records';

/**
 * The order of the rows is the order of the rights in the sentence. Keys that share a row are
 * joined by a space into one right, as for droitParam.
 */
const DROITS: readonly (readonly [DroitDelegue, ...TextKey[]])[] = [
  ['droitTravelSaisie', 'saisieVoyage'],
  ['droitExpenseSaisie', 'saisieNoteDeFrais'],
  ['droitInvoiceSaisie', 'saisieFacture'],
  ['droitTravelControle', 'controleVoyage'],
  ['droitExpenseControle', 'controleNoteDeFrais'],
  ['droitInvoiceControle', 'controleFacture'],
  ['droitAvanceDemande', 'avanceDemande'],
  ['droitTravelServiceVoyage', 'gestionServiceVoyages'],
  ['droitAvanceControle', 'gestionAvance'],
  ['droitParam', 'profilDelegationGestion', 'parametrage'],
];

/** What the replacement may do, in one sentence; empty when he may do nothing. */
export function droitsText(delegation: Delegation, translate: TranslateService): string {
  const words = (...keys: TextKey[]) => keys.map((key) => translate.translate(key)).join(' ');
  // A flag that is false or absent drops its row. The flag's own name is skipped, so only the text
  // keys reach words.
  const rights = DROITS.filter(([droit]) => delegation[droit]).map(([, ...keys]) => words(...keys));
  // Every type but AucunAcces adds the profile to the rights, ValeurGlobale included.
  if (delegation.typeAccesProfil !== TypeAccesProfil.AucunAcces) {
    const cards = hasCards(delegation) ? ` + ${words('profilCartesPaiement')}` : '';
    // The cards are added to the same entry, not pushed as another, so they follow a plus sign and
    // not a comma. With type 2 and no other right, the sentence is autorisePour, then 2419
    // profilDelegationComplet + profilCartesPaiement.
    rights.push(words('2419', 'profilDelegationComplet') + cards);
  }
  return rights.length ? `${words('autorisePour')} ${rights.join(', ')}` : '';
}

/** The extent of the access to the profile. */
export const ACCES_TEXTS: Readonly<Record<TypeAccesProfil, TextKey>> = {
  [TypeAccesProfil.AucunAcces]: '',
  [TypeAccesProfil.AccesProfilMaisPasCarte]: 'accesProfilLight',
  [TypeAccesProfil.AccesProfilEtCarte]: 'accesProfilEtCarteLight',
  [TypeAccesProfil.ValeurGlobale]: '',
};

/** Asked before the replacement gets access to the profile. */
export function accesQuestion(
  { nom, prenom }: Personne,
  hasCards: boolean,
  translate: TranslateService,
): { header: string; message: string } {
  // Only the application's own texts may hold bold words: a sign of no width keeps a name from being read as markup.
  const name = `${nom} ${prenom}`.replaceAll('<', '<\u2060');
  // Here hasCards is the parameter, which hides the function of the same name at the end of the
  // file.
  const request = hasCards ? 'demandeAutorisationMessageAvecCarte' : 'demandeAutorisationMessage';
  return {
    header: translate.translate(hasCards ? 'demandeAutorisationAvecCarteTitre' : 'demandeAutorisationTitre'),
    message: [
      translate.translate(request, name),
      translate.translate('demandeAutorisationMessage2'),
      '',
      translate.translate('demandeAutorisationMessage3'),
    ].join('<br>'),
  };
}

/** What the user should know before he withdraws the access to his profile, or grants it again: a title and lines. */
export function accesExplanation(delegation: Delegation, translate: TranslateService, format: FormatService): string[] {
  const { nom, prenom, code } = delegation.personneRemplacant;
  const { dateAccordDelegationProfil, dateCreation, dateDebut, dateFin } = delegation;
  // The names on the left match the dates on the right by position only, so both lists must change
  // together.
  const [granted, created, start, end] = [dateAccordDelegationProfil, dateCreation, dateDebut, dateFin].map((date) =>
    format.formatDay(date),
  );
  const isGranted = delegation.autorisationProfilComplet === AutorisationProfilComplet.Autorise;
  const pick = (withCards: TextKey, without: TextKey) => (hasCards(delegation) ? withCards : without);
  // Two yes-or-no choices, granted and with cards, select one of four texts.
  const history = isGranted
    ? pick('libelleAutorisationDelegationProfilDonneeEtCarte', 'libelleAutorisationDelegationProfilDonnee')
    : pick('libelleRefusDelegationProfilDonneeEtCarte', 'libelleRefusDelegationProfilDonnee');
  // The title has to stay first, with the lines after it. The values after a key are passed by
  // position, so their order matters as well.
  return [
    translate.translate(pick('demandeAutorisationAvecCarteTitre', 'demandeAutorisationTitre')),
    translate.translate(history, granted, created, nom, prenom, code, start, end),
    translate.translate(isGranted ? 'autorisationDelegationProfil' : 'refusDelegationProfil'),
    translate.translate(
      pick('avertissementDelegationProfilEtCarte', 'avertissementDelegationProfil'),
      nom,
      prenom,
      code,
    ),
  ];
}

/**
 * A const is not hoisted with its value, but the functions above read it only when they are
 * called, after the module has run.
 */
const hasCards = ({ typeAccesProfil }: Delegation): boolean => typeAccesProfil === TypeAccesProfil.AccesProfilEtCarte;
