// Values that travel to and from the back-end and into addresses: none of them may change.

/** State of an expense report. */
export enum EtatNote {
  Indefinit = 0,
  EnSaisie = 1,
  AuControle = 2,
  ValideDirect = 3,
  ValideControle = 4,
  RefuseControle = 5,
  Comptabilisee = 6,
  AuPaiement = 7,
  Payee = 8,
  SupprimeeEnSaisie = 9,
}

/** State of an advance. */
export enum EtatAvance {
  Attente = 0,
  AttenteGestAvance = 1,
  Validee = 2,
  Refusee = 3,
  Indefini = 4,
}

/** State of one step of an advance's approval. */
export enum EtatEtapeAvance {
  Attente = 0,
  AttenteGestAvance = 1,
  Validee = 2,
  Refusee = 3,
}

/** Outcome of some deletions and actions. */
export enum ResultStatus {
  Success = 0,
  Error = 1,
  Fail = 2,
}

/** What an approver's action tells the list behind it; Refresh drops the note from the list. */
export enum ControleResultStatus {
  Success = 1,
  Error = 2,
  Refresh = 3,
}

/** Severity of an alert card. */
export enum TypeAlert {
  regular = 0,
  warning = 1,
  critical = 2,
}

/** Colour of a status badge. */
export enum BadgeColor {
  None = 0,
  Green = 1,
  Red = 2,
  Gray = 3,
  Blue = 4,
}

/** Where a note and its expenses are shown. */
export enum TypeAffichageNote {
  NoteEnSaisie = 0,
  NoteSoumise = 1,
  NoteAuControle = 2,
  NoteHistorique = 3,
  NoteEnSaisieCalendaire = 4,
  NoteAuControleCalendaire = 5,
  NoteReadOnlyCalendaire = 6,
  NoteAuControlFullScreen = 7,
}

/** Last segment of the address of an advance. */
export enum OriginDetailAvance {
  AvanceEnSaisie = 0,
  AvanceAuControle = 1,
  AvanceHistorique = 2,
}

/** From which view a note's menu was opened. */
export enum OriginMenu {
  DetailNote = 0,
  DetailNoteReadOnly = 1,
  DetailNoteControle = 2,
}

/** Last segment of the address of the calendar view; the values are those of TypeAffichageNote. */
export enum OriginCalendaire {
  SaisieDetailNote = 4,
  ControleDetailNote = 5,
  ReadOnlyDetailNote = 6,
}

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

/** From where the explanation of making a note was opened. */
export enum TypeOnBoardMaNote {
  FaireMaNoteZeroNote = 0,
  FaireMaNotePlusieursNotes = 1,
  DepuisLaNav = 2,
}

/** Kind of item that a picker offers. */
export enum PickType {
  Devise = 0,
  Pays = 1,
  Lieu = 2,
  Service = 3,
  Dossier = 4,
  Dossier2 = 5,
  Dossier3 = 6,
  TypeNote = 7,
  Nature = 8,
  correspondanceCarteJustif = 9,
  correspondanceJustifCarte = 10,
  selectJustif = 11,
  Adresse = 12,
  Vehicule = 13,
  Signataire = 14,
  Zu = 15,
  Voyage = 16,
  TrajetsType = 17,
  DestinationPerdiem = 18,
  Langue = 19,
  TypeCarburant = 20,
  DelegationRemplacant = 21,
  Personne = 22,
  Adresse1 = 23,
  Ville = 24,
  PersoneVehicule = 25,
  VoyageAvance = 26,
  ModeReglement = 27,
  Libelle = 28,
  Voyageur = 29,
  TypeVoyage = 30,
  GroupeDeSignataires = 31,
  Etablissement = 32,
  Societe = 33,
  DossierSupp = 34,
  SignataireTravel = 35,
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

/** How the back-end wants a field shown. */
export enum TypeDisplay {
  obligatoire = 1,
  visible = 2,
  nonVisible = 3,
  msgConf = 4,
  eclatementFacultatif = 5,
  obligAvecEclatement = 6,
}

/** Sort of the expenses of a note. */
export enum TriFrais {
  DateDown = 0,
  DateUp = 1,
  MontantDown = 2,
  MontantUp = 3,
  NaturesDown = 4,
  NaturesUp = 5,
  JustificatifsDown = 6,
  JustificatifsUp = 7,
  AlertesDown = 8,
  AlertesUp = 9,
}

/** Whether items are shown and searched by code, by label or by both. */
export enum TypeFormatCodeLibelle {
  Code = 0,
  Libelle = 1,
  CodeEtLibelle = 2,
}

/** Whether lists are sorted by code or by label. */
export enum TypeTri {
  Code = 0,
  Libelle = 1,
}

/** How a person's name is written. */
export enum FormatPersonne {
  PrenomNom = 0,
  NomPrenom = 1,
  NomPrenomMatricule = 2,
  PremiereLettrePrenomNom = 3,
}

/** Kind of a proposed address. */
export enum TypeAdresse {
  Perso = 1,
  Pro = 2,
  Etablissement = 3,
  Societe = 4,
  Autre = 5,
  Favoris = 6,
}

/** What the phone is asked to permit. */
export enum TypePermission {
  camera = 0,
  photos = 1,
  file = 2,
}

export enum UniteDistance {
  vide = 0,
  km = 1,
  miles = 2,
}

/** Energy of a vehicle as on its registration document. */
export enum TypeCarburant {
  SuperSP = 0,
  Diesel = 2,
  GPL = 3,
  Electrique = 4,
  Super = 5,
  GazNatturel = 6,
  GPLMixte = 7,
  SuperEthanolE85 = 8,
  EssenceGazNaturel = 9,
  AutresGazComprime = 10,
  GazogeneGazole = 11,
  GazogeneEssence = 12,
  PetroleLampant = 13,
  ElectriciteEssence = 14,
  ElectriciteGazole = 15,
  AirComprime = 16,
  Hydrogene = 17,
  ElectriciteGPL = 18,
  ElectriciteGazNaturel = 19,
  Gazogene = 20,
  BicarboEthaGPL = 21,
  BicarboEthaGaz = 22,
  ElecEtha = 23,
  BicarbEGPLElect = 24,
  BicarbEssenceGazNaturelElectricit = 25,
  EssenceElectricit = 26,
  BicarburEssenceGPLElectricite = 27,
  BicarburEssenceGazNaturelElectricit = 28,
  GazoleElectricit = 29,
  MelangeGazoleGazNaturel = 30,
  MelangeGazoleGazNaturelElectriciteRechargeable = 31,
  MelangeGazoleGazNaturelElectricitNonRechargeable = 32,
  MonocarburationGPLElectriciteHybrideRechargeable = 33,
  GazNaturelElectriciteHybrideNonRechargeable = 34,
  Ethanol = 35,
  Indefinit = 99,
}

/** Fuel read on a receipt. */
export enum TypeCarburantOCR {
  Inconnu = 0,
  Essence = 1,
  Diesel = 2,
  Null = 3,
  Autre = 4,
}

/** Lodging of a per diem day. */
export enum TypeIndemniteLogement {
  Undefined = 0,
  WithReceipt = 1,
  WithoutReceipt = 2,
  NoLodging = 3,
}

export enum TypeDeplacementPerdiem {
  Undefined = 0,
  RoundTrip = 1,
  MultiTrip = 2,
}

/** Why the dates of a per diem are refused. */
export enum ErreurDatePerdiem {
  undefined = 0,
  errorFinMinute0 = 1,
  debutSupFin = 2,
  inf8heures = 3,
}

export enum TypeMontantPerdiemPOL {
  TotalDeductionInitial = 1,
  TotalDeduction = 2,
  PerdiemBrut = 3,
}

export enum TypeMontantPerdiemAT24 {
  TotalDeductionInitial = 1,
  TotalDeduction = 2,
  PerdiemBrut = 3,
}

/** What a cumulative limit counts. */
export enum TypeLimiteCumul {
  Aucun = 0,
  Nombre = 1,
  Montant = 2,
  Occurrence = 3,
}

export enum TypePeriodeLimite {
  Aucun = 0,
  Jour = 1,
  Semaine = 2,
  Mois = 3,
  Annee = 4,
}

/** Reason of an absence; the combined ones hold for a morning and an afternoon. */
export enum MotifAbsence {
  None = 0,
  Absence = 1,
  DayOff = 2,
  PublicHoliday = 3,
  Others = 4,
  AbsenceAMDayOffPM = 5,
  AbsenceAMOthersPM = 6,
  DayOffAMAbsencePM = 7,
  DayOffAMOthersPM = 8,
  OthersAMAbsencePM = 9,
  OthersAMDayOffPM = 10,
  AbsenceAMPublicHolidayPM = 11,
  DayOffAMPublicHolidayPM = 12,
  OthersAMPublicHolidayPM = 13,
  PublicHolidayAMAbsencePM = 14,
  PublicHolidayAMDayOffPM = 15,
  PublicHolidayAMOthersPM = 16,
  Weekend = 17,
}

/** Half-days that an absence covers. */
export enum TypeAbsence {
  Indetermine = 0,
  AM = 1,
  PM = 2,
  AMPM = 3,
}

export enum TypeSegmentHistoriqueNotesControles {
  mesControles = 'mesControles',
  controlesGroupesSign = 'controlesGroupesSign',
}

/** Key of a per diem field in every change and save. */
export enum CodeChampPerdiem {
  dateDebut = 'HDATE_DEB',
  dateFin = 'HDATE_FIN',
  roundTrip = 'HTYPE_VOYAGE',
  travelZone = 'HZONE',
  totPetitDej = 'HTOT_PTIDEJ',
  totDej = 'HTOT_DEJ',
  totDiner = 'HTOT_DIN',
  lodgingTypeAll = 'HLODGING_TYPE_ALL',
  deductionDetail = 'HDEDUCTION_DETAIL',
  lodgingType = 'HLODGING_TYPE',
  petitDej = 'HPETIT_DEJ',
  dejeuner = 'HDEJEUNER',
  diner = 'HDINER',
  lignesMultiDest = 'HLIGNES_MULTIDEST',
  remarque = 'HREMARQUE',
}

/** State of a trip. */
export enum EtatVoyage {
  Indefini = 0,
  EnCreation = 1,
  EnValidation = 2,
  Validee = 3,
  Annulee = 4,
  Refusee = 5,
  Terminee = 6,
  Verouillee = 7,
  ACompleter = 8,
}
