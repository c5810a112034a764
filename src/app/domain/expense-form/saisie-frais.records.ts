import type { FieldConfig } from '@app/core/forms/field-config';
import type { CodeLibelle, Devise } from '@app/core/records';
import type { Absence } from '@app/domain/format/absences';
import type { TrajetType } from '@app/domain/reference/reference.records';
import type {
  DistancierConfig,
  InvitesConfig,
  JustifConfig,
  MontantConfig,
  MontantDeviseConfig,
  NatureConfig,
  NombreConfig,
  RemarqueConfig,
  TvaConfig,
  UniteCours,
  VehiculeConfig,
  Zone,
} from './champs.records';

/** How the expense form was opened. */
export enum OrigineSaisieFrais {
  New = 0,
  Edit = 1,
  GedJustif = 2,
  FraisCarte = 3,
  FraisRefuse = 4,
  Dupliquer = 5,
  IndemKilo = 6,
  EditControle = 7,
  EditControleCalendaire = 8,
  EditCalendaire = 9,
  DupliquerCalendaire = 10,
}

/** Field of the expense form, as each change names it. */
export enum ChampFrais {
  NonPaye = 1,
  NonComptabilise = 2,
  Exceptionnel = 3,
  Service = 4,
  Dossier = 5,
  HotelRestaurant = 6,
  Motif = 7,
  Destination = 8,
  NomPrestataire = 9,
  MontantRemboursable = 10,
  Pays = 11,
  Nombre = 12,
  Lieu = 13,
  Nature = 14,
  NumFacture = 15,
  VilleDepart = 16,
  VilleArrivee = 17,
  HeureDepart = 18,
  HeureArrivee = 19,
  Distance = 20,
  Vehicule = 21,
  Date = 22,
  Remarque = 23,
  Unite = 24,
  Cours = 25,
  Invite = 26,
  DistancierFrom = 27,
  DistancierTo = 28,
  DistancierRoundTrip = 29,
  NoJustificatif = 30,
  EclatTVARecuperable = 31,
  Devise = 32,
  NombreLitres = 33,
  JustificatifOCRData = 34,
  MontantReel = 35,
  GedJustifNew = 36,
  GedJustifExist = 37,
  JustifRemove = 38,
  Dossier2 = 39,
  Dossier3 = 40,
  TrajetType = 41,
  TrajetTypeReturn = 42,
  Nif = 43,
  justifHomologacion = 44,
  City = 45,
  Time = 46,
}

/** A field that the expense may lack, which is then not shown. */
type Champ<T> = FieldConfig<T | null> | null;

/** The expense in the form. Its state is the back-end's: nearly every answer is the whole of it. */
export interface SaisieFrais {
  /** 0 until it is saved. */
  idFrais: number;
  isValidDate: boolean;
  /** In the user's language. */
  errorMessages?: string[] | null;
  isFraisCarte: boolean;
  isFraisCarteSociete: boolean;
  absences?: Absence[] | null;
  zuFields?: Zone[] | null;
  justificatifField?: JustifConfig | null;
  dateField?: Champ<string>;
  natureField?: NatureConfig | null;
  distancierField?: DistancierConfig | null;
  trajetTypeField?: Champ<TrajetType>;
  trajetTypeReturnField?: Champ<boolean>;
  invitationsField?: InvitesConfig | null;
  paysField?: Champ<CodeLibelle>;
  lieuField?: Champ<CodeLibelle>;
  hotelRestaurantField?: Champ<string>;
  /** Gives way to the guests. */
  nombreField?: NombreConfig | null;
  /** Gives way to the journey between two addresses. */
  distanceField?: Champ<number>;
  villeDepartField?: Champ<string>;
  villeArriveeField?: Champ<string>;
  heureDepartField?: Champ<string>;
  heureArriveeField?: Champ<string>;
  vehiculeField?: VehiculeConfig | null;
  montantForfaitField?: Champ<number>;
  montantCalculeIKFraisField?: MontantConfig | null;
  montantDeviseTicketField?: MontantDeviseConfig | null;
  montantRemboursableField?: MontantConfig | null;
  deviseField?: Champ<Devise>;
  tvaField?: TvaConfig | null;
  uniteCoursField?: Champ<UniteCours>;
  nonPayeField?: Champ<boolean>;
  nonComptabiliseField?: Champ<boolean>;
  exceptionnelField?: Champ<boolean>;
  serviceField?: Champ<CodeLibelle>;
  dossierField?: Champ<CodeLibelle>;
  dossier2Field?: Champ<CodeLibelle>;
  dossier3Field?: Champ<CodeLibelle>;
  nifField?: Champ<string>;
  nomPrestataireField?: Champ<string>;
  numFactureField?: Champ<string>;
  motifField?: Champ<string>;
  destinationField?: Champ<string>;
  nombreLitresField?: Champ<number>;
  remarqueField?: RemarqueConfig | null;
  cityField?: Champ<string>;
  timeField?: Champ<string>;
}

/** The receipts of an expense when its form was opened and when it is left. */
export interface EditContext {
  isEdit: boolean;
  idNote: number;
  idFrais: number;
  inputJustificatifs: number[];
  outputJustificatifs: number[];
}

export interface SaveFrais {
  success: boolean;
  errorMessages?: string[] | null;
  /** The field and a code. */
  debugMessages?: { champ: string; description: string }[] | null;
  /** The back-end has forgotten the expense. */
  cacheMissing?: boolean;
}
