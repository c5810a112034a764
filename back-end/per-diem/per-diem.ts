/*
 * Serves the entry of a per diem: opening the form, changing it, saving it and searching the zones
 * of a scheme. Opening puts a draft in a map under the session; later changes edit that draft in
 * place and are answered with the whole form again. When the last action of a request asks for
 * saving, the draft is checked, stored as an expense and dropped. A change therefore needs a draft
 * opened before in the same session and for the same note.
 */
import { check, found, matching, paged, type Area, type Search } from '../http.ts';
import { EXPENSE_GONE, NOTE_CLOSED, ownNote } from '../expense-reports/notes.ts';
import { newExpense } from '../world/expenses.ts';
import type { Note } from '../world/notes.ts';
import {
  hours,
  Lodging,
  newPerDiem,
  PER_DIEM,
  plan,
  SCHEMES,
  total,
  TravelKind,
  type PerDiem,
  type Stage,
  type TravelDay,
} from '../world/per-diems.ts';
import type { Session } from '../world/world.ts';
import { perDiemForm } from './per-diem-records.ts';

/**
 * The action that asks for saving; all others are applied as changes of a field.
 */
const SAVE = 6;
/**
 * The position in this list is the index into the meals of a day, so the order must stay
 * breakfast, lunch, dinner.
 */
const MEAL_KEYS = ['HPETIT_DEJ', 'HDEJEUNER', 'HDINER'];

interface Action {
  action: number;
  customValue?: number | null;
  fieldKeyName?: string | null;
  value?: unknown;
}

/** A leg, a day or a stage, as the application sends them to be computed. */
interface SentLine {
  dateLigne: string;
  heureDebut: string;
  heureFin?: string;
  deductionMatin: number;
  deductionMidi: number;
  deductionSoir: number;
  nombreHebergement: number;
  typeHebergement: number;
  zone: { nom: string };
}

interface Refused {
  description: string;
  datas: string[];
}

interface NoteParams {
  Params: { idNote: string; idPerdiem: string };
  Body?: Action[];
}

/** The form of the daily allowances; each note has one open at a time. */
export const perDiem: Area = (app, world) => {
  interface Draft {
    note: Note;
    expenseId: number;
    entry: PerDiem;
  }
  // Opening another per diem in the same session replaces the draft. The weak keys let a draft go
  // together with its session.
  const drafts = new WeakMap<Session, Draft>();

  app.get('/api/perdiem/isperdiem', () => true);

  app.get<NoteParams>('/api/perdiem/:idNote/:idPerdiem', (request) => {
    const note = ownNote(world, request, request.params.idNote);
    const expenseId = Number(request.params.idPerdiem);
    const former = world.expensesOf(note).find(({ id }) => id === expenseId)?.perDiem;
    // The clone keeps changes away from the saved expense until saving is asked for. Id 0 starts a
    // new per diem.
    const entry = expenseId ? structuredClone(found(former, 'Per diem')) : newPerDiem(world.perDiemScheme);
    drafts.set(request.session, { note, expenseId, entry });
    return { success: true, data: perDiemForm(entry) };
  });

  app.post<NoteParams>('/api/perdiem/:idNote/change', (request) => {
    const draft = found(drafts.get(request.session), 'Per diem in entry');
    const { body: actions } = request;
    check(draft.note.id === Number(request.params.idNote), 'the note of the per diem in entry');
    check(Array.isArray(actions), 'a list of changes');
    const messages = actions.flatMap((action) => (action.action === SAVE ? [] : change(draft.entry, action)));
    // Only a save in last place counts, so that all changes of the request are in the draft by
    // then. If saving is refused, the draft stays with those changes and can be corrected.
    if (actions.at(-1)?.action === SAVE) {
      const errors = save(request.session, draft);
      if (errors.length) return { success: false, data: errors };
      drafts.delete(request.session);
    }
    return { success: true, data: perDiemForm(draft.entry, messages) };
  });

  /** Why it cannot be saved; nothing when it was. */
  function save({ used }: Session, draft: Draft): Refused[] {
    const { note, expenseId, entry } = draft;
    // Looked up afresh, because the expense may have gone since the form was opened.
    const former = world.expenses.find(({ id, noteId }) => id === expenseId && noteId === note.id);
    if (!world.openNote(used, note.id)) return [refused(NOTE_CLOSED)];
    if (expenseId && !former) return [refused(EXPENSE_GONE)];
    const errors = refusals(entry);
    if (errors.length) return errors;
    // The former expense is spread first, so members not set here survive while those of the form
    // win. The clone keeps the stored per diem apart from the draft.
    world.saveExpense(
      newExpense(note.owner, note.id, {
        ...former,
        id: expenseId,
        nature: PER_DIEM,
        date: entry.start.slice(0, 10),
        amount: total(entry).net,
        noReceipt: true,
        values: { remarque: entry.remark },
        perDiem: structuredClone(entry),
      }),
    );
    return [];
  }

  for (const [path, scheme] of [
    ['DE', SCHEMES.german],
    ['POL', SCHEMES.polish],
    ['AT', SCHEMES.austrianDays],
  ] as const) {
    app.post<{ Body?: Search & { lastZone?: string } }>(`/api/perdiem/zones/${path}`, ({ body }) => {
      // Who goes on from one stage to the next goes somewhere else.
      const zones = scheme.zones.filter(({ nomZone }) => nomZone !== body?.lastZone);
      return paged(matching(zones, body?.term, 'nomZone'), body);
    });
  }
};

const refused = (description: string, ...datas: string[]): Refused => ({ description, datas });

/** What is wrong with the journey as it stands. */
function refusals(entry: PerDiem): Refused[] {
  const { byStage, needsRemark } = SCHEMES[entry.scheme];
  // Where a destination is required depends on the journey: at every stage, once for a round trip,
  // or on every leg of every day.
  const zones = byStage
    ? entry.stages.map((stage) => stage.zone)
    : entry.kind === TravelKind.roundTrip
      ? [entry.zone]
      : entry.days.flatMap((day) => day.legs.map((leg) => leg.zone));
  // Zero nights count as not given, but only for lodging without a receipt.
  const uncounted = entry.stages.filter(({ lodging, nights }) => byStage && lodging === Lodging.noReceipt && !nights);
  // All broken rules are reported together, not just the first. Start and end are texts of the
  // same form, year first, so comparing them as strings compares the times.
  const rules: [broken: boolean, refusal: Refused][] = [
    [!entry.start || !entry.end, refused('DateNonSaisie')],
    [!!entry.end && entry.start >= entry.end, refused('DateDebutSupDateFin')],
    [isTooShort(entry), refused('InvalidPerDiemHeures')],
    [!zones.every(Boolean), refused('ErrDestinationPerdiem')],
    [needsRemark && !entry.remark, refused('FieldMandatory', 'Remark')],
    ...uncounted.map(({ at }): [boolean, Refused] => [
      true,
      refused('FieldMandatory', `Nights from ${at.slice(0, 10)}`),
    ]),
  ];
  return rules.filter(([broken]) => broken).map(([, refusal]) => refusal);
}

/** The time on the clock of the traveller, who is taken to be where this computer is. */
function clock(value: unknown): string {
  const date = new Date(String(value));
  check(!Number.isNaN(date.getTime()), 'a date');
  // Moves the time by the offset before the UTC digits are read. Two hours ahead of UTC the offset
  // is -120, so 07:30Z becomes 09:30:00, without a zone.
  return new Date(date.getTime() - date.getTimezoneOffset() * 60_000).toISOString().slice(0, 19);
}

/**
 * Exactly 8 hours are enough. Dates that are missing or in the wrong order are left to the other
 * rules.
 */
const isTooShort = ({ scheme, start, end }: PerDiem) =>
  scheme === 'german' && !!start && start < end && hours(start, end) < 8;

/** Applies one change; what it answers are notices for the user. */
function change(entry: PerDiem, { fieldKeyName: key, customValue, value }: Action): string[] {
  const { zones, byStage } = SCHEMES[entry.scheme];
  const zone = (name: unknown) => zones.find(({ nomZone }) => nomZone === name);
  const meal = MEAL_KEYS.indexOf(key ?? '');

  if (key === 'HDATE_DEB' || key === 'HDATE_FIN') {
    entry[key === 'HDATE_DEB' ? 'start' : 'end'] = clock(value);
    plan(entry);
    // The new date is kept in spite of the notice; only saving refuses it.
    if (entry.start && entry.end && entry.start >= entry.end) return ['DATE_ORDRE'];
    return isTooShort(entry) ? ['InvalidPerDiemHeures'] : [];
  }
  // Anything but text empties the remark, and any unknown kind becomes a round trip. For lodging
  // and meals, customValue is the index of the day.
  if (key === 'HREMARQUE') entry.remark = typeof value === 'string' ? value : '';
  else if (key === 'HTYPE_VOYAGE')
    entry.kind = value === TravelKind.several ? TravelKind.several : TravelKind.roundTrip;
  else if (key === 'HZONE') entry.zone = found(zone(value), 'Zone');
  else if (key === 'HLODGING_TYPE') found(entry.days[Number(customValue)], 'Day').lodging = Number(value);
  else if (meal >= 0) found(entry.days[Number(customValue)], 'Day').meals[meal] = value === 1;
  else {
    check(key === 'HLIGNES_MULTIDEST' && typeof value === 'string', 'no such field');
    const lines = JSON.parse(value) as SentLine[];
    // Stages are replaced as a whole by the lines sent, whereas the days stay and only take over
    // the lines of their own date.
    if (byStage) entry.stages = lines.map(stage);
    else
      for (const day of entry.days)
        takeOver(
          day,
          lines.filter(({ dateLigne }) => dateLigne.startsWith(day.date)),
        );
  }
  return [];

  function stage(line: SentLine): Stage {
    // Meals of a stage are kept as numbers, those of a day as yes or no. A zone with an unknown
    // name stays undefined here and is refused on saving.
    const { dateLigne, deductionMatin, deductionMidi, deductionSoir } = line;
    return {
      at: dateLigne.slice(0, 19),
      zone: zone(line.zone.nom),
      meals: [deductionMatin, deductionMidi, deductionSoir],
      lodging: line.typeHebergement,
      nights: line.nombreHebergement,
    };
  }

  /** The last line of a day carries its meals and its lodging. */
  function takeOver(day: TravelDay, lines: SentLine[]) {
    const last = lines.at(-1);
    // A day for which no line was sent stays as it was.
    if (!last) return;
    day.meals = [!!last.deductionMatin, !!last.deductionMidi, !!last.deductionSoir];
    day.lodging = last.typeHebergement;
    // A round trip keeps the legs it has; its destination comes through HZONE.
    if (entry.kind === TravelKind.roundTrip) return;
    day.legs = lines.map((line) => ({
      zone: zone(line.zone.nom),
      from: line.heureDebut.slice(11, 16),
      to: line.heureFin?.slice(11, 16) ?? '',
    }));
  }
}
