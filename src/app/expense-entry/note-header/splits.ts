import type { CodeLibelle } from '@app/core/records';
import type { TextKey } from '@app/core/texts/text-key';
import {
  type Eclatement,
  type EclatementConfig,
  type SaisieNote,
  TypeEclatement,
} from '@app/domain/notes/saisie-note.records';

/** What a note can be shared between: one of the two at a time. */
export type SplitName = 'serviceField' | 'dossier1Field';

/** A single field while there is nothing to share; several lines, open or locked; or nothing at all. */
export type SplitLayout = 'single' | 'lines' | 'locked' | 'hidden';

const NONE: Eclatement = { id: 0, code: '', libelle: '', affectation: 0, eclatements: null };

type Split = Eclatement | null;

export const idOf = (item?: { id?: number } | null): number => item?.id ?? 0;
export const linesOf = (split: Split): Eclatement[] => split?.eclatements ?? [];
export const isIncomplete = ({ id, affectation }: Eclatement): boolean => !id || !affectation;

export function splitOf({ dossier1Field, serviceField }: SaisieNote): SplitName | null {
  if (dossier1Field.eclatementType) return 'dossier1Field';
  return serviceField.eclatementType ? 'serviceField' : null;
}

export function layoutOf(note: SaisieNote, name: SplitName, isLocked: boolean): SplitLayout {
  const { eclatementType, isModifiable, isVisible, value } = note[name];
  if (splitOf(note) !== name) return 'single';
  if (!isVisible) return 'hidden';
  if (isLocked || !isModifiable) return 'locked';
  if (eclatementType === TypeEclatement.Modifiable) return linesOf(value).length > 1 ? 'lines' : 'single';
  return idOf(value) ? 'locked' : 'hidden';
}

export const lineOf = ({ id = 0, code, libelle }: CodeLibelle, affectation = 0): Eclatement => ({
  ...NONE,
  id,
  code,
  libelle,
  affectation,
});

/** The first line is the main one: what the note counts for wherever only one can be named. */
const ofLines = (lines: Eclatement[]): Eclatement => ({ ...NONE, ...lines[0], eclatements: lines });

export const withoutLines = (item: CodeLibelle): Eclatement => ({ ...lineOf(item), eclatements: [] });
export const asOnlyLine = (item: CodeLibelle): Eclatement => ofLines([lineOf(item, 100)]);

export function addLine(split: Split): Eclatement {
  const main = lineOf(split ?? NONE, idOf(split) ? 100 : split?.affectation);
  const lines = linesOf(split);
  return ofLines([...(lines.length ? lines : [main]), NONE]);
}

export const changeLine = (split: Split, index: number, change: Partial<Eclatement>): Eclatement =>
  ofLines(linesOf(split).map((line, i) => (i === index ? { ...line, ...change } : line)));

/** A service that is left alone stays a line, with the whole note; a file goes back to the single field. */
export function removeLine(name: SplitName, split: Split, index: number): Eclatement {
  const rest = linesOf(split).filter((_, i) => i !== index);
  if (rest.length !== 1) return ofLines(rest);
  return name === 'dossier1Field' ? withoutLines(rest[0]!) : asOnlyLine(rest[0]!);
}

/** A share as it was typed: whole, and not below nothing. */
export const readShare = (typed: number): number => Math.trunc(Math.max(0, typed));

export interface SettledSplit {
  /** Why the note cannot be saved; with the field's label as argument. */
  problem?: TextKey;
  value: Split;
}

/** What is to be saved: without the lines that were left empty, the largest share first. */
export function settle({ isObligatoire, value }: EclatementConfig): SettledSplit {
  const all = linesOf(value);
  const isMissing = (!idOf(value) && all.length < 2) || all.some(isIncomplete);
  if (isObligatoire && isMissing) return { value, problem: 'fieldMandatory' };

  const lines = all.filter((line) => !isIncomplete(line));
  if (!lines.length) return { value: value && { ...value, eclatements: [] } };
  const total = lines.reduce((sum, { affectation }) => sum + affectation, 0);
  if (lines.length > 1 && total !== 100) return { value, problem: 'erreurTotalAffectation' };
  return { value: ofLines(lines.sort((a, b) => b.affectation - a.affectation)) };
}
