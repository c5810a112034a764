import dayjs from 'dayjs';
import { localText } from '@app/domain/format/local-date';
import {
  type ChoixLogement,
  type LigneEtapePerdiem,
  type SaisiePerdiem,
  TypeIndemniteLogement,
} from '@app/domain/per-diem/per-diem.records';

/** Starts without a date and a destination; its labels come translated. */
export function newStage(
  { date, place }: { date: string; place: string },
  lodging: ChoixLogement,
  start: string | null = null,
): LigneEtapePerdiem {
  const field = <T>(value: T, libelleField = '') => ({
    value,
    libelleField,
    isVisible: true,
    isObligatoire: true,
    isModifiable: true,
  });
  return {
    dateEtapeField: field(start, date),
    destinationField: field(null, place),
    dureeLigneFormate: '',
    nbRepasMatinField: field(0),
    nbRepasMidiField: field(0),
    nbRepasSoirField: field(0),
    remboursementLogementField: field(lodging),
    nbRemboursementLogementField: { ...field(0), isObligatoire: false, isVisible: false },
    perdiemBrut: null,
    perdiemBrutDeviseDest: null,
    totalDeduction: null,
    totalDeductionDeviseDest: null,
    totalDeductionInitiale: null,
    totalDeductionInitialeDeviseDest: null,
  };
}

/** The first and the last moment at which the traveller can reach the stage, as the clock shows them. */
export function stageBounds(perdiem: SaisiePerdiem, index: number): { min: string; max: string } {
  const { dateDebutField, dateFinField, lignes } = perdiem;
  const before = lignes[index - 1]?.dateEtapeField.value;
  const after = lignes[index + 1]?.dateEtapeField.value;
  return {
    min: localText((before ? dayjs(before).add(1, 'minute') : dayjs(dateDebutField.value)).toDate()),
    max: localText(
      dayjs(after ?? dateFinField.value)
        .subtract(1, 'minute')
        .toDate(),
    ),
  };
}

/** Nights are counted only where there is no receipt for them. */
export function withLodging(stage: LigneEtapePerdiem, lodging: ChoixLogement): LigneEtapePerdiem {
  const isVisible = lodging.id === TypeIndemniteLogement.WithoutReceipt;
  const { nbRemboursementLogementField: nights, remboursementLogementField } = stage;
  return {
    ...stage,
    remboursementLogementField: { ...remboursementLogementField, value: lodging },
    nbRemboursementLogementField: { ...nights, isVisible, value: isVisible ? nights.value : 0 },
  };
}

/** The whole number with which the text begins; nothing below 0 can be eaten or slept. */
export const readCount = (text: string): number => Math.max(0, parseInt(text, 10) || 0);
