/*
 * Turns a note into labelled texts for its header. The rows are built in display order, with an
 * empty text where nothing is set, and a last filter removes the empty ones. Services, files and
 * dates are worded by the FormatService passed in, so the functions here hold no state. labelText
 * is separate and prepares a label for standing alone.
 */
import type { TextKey } from '@app/core/texts/text-key';
import type { TranslateService } from '@app/core/texts/translate.service';
import type { FormatService } from '@app/domain/format/format.service';
import { dayOf } from '@app/domain/format/local-date';
import type { Imputation, Note, PartImputation } from '@app/domain/notes/notes.records';

/** One thing that the header of a note says; a split has several values, of which the first is the main one. */
export interface NoteDetail {
  readonly label: TextKey;
  readonly values: readonly string[];
  /** Explains the first of several values. */
  readonly hint?: TextKey;
}

const BY_DAY = 1;
const BY_MONTH = 2;
const BY_WEEK = 3;

/** All that the header of a note says, without what is not set. */
export function noteDetails(note: Note, forApprover: boolean, format: FormatService): NoteDetail[] {
  const service = (item: Imputation | PartImputation) => format.formatService(item);
  const file = (item: Imputation | PartImputation) => format.formatDossier(item);
  // A part whose text is COM - Commercial and whose affectation is 60 becomes "COM - Commercial
  // (60%)".
  const split = (parts: PartImputation[], text: typeof service) =>
    parts.map((part) => `${text(part)} (${part.affectation}%)`);
  const { serviceAnal, dossier1, dossierSuppletif: extra } = note;
  // Owner and approver have separate flags; the extra file also needs an id other than 0 to show.
  const showsExtra = forApprover ? note.affichageDossierSuppletifControleur : note.affichageDossierSuppletifCollab;

  // A split is listed only if the main service or file has an id as well. Otherwise the row falls
  // back to the single value, which is empty for an id of 0.
  const details: NoteDetail[] = [
    { label: 'dateZeph', values: [dateText(note, format)] },
    { label: 'voyage', values: [note.labelVoyage ?? ''] },
    { label: 'servicePersonne', values: [format.formatService(note.servicePersonne)] },
    note.serviceEclat && serviceAnal.id
      ? { label: 'serviceNote', values: split(note.listAffectationService, service), hint: 'servicePrincipal' }
      : { label: 'serviceNote', values: [serviceAnal.id ? service(serviceAnal) : ''] },
    note.dossierEclat && dossier1.id
      ? { label: 'dossierZeph1', values: split(note.listAffectationDossier, file), hint: 'dossierPrincipal' }
      : { label: 'dossierZeph1', values: [dossier1.id ? file(dossier1) : ''] },
    { label: 'dossierZeph2', values: [note.dossier2.id ? file(note.dossier2) : ''] },
    { label: 'dossierZeph3', values: [note.dossier3.id ? file(note.dossier3) : ''] },
    { label: 'dossierSuppletif', values: [showsExtra && extra?.id ? file(extra) : ''] },
    { label: 'descriptif', values: [note.descriptif ?? ''] },
  ];
  // One filled value keeps a row. A split without parts has no values, so its row goes too.
  return details.filter(({ values }) => values.some(Boolean));
}

/**
 * An unknown display type gives an empty text, by which noteDetails drops the date. The week's
 * spaces become no-break ones to keep it on one line.
 */
function dateText({ dateImputation, typeAffichageDateSurNote }: Note, format: FormatService): string {
  const day = dayOf(dateImputation);
  switch (typeAffichageDateSurNote) {
    case BY_DAY:
      return format.formatDate(day);
    case BY_MONTH:
      return format.formatDate(day, 'MMMM - YYYY');
    case BY_WEEK:
      return format.formatDateImputation(day, BY_WEEK).replaceAll(' ', '\u00a0');
    default:
      return '';
  }
}

/** The texts of some labels end with the colon of a running line. */
export const labelText = (translate: TranslateService, label: TextKey): string =>
  translate.translate(label).replace(/\s*:\s*$/, '');
