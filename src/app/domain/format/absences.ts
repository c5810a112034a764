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

/** Why somebody does not work on the day of an expense, and in which half of it. */
export interface Absence {
  absenceType: TypeAbsence;
  reason: MotifAbsence;
}
