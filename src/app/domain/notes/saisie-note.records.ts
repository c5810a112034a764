import type { FieldConfig } from '@app/core/forms/field-config';
import type { CodeLibelle } from '@app/core/records';
import type { VoyageNote } from '@app/domain/reference/reference.records';
import type { Imputation } from './notes.records';

/** How the back-end wants a field shown. */
export enum TypeDisplay {
  obligatoire = 1,
  visible = 2,
  nonVisible = 3,
  msgConf = 4,
  eclatementFacultatif = 5,
  obligAvecEclatement = 6,
}

/** Whether a note may be shared between several services or files. */
export enum TypeEclatement {
  Aucun = 0,
  LectureSeule = 1,
  Modifiable = 2,
}

/** A service or file with its share of the note. */
export interface Eclatement extends Imputation {
  /** In whole percent. */
  affectation: number;
  /** All shares, the main one first; only the field's own value has them. */
  eclatements?: Eclatement[] | null;
}

type Champ<T> = FieldConfig<T | null> & { typeDisplay?: TypeDisplay };

export type EclatementConfig = Champ<Eclatement> & { eclatementType: TypeEclatement };

export type DateImputationConfig = FieldConfig<string | null> & {
  /** 1 a day, 2 a month, 3 a week. */
  typeFormat: number;
};

/** The header of a note in its form. */
export interface SaisieNote {
  typeNoteField: Champ<CodeLibelle>;
  dateField: DateImputationConfig;
  missionField: Champ<VoyageNote>;
  serviceField: EclatementConfig;
  dossier1Field: EclatementConfig;
  dossier2Field: Champ<Imputation>;
  dossier3Field: Champ<Imputation>;
  dossierSuppletifField: Champ<Imputation> & {
    /** Follows the first file. */
    initFromD1?: boolean;
  };
  descriptifField: Champ<string>;
  documentJointField: Champ<{ fileName: string }>;
}

/** The header as it is saved. Every id is 0 for none. */
export interface SauvegardeNote {
  idTypeNote: number;
  /** The day, at midnight in UTC. */
  date: string | null;
  idService: number;
  idDossier1: number;
  idDossier2: number;
  idDossier3: number;
  idDossierSuppletif: number;
  dossiersEclat?: Eclatement[] | null;
  service: Pick<Eclatement, 'id' | 'code' | 'libelle' | 'eclatements'>;
  descriptif?: string | null;
  idMission: number;
  documentJointFileName?: string;
}
