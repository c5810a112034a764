/*
 * Answers the requests by which a session opens, changes and saves the header of an expense note.
 * Opening puts a working copy in a map keyed by session; the change requests alter that copy and
 * answer with the header rebuilt by formState, where the rules of the note's type decide what is
 * shown, required or modifiable. Saving takes most values from the posted form, gathers the
 * reasons to refuse, and otherwise adds or replaces the note in world.notes. The copy is dropped
 * only after a successful save, so a refused form can be corrected and sent again.
 */
import { field as plainField } from '../fields.ts';
import { check, found, readForm, type Area } from '../http.ts';
import { file, service, typeOfNote } from '../expense-reports/note-records.ts';
import { NOTE_CLOSED, ownNote } from '../expense-reports/notes.ts';
import { newNote, NoteState, type Note, type Split } from '../world/notes.ts';
import { localDay } from '../world/receipts.ts';
import { NOTE_TYPES, rulesOf, Sharing } from '../world/note-types.ts';
import type { Session } from '../world/world.ts';

/** How the application treats a field of the header. */
const Display = { mandatory: 1, visible: 2, confirmed: 4 } as const;

const OWN_SERVICE = 28;

/**
 * The JSON sent in the NOTE part of the save form. Any member may be absent, so save has to supply
 * a default or refuse the note.
 */
interface SavedNote {
  idTypeNote?: number;
  date?: string;
  idService?: number;
  idDossier1?: number;
  idDossier2?: number;
  idDossier3?: number;
  idDossierSuppletif?: number;
  dossiersEclat?: Split[];
  service?: { id: number; eclatements?: Split[] | null };
  descriptif?: string;
  idMission?: number;
  /**
   * Only its presence counts: a non-empty name means that the document already on the note stays.
   */
  documentJointFileName?: string;
}

/** The header of a note, new or existing, while it is being edited. */
export const noteForm: Area = (app, world) => {
  // Holds one note per session, so opening a second note replaces the first, unsaved changes
  // included.
  const open = new WeakMap<Session, Note>();

  // The clone keeps edits away from world.notes until save puts the result there.
  function start(session: Session, note: Note) {
    open.set(session, structuredClone(note));
    return formState(note);
  }

  // Object.assign is shallow: a member of the change replaces the former value whole, arrays
  // included.
  function edit(session: Session, change: Partial<Note>) {
    const note = open.get(session);
    check(note, 'no note is being edited');
    return formState(Object.assign(note, change));
  }

  // Fastify prefers a fixed path to one with a parameter, so "new" is not taken for an idNote by
  // the route below.
  app.get('/api/expense-saisie-notes/new', ({ session }) => start(session, newNote(session.used.id)));

  app.get<{ Params: { idNote: string } }>('/api/expense-saisie-notes/:idNote', (request) => {
    const { params, session } = request;
    const controlled = world.notesToControl(session.used).find(({ id }) => id === Number(params.idNote));
    return start(session, controlled ?? ownNote(world, request, params.idNote));
  });

  app.get<{ Params: { id: string } }>('/api/expense-saisie-notes/change-type-note/:id', ({ params, session }) => {
    const type = found(
      NOTE_TYPES.find(({ id }) => id === Number(params.id)),
      'Note type',
    );
    // Both splits are emptied with the type, since the rules of the new type decide whether
    // services or projects can be shared at all.
    return edit(session, { typeId: type.id, serviceSplit: [], fileSplit: [] });
  });

  app.get<{ Params: { id: string } }>('/api/expense-saisie-notes/change-voyage/:id', ({ params, session }) => {
    // An unknown trip, or one of another owner, gives 0, which stands for no trip; sending 0 thus
    // removes it.
    const trip = world.trips.find(({ id, owner }) => id === Number(params.id) && owner === session.used.id);
    return edit(session, { tripId: trip?.id ?? 0 });
  });

  app.post<{ Body?: { value?: string } }>('/api/expense-saisie-notes/change-date', ({ body, session }) => {
    check(body?.value && !Number.isNaN(Date.parse(body.value)), 'a date');
    return edit(session, { date: body.value.slice(0, 10) });
  });

  app.post('/api/expense-saisie-notes/save', async (request) => {
    const { fields, files } = await readForm(request);
    const { session } = request;
    const sent = JSON.parse(fields.NOTE ?? '{}') as SavedNote;
    const edited = open.get(session);
    // Stays undefined for a new note, which is how the steps below tell adding from replacing.
    const former = world.notes.find(({ id }) => id === edited?.id);
    check(edited && sent.date, 'a note that was opened, with its date');

    const document = files.FILE;
    const rules = rulesOf(sent.idTypeNote ?? 0);
    // Service and project shares are added up as one list: 60 and 40 pass, 60 and 30 are refused,
    // and a single share is not tested.
    const shares = [...(sent.service?.eclatements ?? []), ...(sent.dossiersEclat ?? [])];
    const isOpen = !edited.id || !!world.openNote(session.used, edited.id);
    // Saving a note that already exists adds none, so the limit of one note in entry applies to
    // new notes only.
    const mayAdd = former || world.settings(session.used).severalNotes || !hasNoteInEntry(session);
    const refusals: [broken: boolean, message: string][] = [
      [!isOpen, NOTE_CLOSED],
      [!mayAdd, 'You already have a note in entry.'],
      [!sent.idTypeNote, 'Choose a type of note.'],
      [rules.document === 'needed' && !document && !sent.documentJointFileName, 'Add the document.'],
      [rules.detailed && !sent.descriptif?.trim(), 'Description is missing.'],
      [shares.length > 1 && total(shares) !== 100, 'The shares must come to 100 %.'],
    ];
    const errorMessages = refusals.flatMap(([broken, message]) => (broken ? [message] : []));
    // Leaves before a number is drawn, a file is stored or a note is changed.
    if (errorMessages.length) return { success: false, id: edited.id, errorMessages };

    // The spread comes first so that members the form does not send, such as the owner, survive. A
    // new upload wins over the document on the note; without an upload or a sent file name the
    // note ends up with none.
    const note: Note = {
      ...edited,
      id: edited.id || world.nextNoteId(),
      typeId: sent.idTypeNote ?? 1,
      date: sent.date.slice(0, 10),
      description: sent.descriptif ?? '',
      tripId: sent.idMission ?? 0,
      serviceId: sent.service?.id || sent.idService || 0,
      files: [sent.idDossier1 ?? 0, sent.idDossier2 ?? 0, sent.idDossier3 ?? 0],
      extraFile: sent.idDossierSuppletif ?? 0,
      serviceSplit: sent.service?.eclatements ?? [],
      fileSplit: sent.dossiersEclat ?? [],
      document: document
        ? world.files.add(document.name, document.bytes)
        : sent.documentJointFileName
          ? edited.document
          : undefined,
    };
    // The former note is removed by identity; for a new one the filter drops nothing. Sorting
    // keeps the list in order of id.
    world.notes = [...world.notes.filter((each) => each !== former), note].sort((a, b) => a.id - b.id);
    open.delete(session);
    return { success: true, id: note.id, errorMessages: [] };
  });

  const hasNoteInEntry = ({ used }: Session) =>
    world.notes.some(({ owner, state }) => owner === used.id && state === NoteState.entry);

  function formState(note: Note) {
    const trip = world.trips.find(({ id }) => id === note.tripId);
    // Trip and note are matched by month: a trip from 2024-03-28 to 2024-04-02 matches a note of
    // 2024-04-30, because "2024-04" lies within "2024-03" to "2024-04".
    const month = note.date.slice(0, 7);
    const rules = rulesOf(note.typeId);
    const [first, second, third] = note.files.map(file);
    // The type's rule picks one of three services; under ofTrip a note without a trip gets 0.
    const paying = { chosen: note.serviceId, own: OWN_SERVICE, ofTrip: trip ? OWN_SERVICE : 0 }[rules.service];
    const main = { ...service(paying), affectation: 100 };
    // A type with shared services starts from one line that carries the paying service at 100;
    // once a split is stored, that is shown instead.
    const lines = rules.services && !note.serviceSplit.length ? [{ ...main, eclatements: null }] : note.serviceSplit;
    // Phase and task appear only when their id is not 0.
    const level = (label: string, value?: { id: number }) => ({
      ...field(label, value?.id ? value : null, rules.detailed),
      isVisible: !!value?.id,
    });
    return {
      typeNoteField: field('Type of note', typeOfNote(note.typeId), true),
      dateField: { ...field('Date', localDay(note.date), true), typeFormat: rules.date },
      missionField: {
        ...field(
          'Trip',
          trip
            ? {
                id: trip.id,
                libelleAff: `${trip.number} - ${trip.purpose}`,
                isDateMissionMatch: trip.start.slice(0, 7) <= month && month <= trip.end.slice(0, 7),
              }
            : null,
        ),
        typeDisplay: rules.tripExpected ? Display.confirmed : Display.visible,
      },
      serviceField: {
        ...field('Service', { ...main, eclatements: lines }, true),
        isModifiable: rules.service === 'chosen',
        eclatementType: rules.services,
      },
      dossier1Field: {
        ...field('Project', { ...(first ?? file(0)), affectation: 100, eclatements: note.fileSplit }, rules.detailed),
        eclatementType: rules.files,
      },
      dossier2Field: level('Phase', second),
      dossier3Field: level('Task', third),
      dossierSuppletifField: {
        ...field('Additional project', note.extraFile ? file(note.extraFile) : null),
        isVisible: !!rules.extraFile,
        // Where a note is shared between projects, the first of them also counts here.
        initFromD1: rules.files !== Sharing.none,
      },
      descriptifField: { ...field('Description', note.description, rules.detailed), maxLength: 200 },
      documentJointField: {
        ...field('Document', note.document ? { fileName: note.document.fileName } : null, rules.document === 'needed'),
        isVisible: rules.document !== 'none',
      },
    };
  }
};

const total = (shares: Split[]) => shares.reduce((sum, { affectation }) => sum + affectation, 0);

/**
 * Adds typeDisplay to the plain field. Callers that need another display, as the trip does, must
 * set it after the spread.
 */
const field = <T>(label: string, value: T, isRequired = false) => ({
  ...plainField(label, value, { isObligatoire: isRequired }),
  typeDisplay: isRequired ? Display.mandatory : Display.visible,
});
