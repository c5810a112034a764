import dayjs from 'dayjs';
import { PickType } from '@app/domain/picking/picker-entry';
import type { FormatService } from '@app/domain/format/format.service';
import { Utils } from '@app/domain/format/utils';
import type { CodeLibelle } from '@app/core/records';
import type { TextKey } from '@app/core/texts/text-key';

/** What the picker itself reads of the items; each kind has some of it. */
export interface PickItem extends CodeLibelle {
  nom?: string | null;
  prenom?: string | null;
  /** Among the signatories of a step: one of those who usually sign. */
  principal?: boolean;
  typeSignataire?: number;
  isGroupeSignataire?: boolean;
  /** The person behind a candidate for a trip's approval, who has no identifier in the directory. */
  signataire?: { id: number } | null;
  /** A name of the toolkit's icons. */
  icon?: string;
  /** Classes of an icon font. */
  qelIcon?: string;
}

export const PickerTitles: Readonly<Partial<Record<PickType, TextKey>>> = {
  [PickType.Devise]: 'selectDevise',
  [PickType.Pays]: 'selectPays',
  [PickType.Lieu]: 'selectLieu',
  [PickType.Service]: 'selectService',
  [PickType.Dossier]: 'selectDossier',
  [PickType.Dossier2]: 'selectDossier2',
  [PickType.Dossier3]: 'selectDossier3',
  [PickType.TypeNote]: 'selectTypeNote',
  [PickType.Nature]: 'selectNature',
  [PickType.Adresse]: 'selectionAdresse',
  [PickType.Vehicule]: 'selectVehicule',
  [PickType.Signataire]: 'selectSignataire',
  [PickType.Zu]: 'selectionZu',
  [PickType.Voyage]: 'selectionVoyage',
  [PickType.TrajetsType]: 'selectTrajetsType',
  [PickType.DestinationPerdiem]: 'selectDestinationPerdiem',
  [PickType.Langue]: 'langue',
  [PickType.TypeCarburant]: 'typeCarburant',
  [PickType.DelegationRemplacant]: 'remplacants',
  [PickType.Personne]: 'selectPersonne',
  [PickType.Adresse1]: 'selectAdresse1',
  [PickType.Ville]: 'selectVille',
  [PickType.PersoneVehicule]: 'ajouterPersonneApp',
  [PickType.VoyageAvance]: 'selectionVoyage',
  [PickType.ModeReglement]: 'avanceTypeReglement',
  [PickType.Voyageur]: 'selectionVoyageur',
  [PickType.TypeVoyage]: 'typeDeVoyage',
  [PickType.GroupeDeSignataires]: 'groupeDeSignataires',
  [PickType.Etablissement]: 'selectEtablissement',
  [PickType.Societe]: 'selectSociete',
  [PickType.DossierSupp]: 'selectDossierSupp',
  [PickType.SignataireTravel]: 'selectSignataire',
};

/** Lists of persons, whose rows can lead to a contact card. */
export const isPersonList = (type: PickType): boolean =>
  [PickType.Signataire, PickType.DelegationRemplacant, PickType.PersoneVehicule, PickType.SignataireTravel].includes(
    type,
  );

export const hasContact = (type: PickType, item: PickItem): boolean => {
  if (type === PickType.Signataire) return item.typeSignataire === 1;
  if (type === PickType.SignataireTravel) return !item.isGroupeSignataire;
  return isPersonList(type);
};

/** The candidates for an approval: all of them come with the first page. */
export const comesWhole = (type: PickType): boolean =>
  type === PickType.Signataire || type === PickType.SignataireTravel;

/** Lists so long that there is nothing to show before something is typed. */
export const needsTerm = (type: PickType): boolean =>
  [PickType.DestinationPerdiem, PickType.Ville, PickType.Adresse1].includes(type);

/** Short lists, shown whole. */
export const hasSearch = (type: PickType): boolean => ![PickType.VoyageAvance, PickType.ModeReglement].includes(type);

/** Text of a row when the opener gives none. */
export function defaultText(type: PickType, item: PickItem, format: FormatService): string {
  switch (type) {
    case PickType.Devise:
      return format.formatDevise(item, dayjs.locale());
    case PickType.Pays:
      return format.formatPays(item);
    case PickType.Lieu:
      return format.formatLieu(item);
    case PickType.Service:
      return format.formatService(item);
    case PickType.Dossier:
    case PickType.Dossier2:
    case PickType.Dossier3:
    case PickType.DossierSupp:
      return format.formatDossier(item);
    case PickType.TypeNote:
      return format.formatTypeNote(item);
    case PickType.Nature:
      return format.formatNature(item);
    case PickType.Langue:
    case PickType.TypeCarburant:
      return item.libelle ?? '';
    case PickType.DelegationRemplacant:
      return joined(' ', item.prenom, item.nom);
    case PickType.Personne:
      return joined(' - ', joined(' ', item.nom, item.prenom), item.codeSoc);
    case PickType.Etablissement:
      return format.formatAuditCodeLibelleCodeSoc(item);
    case PickType.Societe:
      return format.formatSociete(item);
    default:
      return Utils.formatCodeLibelle(item);
  }
}

const joined = (separator: string, ...parts: (string | null | undefined)[]): string =>
  parts.filter(Boolean).join(separator);
