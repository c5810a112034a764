import type { TranslateService } from '@app/core/texts/translate.service';
import type { FormatService } from '@app/domain/format/format.service';
import {
  CategorieTypePresta,
  type Prestation,
  TypeAffichageJournee,
  TypePrestation,
} from '@app/domain/travel/prestation.records';

/** In a car of the company's or the traveller's own: it costs nothing and cannot be cancelled. */
export const isOwnDrive = ({ typePrestation }: Prestation): boolean =>
  typePrestation === TypePrestation.VehiculeSociete || typePrestation === TypePrestation.VehiculePersonnel;

/** What stands on the timeline. */
export const isDrawn = ({ isShowOnTimeLine, typePrestation }: Prestation): boolean =>
  isShowOnTimeLine && typePrestation !== TypePrestation.Masquee;

/** What the list of services and documents holds. */
export function countDocsEtServices(prestations: readonly Prestation[]): { nbDocuments: number; nbServices: number } {
  const { Document, Service } = CategorieTypePresta;
  return {
    nbDocuments: prestations.filter(({ categorieTypePresta }) => categorieTypePresta === Document).length,
    nbServices: prestations.filter(
      ({ categorieTypePresta, isShowOnTimeLine }) => categorieTypePresta === Service && !isShowOnTimeLine,
    ).length,
  };
}

/** From where to where; a town that is both stands once. */
export const towns = ({ villeDebut, villeFin }: Prestation): string =>
  [...new Set([villeDebut?.fullName, villeFin?.fullName])].filter(Boolean).join(' - ');

/** When a car is on its way, in one line. */
export function driveTimes(presta: Prestation, translate: TranslateService, format: FormatService): string {
  const [day, lastDay] = [format.formatDateUtc(presta.dateDebut), format.formatDateUtc(presta.dateFin)];
  const [start, end] = [format.formatDateUtc(presta.dateDebut, 'LT'), format.formatDateUtc(presta.dateFin, 'LT')];
  const [du, au, to] = (['du', 'au', 'aAccent'] as const).map((key) => translate.translate(key));
  const le = translate.translate('leDate', day);
  switch (presta.typeAffichageJournee) {
    case TypeAffichageJournee.JourneeEntiere:
      return `${le} - ${translate.translate('journeeEntiere')}`;
    case TypeAffichageJournee.UnJourAvecHeures:
      return `${le} ${translate.translate('de')} ${start} ${to} ${end}`;
    case TypeAffichageJournee.PlusieursJours:
      return `${du} ${day} ${au} ${lastDay}`;
    case TypeAffichageJournee.PlusieursJoursAvecHeures:
      return `${du} ${day} ${start} ${au} ${lastDay} ${end}`;
    case TypeAffichageJournee.UneHeure:
      return `${le} ${to} ${start}`;
    default:
      return '';
  }
}
