import { type SaisieNote, TypeDisplay } from '@app/domain/notes/saisie-note.records';

type Name = keyof SaisieNote;

/** Each file lies below the one before: they keep together. */
export const FILES = ['dossier1Field', 'dossier2Field', 'dossier3Field'] as const satisfies Name[];
/** These go out at once, and the answer says what became of them. */
const SENT: readonly Name[] = ['typeNoteField', 'dateField', 'missionField'];

const namesOf = (note: SaisieNote) => Object.keys(note) as Name[];

/** Whether the user entered something that only the save will send. */
export const hasEntries = (known: SaisieNote, shown: SaisieNote): boolean =>
  namesOf(known).some((name) => known[name].value !== shown[name].value);

/**
 * The header as the back-end now describes it, with what the user entered and has not saved yet. An entry gives way only
 * where the back-end has another value for this field than before.
 */
export function keepEntries(before: SaisieNote, shown: SaisieNote, answer: SaisieNote): SaisieNote {
  const isKept = (name: Name) => {
    const { value } = shown[name];
    if (value === before[name].value) return false;
    // To choose no type sends nothing.
    if (SENT.includes(name)) return name === 'typeNoteField' && value === null;
    const group = (FILES as readonly Name[]).includes(name) ? FILES : [name];
    return group.every((each) => JSON.stringify(answer[each].value) === JSON.stringify(before[each].value));
  };
  const kept = namesOf(answer).filter(isKept);
  return {
    ...answer,
    ...Object.fromEntries(kept.map((name) => [name, { ...answer[name], value: shown[name].value }])),
  };
}

/** The files of the lower levels can be chosen wherever the back-end does not keep them away. */
export function withLevels(note: SaisieNote): SaisieNote {
  const open = <Field extends SaisieNote['dossier2Field']>(field: Field): Field =>
    field.isVisible || field.typeDisplay === TypeDisplay.nonVisible ? field : { ...field, isVisible: true };
  return { ...note, dossier2Field: open(note.dossier2Field), dossier3Field: open(note.dossier3Field) };
}
