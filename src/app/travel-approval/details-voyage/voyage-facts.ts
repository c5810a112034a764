/*
 * Builds the list of facts about a trip in the order in which they are shown. Each entry is a list
 * of none, one or several facts spread into the result, so what is not set leaves no gap. Most go
 * through `fact`, which drops empty values; split files and departments go through `shares`, and
 * the company's own fields are mapped directly.
 */
import type { CodeLibelle } from '@app/core/records';
import type { TextKey } from '@app/core/texts/text-key';
import type { TranslateService } from '@app/core/texts/translate.service';
import type { FormatService } from '@app/domain/format/format.service';
import type { PartImputation } from '@app/domain/notes/notes.records';
import { nomPrenom } from '@app/domain/people/nom-prenom';
import type { VoyageControle } from '@app/domain/travel/controle.records';
import { type Fact, factOf } from '../facts/fact';

/**
 * The `typeZu` of a field whose value is formatted as a date; other values are shown as they came.
 */
const DATE = 2;

/** What an approver may want to know of a trip beside its stages, without what is not set. */
export function voyageFacts(voyage: VoyageControle, translate: TranslateService, format: FormatService): Fact[] {
  const fact = factOf(translate);
  const date = (value?: string | null) => format.formatDateUtc(value, 'LLL');
  const file = (item: CodeLibelle) => format.formatDossier(item);
  const service = (item: CodeLibelle) => format.formatService(item);
  const { budgetEstime: budget, dossier1, dossier1Eclate, dossier2, dossier3, serviceEclate } = voyage;

  // Dates and towns are left out when the stages are shown. An estimated budget of 0 still
  // appears, because the object is tested and its formatted text is not empty. Fields from
  // `listZu` keep their line even without a value, and their labels are not translated.
  return [
    ...fact('auteurVoyage', nomPrenom(voyage.auteur)),
    ...fact('dateDeCreation', date(voyage.dateCreation)),
    ...(voyage.afficherLesSegments
      ? []
      : [
          ...fact('dateDebut', date(voyage.dateDebut)),
          ...fact('dateFin', date(voyage.dateFin)),
          ...fact('villeDeDepart', voyage.villeDepart?.libelle),
          ...fact('destinationPrincipale', voyage.villeDestination?.libelle),
        ]),
    ...fact('budgetEstime', budget && format.formatCurrency(budget.montant, budget.devise.code)),
    ...(dossier1Eclate
      ? shares('dossier1', dossier1Eclate.value, file, dossier1, 'dossierPrincipal')
      : named('dossier1', dossier1)),
    ...named('dossier2', dossier2),
    ...named('dossier3', dossier3),
    ...(serviceEclate?.isVisible
      ? shares('service', serviceEclate.value, service, voyage.service, 'servicePrincipal')
      : fact('service', voyage.service && service(voyage.service))),
    ...fact('remarqueInterne', voyage.remarqueInterne),
    ...voyage.listZu.map(({ libelle, typeZu, valeur }) => ({
      label: libelle,
      value: typeZu === DATE ? format.formatDateUtc(valeur) : (valeur ?? ''),
    })),
  ];

  // A file without a label counts as not set, even when the format would show only its code.
  function named(label: TextKey, item?: CodeLibelle | null): Fact[] {
    return item?.libelle ? fact(label, file(item)) : [];
  }

  /** Each share is a fact of its own; among several the main one is marked. */
  function shares(
    label: TextKey,
    parts: readonly PartImputation[],
    textOf: (item: CodeLibelle) => string,
    main: CodeLibelle | null | undefined,
    hint: TextKey,
  ): Fact[] {
    // A single share is shown without its percentage or mark. With shares of 30 and 70 both
    // percentages appear, and the one whose id is that of `main` gets `info`. No shares give no
    // facts.
    const isWhole = parts.length === 1;
    return parts.map((part) => ({
      label: translate.translate(label),
      value: isWhole ? textOf(part) : `${textOf(part)} (${part.affectation}%)`,
      ...(!isWhole && part.id === main?.id && { info: translate.translate(hint) }),
    }));
  }
}
