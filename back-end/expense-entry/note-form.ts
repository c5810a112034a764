import { field as plainField } from '../fields.ts';
import { check, found, readForm, type Area } from '../http.ts';
import { file, service, typeOfNote } from '../expense-reports/note-records.ts';
import { ownNote } from '../expense-reports/notes.ts';
import { newNote, NoteState, type Note, type Split } from '../world/notes.ts';
import { localDay } from '../world/receipts.ts';
import { NOTE_TYPES } from '../world/note-types.ts';
import type { Session } from '../world/world.ts';

const BY_MONTH = 2;
const MANDATORY = 1;
const VISIBLE = 2;
const NO_SPLIT = 0;
const EDITABLE_SPLIT = 2;

/** The second note type may be shared between services. */
const SHARED_TYPE = 2;

interface SavedNote {
  idTypeNote?: number;
  date?: string;
  idService?: number;
  idDossier1?: number;
  idDossier2?: number;
  idDossier3?: number;
  dossiersEclat?: Split[];
  service?: { id: number; eclatements?: Split[] | null };
  descriptif?: string;
  idMission?: number;
  documentJointFileName?: string;
}

/** The header of a note, new or existing, while it is being edited. */
export const noteForm: Area = (app, world) => {
  const open = new WeakMap<Session, Note>();

  function start(session: Session, note: Note) {
    open.set(session, structuredClone(note));
    return formState(note);
  }

  function edit(session: Session, change: Partial<Note>) {
    const note = open.get(session);
    check(note, 'no note is being edited');
    return formState(Object.assign(note, change));
  }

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
    return edit(session, { typeId: type.id, serviceSplit: [], fileSplit: [] });
  });

  app.get<{ Params: { id: string } }>('/api/expense-saisie-notes/change-voyage/:id', ({ params, session }) => {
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
    const former = world.notes.find(({ id }) => id === edited?.id);
    check(edited && sent.date, 'a note that was opened, with its date');

    const isOpen = !former || former.state === NoteState.entry || world.notesToControl(session.used).includes(former);
    const errorMessages = [
      ...(sent.idTypeNote ? [] : ['Choose a type of note.']),
      ...(isOpen ? [] : ['This note can no longer be changed.']),
    ];
    if (errorMessages.length) return { success: false, id: edited.id, errorMessages };

    const document = files.FILE;
    const note: Note = {
      ...edited,
      id: edited.id || Math.max(...world.notes.map(({ id }) => id)) + 1,
      typeId: sent.idTypeNote ?? 1,
      date: sent.date.slice(0, 10),
      description: sent.descriptif ?? '',
      tripId: sent.idMission ?? 0,
      serviceId: sent.service?.id || sent.idService || 0,
      files: [sent.idDossier1 ?? 0, sent.idDossier2 ?? 0, sent.idDossier3 ?? 0],
      serviceSplit: sent.service?.eclatements ?? [],
      fileSplit: sent.dossiersEclat ?? [],
      document: document
        ? world.files.add(document.name, document.bytes)
        : sent.documentJointFileName
          ? edited.document
          : undefined,
    };
    world.notes = [...world.notes.filter((each) => each !== former), note].sort((a, b) => a.id - b.id);
    open.delete(session);
    return { success: true, id: note.id, errorMessages: [] };
  });

  function formState(note: Note) {
    const trip = world.trips.find(({ id }) => id === note.tripId);
    const month = note.date.slice(0, 7);
    const isShared = note.typeId === SHARED_TYPE;
    const [first, second, third] = note.files.map(file);
    const split = (item: { id: number; code: string; libelle: string }, eclatements: Split[]) => ({
      ...item,
      affectation: 100,
      eclatements,
    });
    return {
      typeNoteField: field('Type of note', typeOfNote(note.typeId), true),
      dateField: { ...field('Month', localDay(note.date), true), typeFormat: BY_MONTH },
      missionField: field(
        'Trip',
        trip
          ? {
              id: trip.id,
              libelleAff: `${trip.number} - ${trip.purpose}`,
              isDateMissionMatch: trip.start.slice(0, 7) <= month && month <= trip.end.slice(0, 7),
            }
          : null,
      ),
      serviceField: {
        ...field('Service', split(service(note.serviceId), note.serviceSplit), true),
        eclatementType: isShared ? EDITABLE_SPLIT : NO_SPLIT,
      },
      dossier1Field: { ...field('Project', split(first ?? file(0), note.fileSplit)), eclatementType: NO_SPLIT },
      dossier2Field: { ...field('Phase', second?.id ? second : null), isVisible: !!second?.id },
      dossier3Field: { ...field('Task', third?.id ? third : null), isVisible: !!third?.id },
      dossierSuppletifField: { ...field('Additional project', null), isVisible: false, initFromD1: false },
      descriptifField: { ...field('Description', note.description), maxLength: 200 },
      documentJointField: field('Document', note.document ? { fileName: note.document.fileName } : null),
    };
  }
};

const field = <T>(label: string, value: T, isRequired = false) => ({
  ...plainField(label, value, { isObligatoire: isRequired }),
  typeDisplay: isRequired ? MANDATORY : VISIBLE,
});
