/*
 * Turns the note on the page into what the back-end is sent: a flat record of ids, wrapped in form
 * data together with the document. Shares go along just for the field that splitOf names.
 */
import { dayOf } from '@app/domain/format/local-date';
import type { SaisieNote, SauvegardeNote } from '@app/domain/notes/saisie-note.records';
import { asOnlyLine, idOf, linesOf, splitOf } from './splits';

/** The form of a day in what the back-end is sent, wherever the phone is. */
export const midnight = (date: string): string => `${dayOf(date)}T00:00:00Z`;

export function sauvegardeOf(note: SaisieNote, fileName?: string): SauvegardeNote {
  const split = splitOf(note);
  // None is 0, and the && below hand it down: files 7, 0 and 9 are sent as 7, 0, 0.
  const [dossier1, dossier2] = [idOf(note.dossier1Field.value), idOf(note.dossier2Field.value)];
  const { id, code, libelle } = note.serviceField.value ?? { id: 0, code: '', libelle: '' };
  // Fewer than two lines are replaced by a single one for the service itself, with the whole
  // share.
  const services = linesOf(note.serviceField.value);
  const { value: date } = note.dateField;
  return {
    idTypeNote: idOf(note.typeNoteField.value),
    date: date && midnight(date),
    idService: id,
    idDossier1: dossier1,
    idDossier2: dossier1 && dossier2,
    idDossier3: dossier1 && dossier2 && idOf(note.dossier3Field.value),
    idDossierSuppletif: idOf(note.dossierSuppletifField.value),
    dossiersEclat: split === 'dossier1Field' ? linesOf(note.dossier1Field.value) : [],
    service: {
      id,
      code,
      libelle,
      eclatements:
        split !== 'serviceField' ? null : services.length > 1 ? services : linesOf(asOnlyLine({ id, code, libelle })),
    },
    descriptif: note.descriptifField.value,
    idMission: idOf(note.missionField.value),
    documentJointFileName: fileName ?? note.documentJointField.value?.fileName,
  };
}

/** The file comes first; without one, an empty file named "null" stands in its place. */
export function formDataOf(note: SaisieNote, file?: File): FormData {
  const form = new FormData();
  form.append('FILE', file ?? new File([], 'null'));
  // The name of a new file takes precedence over that of the document already in the note.
  form.append('NOTE', JSON.stringify(sauvegardeOf(note, file?.name)));
  return form;
}
