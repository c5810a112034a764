/** Lodging of a per diem day. */
export enum TypeIndemniteLogement {
  Undefined = 0,
  WithReceipt = 1,
  WithoutReceipt = 2,
  NoLodging = 3,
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
