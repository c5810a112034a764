import type { FastifyRequest } from 'fastify';
import { field, REQUIRED } from '../fields.ts';
import { check, found, matching, paged, type Area, type Search } from '../http.ts';
import { ownNote } from '../expense-reports/notes.ts';
import { inEurosAt } from '../world/currencies.ts';
import { newExpense } from '../world/expenses.ts';
import { NoteState, type Note } from '../world/notes.ts';
import {
  dayAllowances,
  hours,
  Lodging,
  newPerDiem,
  PER_DIEM,
  plan,
  SCHEMES,
  stageAllowances,
  total,
  TravelKind,
  type PerDiem,
  type Stage,
  type TravelDay,
} from '../world/per-diems.ts';
import type { Session } from '../world/world.ts';

const SAVE = 6;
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
  const drafts = new WeakMap<Session, Draft>();

  const openNote = (request: FastifyRequest<NoteParams>) => {
    const { idNote } = request.params;
    const controlled = world.notesToControl(request.session.used).find(({ id }) => id === Number(idNote));
    return controlled ?? ownNote(world, request, idNote);
  };

  app.get('/api/perdiem/isperdiem', () => true);

  app.get<NoteParams>('/api/perdiem/:idNote/:idPerdiem', (request) => {
    const note = openNote(request);
    const expenseId = Number(request.params.idPerdiem);
    const former = world.expensesOf(note).find(({ id }) => id === expenseId)?.perDiem;
    const entry = expenseId ? structuredClone(found(former, 'Per diem')) : newPerDiem(world.perDiemScheme);
    drafts.set(request.session, { note, expenseId, entry });
    return { success: true, data: state(entry) };
  });

  app.post<NoteParams>('/api/perdiem/:idNote/change', (request) => {
    const draft = drafts.get(request.session);
    const { body: actions } = request;
    check(draft?.note === openNote(request), 'no per diem of this note is being entered');
    check(Array.isArray(actions), 'a list of changes');
    const messages = actions.flatMap((action) => (action.action === SAVE ? [] : change(draft.entry, action)));
    if (actions.at(-1)?.action === SAVE) {
      const errors = save(draft);
      if (errors.length) return { success: false, data: errors };
    }
    return { success: true, data: state(draft.entry, messages) };
  });

  app.post('/api/perdiem/save', ({ session }) => {
    const draft = drafts.get(session);
    check(draft, 'no per diem is being entered');
    const errors = save(draft);
    return { success: !errors.length, data: errors };
  });

  function refusals({ note, entry }: Draft): Refused[] {
    const { byStage } = SCHEMES[entry.scheme];
    const isOpen = note.state === NoteState.entry || note.state === NoteState.control;
    const zones = byStage
      ? entry.stages.map((stage) => stage.zone)
      : entry.kind === TravelKind.roundTrip
        ? [entry.zone]
        : entry.days.flatMap((day) => day.legs.map((leg) => leg.zone));
    const rules: [broken: boolean, description: string][] = [
      [!isOpen, 'ErrHappen'],
      [!entry.start || !entry.end, 'DateNonSaisie'],
      [!!entry.end && entry.start >= entry.end, 'DateDebutSupDateFin'],
      [isTooShort(entry), 'InvalidPerDiemHeures'],
      [!zones.every(Boolean), 'ErrDestinationPerdiem'],
    ];
    return rules.filter(([broken]) => broken).map(([, description]) => ({ description, datas: [] }));
  }

  /** Why it cannot be saved; nothing when it was. */
  function save(draft: Draft): Refused[] {
    const errors = refusals(draft);
    if (errors.length) return errors;
    const { note, expenseId, entry } = draft;
    const saved = world.saveExpense(
      newExpense(note.owner, note.id, {
        ...world.expenses.find(({ id }) => id === expenseId),
        id: expenseId,
        nature: PER_DIEM,
        date: entry.start.slice(0, 10),
        amount: total(entry).net,
        noReceipt: true,
        values: { remarque: entry.remark },
        perDiem: structuredClone(entry),
      }),
    );
    // Saved again, it is still the same line.
    draft.expenseId = saved.id;
    return [];
  }

  for (const [path, scheme] of [
    ['DE', SCHEMES.german],
    ['POL', SCHEMES.polish],
    ['AT', SCHEMES.austrianDays],
  ] as const) {
    app.post<{ Body?: Search }>(`/api/perdiem/zones/${path}`, ({ body }) =>
      paged(matching(scheme.zones, body?.term, 'nomZone'), body),
    );
  }
};

/** The time on the clock of the traveller, who is taken to be where this computer is. */
function clock(value: unknown): string {
  const date = new Date(String(value));
  check(!Number.isNaN(date.getTime()), 'a date');
  return new Date(date.getTime() - date.getTimezoneOffset() * 60_000).toISOString().slice(0, 19);
}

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
    if (entry.start && entry.end && entry.start >= entry.end) return ['DATE_ORDRE'];
    return isTooShort(entry) ? ['InvalidPerDiemHeures'] : [];
  }
  if (key === 'HREMARQUE') entry.remark = typeof value === 'string' ? value : '';
  else if (key === 'HTYPE_VOYAGE')
    entry.kind = value === TravelKind.several ? TravelKind.several : TravelKind.roundTrip;
  else if (key === 'HZONE') entry.zone = found(zone(value), 'Zone');
  else if (key === 'HLODGING_TYPE') found(entry.days[Number(customValue)], 'Day').lodging = Number(value);
  else if (meal >= 0) found(entry.days[Number(customValue)], 'Day').meals[meal] = value === 1;
  else {
    check(key === 'HLIGNES_MULTIDEST' && typeof value === 'string', 'no such field');
    const lines = JSON.parse(value) as SentLine[];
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
    if (!last) return;
    day.meals = [!!last.deductionMatin, !!last.deductionMidi, !!last.deductionSoir];
    day.lodging = last.typeHebergement;
    if (entry.kind === TravelKind.roundTrip) return;
    day.legs = lines.map((line) => ({
      zone: zone(line.zone.nom),
      from: line.heureDebut.slice(11, 16),
      to: line.heureFin?.slice(11, 16) ?? '',
    }));
  }
}

const lodging = (id: number) => field('Lodging', id ? { id, code: '', libelle: '' } : null, REQUIRED);

/** The whole form, as every answer returns it. */
function state(entry: PerDiem, messages: string[] = []) {
  const { type, rule, byStage, meals, zones } = SCHEMES[entry.scheme];
  const { gross, deducted, net, lodging: lodgingTotal } = total(entry);
  return {
    typePerDiem: type,
    regle: rule,
    dateDebutField: field('Start', entry.start || null, REQUIRED),
    dateFinField: field('End', entry.end || null, REQUIRED),
    typeDeplacementField: field('Kind of journey', entry.kind, REQUIRED),
    destinationField: field('Destination', entry.zone, REQUIRED),
    remarqueField: field('Remark', entry.remark),
    domesticZone: zones[0],
    codeDeviseSociete: 'EUR',
    deducMatin: meals[0],
    deducMidi: meals[1],
    deducSoir: meals[2],
    totalPerdiem: net,
    totalAllowance: gross,
    totalDeduction: deducted,
    indemniteHebergement: lodgingTotal,
    messages,
    lignesJourPerdiem: byStage ? [] : days(entry),
    lignes: byStage ? stages(entry) : [],
  };
}

function days(entry: PerDiem) {
  const allowances = dayAllowances(entry);
  return entry.days.map((day, i) => {
    const { gross, lodging: night, wanted, deducted } = found(allowances[i]);
    return {
      dateLigne: `${day.date}T00:00:00`,
      dateJour: `${day.date}T00:00:00`,
      heureDebut: `${day.date}T${i ? '00:00' : entry.start.slice(11, 16)}:00`,
      heureFin: `${day.date}T${i === entry.days.length - 1 ? entry.end.slice(11, 16) : '23:59'}:00`,
      deductionMatin: day.meals[0],
      deductionMidi: day.meals[1],
      deductionSoir: day.meals[2],
      deductionInitiale: wanted,
      deductionJour: deducted,
      montantPerDiem: gross,
      indemniteHebergement: night,
      indemniteJour: gross,
      remboursementLogementField: lodging(day.lodging),
      subLinesDuJour: day.legs.map((leg, j) => ({
        destinationField: field('Destination', leg.zone, REQUIRED),
        heureDebutField: field('Start', leg.from, { isObligatoire: true, isModifiable: j > 0 }),
        heureFinField: field('End', leg.to, { isObligatoire: true, isModifiable: j < day.legs.length - 1 }),
      })),
    };
  });
}

function stages(entry: PerDiem) {
  const allowances = stageAllowances(entry);
  return entry.stages.map(({ at, zone, meals, lodging: kind, nights }, i) => {
    const own = found(allowances[i]);
    const code = zone?.currencyCode ?? 'EUR';
    const both = (name: string, amount: number) => ({
      [name]: { montant: inEurosAt(amount, code), devise: { code: 'EUR' } },
      [`${name}DeviseDest`]: { montant: amount, devise: { code } },
    });
    return {
      dateEtapeField: field('Date', at, REQUIRED),
      destinationField: field('Place', zone, REQUIRED),
      dureeLigneFormate: duration(hours(at, entry.stages[i + 1]?.at ?? entry.end)),
      nbRepasMatinField: field('Breakfasts', meals[0], REQUIRED),
      nbRepasMidiField: field('Lunches', meals[1], REQUIRED),
      nbRepasSoirField: field('Dinners', meals[2], REQUIRED),
      remboursementLogementField: lodging(kind),
      nbRemboursementLogementField: field('Nights', nights, { isVisible: kind === Lodging.noReceipt }),
      ...both('perdiemBrut', own.gross),
      ...both('totalDeduction', own.deducted),
      ...both('totalDeductionInitiale', own.wanted),
    };
  });
}

function duration(length: number): string {
  const minutes = Math.round(length * 60);
  return `${Math.floor(minutes / 60)} h ${String(minutes % 60).padStart(2, '0')}`;
}

/** A saved per diem, as the view of its expense shows it. */
export function perDiemSummary(entry: PerDiem) {
  const { type, rule, byStage } = SCHEMES[entry.scheme];
  const { gross, deducted, net, lodging: lodgingTotal } = total(entry);
  const isSeveral = byStage || entry.kind === TravelKind.several;
  const line = (date: string, zone: string | undefined, from: string, to: string, nights: number) => ({
    dateLigne: `${date}T00:00:00Z`,
    heureDebut: `${date}T${from}:00Z`,
    heureFin: `${date}T${to}:00Z`,
    nombreHebergement: nights,
    zone: { nom: zone ?? '' },
  });
  const amounts = (own: ReturnType<typeof dayAllowances>[number] | undefined, code = 'EUR') => ({
    indemniteJour: inEurosAt(own?.gross ?? 0, code),
    deductionJour: inEurosAt(own?.deducted ?? 0, code),
    indemniteHebergement: inEurosAt(own?.lodging ?? 0, code),
  });
  const ofDays = dayAllowances(entry);
  const ofStages = stageAllowances(entry);
  return {
    typePerdiem: type,
    regleAT: rule,
    perdiemTripMode: isSeveral ? TravelKind.several : TravelKind.roundTrip,
    nomZoneAllerRetour: entry.zone?.nomZone ?? '',
    dateDebut: `${entry.start}Z`,
    dateFin: `${entry.end}Z`,
    totalAllowance: gross,
    totalDeduction: deducted,
    totalPerdiem: net,
    indemniteHebergement: lodgingTotal,
    lignes: byStage
      ? entry.stages.map(({ at, zone }, i) => ({
          // The allowance for the nights is already that of all of them.
          ...line(at.slice(0, 10), zone?.nomZone, at.slice(11, 16), at.slice(11, 16), 1),
          ...amounts(ofStages[i], zone?.currencyCode),
        }))
      : entry.days.flatMap(({ date, legs }, i) =>
          (isSeveral ? legs : legs.slice(-1)).map((leg) => ({
            ...line(date, leg.zone?.nomZone, leg.from, leg.to, 1),
            ...amounts(ofDays[i]),
          })),
        ),
  };
}
