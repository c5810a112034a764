/*
 * Serves the lists behind the pickers: services, companies, files, countries, trips, people and
 * the natures of expenses. A typical request takes its rows from a fixed table or from `world`,
 * narrows them with `codeLabels` or `matching`, and cuts out a page with `paged`. Natures first
 * pass through `natures`, which puts them in the account's language, and `group` then picks those
 * of one group. The handlers only read, so no order of calls is needed.
 */
import type { FastifyRequest } from 'fastify';
import { found, matching, paged, type Area, type Search } from '../http.ts';
import { inLanguage } from '../labels.ts';
import { GROUPS, NATURES, type Nature } from '../world/natures.ts';
import { NOTE_TYPES } from '../world/note-types.ts';
import { COMPANIES, companyOf } from '../world/people.ts';
import * as reference from '../world/reference.ts';

/**
 * `searchFields` and `typeTri` hold the numbers `CODE` or `LABEL`; `parentId` matters to the file
 * lists of levels 2 and 3.
 */
interface ListSearch extends Search {
  searchFields?: number;
  typeTri?: number;
  parentId?: number;
  numeroZu?: number;
}

interface GroupSearch {
  filterByOCRCode?: string | null;
  term?: string | null;
}

/**
 * The same two numbers serve for the column to search and for the column to sort by.
 */
const CODE = 0;
const LABEL = 1;

/** The rows of a code-and-label list, searched and sorted by what the user sees of them. */
function codeLabels<T extends { code: string; libelle: string }>(rows: readonly T[], body: ListSearch = {}): T[] {
  const { searchFields, typeTri } = body;
  // 0 searches the codes alone, 1 the labels alone, and a missing or other value searches both.
  const columns = searchFields === CODE ? ['code'] : searchFields === LABEL ? ['libelle'] : ['code', 'libelle'];
  // Only an explicit 0 sorts by code; without `typeTri` the labels decide.
  const key = typeTri === CODE ? 'code' : 'libelle';
  return matching(rows, body.term, ...(columns as ('code' | 'libelle')[])).sort((a, b) => a[key].localeCompare(b[key]));
}

/** The lists behind the pickers. */
export const referenceData: Area = (app, world) => {
  // Registers one POST route for one table. The same body steers the search, the sorting and then
  // the paging, which must come last so that pages are cut from the sorted hits.
  const list = <T extends { code: string; libelle: string }>(path: string, rows: readonly T[]) =>
    app.post<{ Body?: ListSearch }>(path, ({ body }) => paged(codeLabels(rows, body), body));

  list('/api/expense-saisie-notes/services', reference.SERVICES);
  list('/api/expense-saisie-notes/services/filterAll', reference.SERVICES);
  list('/api/common/typenote/valeurs/filterAll', NOTE_TYPES);
  list('/api/common/societes/filterAll', COMPANIES);
  list('/api/common/etablissements/filterAll', reference.ESTABLISHMENTS);
  // The top level has no parent, so its rows are filtered once at start, unlike the lower levels,
  // which depend on the request.
  list(
    '/api/common-dossier-1/filter',
    reference.FILES.filter((file) => file.level === 1),
  );

  for (const level of [2, 3]) {
    // The parent comes as a number in a body or as text in a path, and `Number` levels the two. A
    // missing parent becomes NaN, which equals nothing, so the list is empty.
    const under = (parentId: unknown) =>
      reference.FILES.filter((file) => file.level === level && file.parentId === Number(parentId));
    app.post<{ Body?: ListSearch }>(`/api/common-dossier-${level}/filter`, ({ body }) =>
      paged(codeLabels(under(body?.parentId), body)),
    );
    // The default is the first child in table order, or null when the parent has none.
    app.get<{ Params: { idParent: string } }>(`/api/common-dossier-${level}/getDefault/:idParent`, ({ params }) => ({
      data: under(params.idParent)[0] ?? null,
    }));
  }

  app.get('/api/expense-saisie-notes/types-note', () => NOTE_TYPES);
  app.get('/api/societes/list/', () => ({ status: 'success', sData: COMPANIES }));

  // The rows are built anew for each request, because their labels depend on the language of the
  // signed-in account.
  app.post<{ Body?: Search }>('/api/common/pays/filter', ({ body, session }) =>
    paged(codeLabels(reference.countries(session.account.language), body), body),
  );

  // Answers with the bare array of places, not with a page, whichever note and country the path
  // names.
  app.post<{ Body?: Search }>('/api/common/lieu/filter/:idNote/:idPays', ({ body }) =>
    codeLabels(reference.PLACES, body),
  );

  app.post<{ Body?: Search }>('/api/common/langue/filter', ({ body, session }) => {
    const names = new Intl.DisplayNames(session.account.language, { type: 'language' });
    // The names are translated before the search, so the term is compared with what the user
    // reads; a code without a name stands as its own label.
    return codeLabels(
      reference.LANGUAGES.map((code) => ({ code, libelle: names.of(code) ?? code })),
      body,
    );
  });

  app.post<{ Body?: Search }>('/api/expense-saisie-notes/voyages', ({ body, session }) => {
    // Only trips of the person being worked for are offered. Number and purpose are joined before
    // the search, so a term can hit either: trip 12 for 'Fair' is found as '12 - Fair'.
    const trips = world.trips
      .filter((trip) => trip.owner === session.used.id)
      .map((trip) => ({ id: trip.id, libelleAff: `${trip.number} - ${trip.purpose}`, isDateMissionMatch: true }));
    return paged(matching(trips, body?.term, 'libelleAff'), body);
  });

  app.post<{ Body?: Search }>('/api/expense/saisie-frais/trajetType/filter', ({ body }) =>
    paged(matching(reference.JOURNEYS, body?.term, 'libelle'), body),
  );

  app.post<{ Body?: ListSearch }>('/api/expense/zu/getlistevaleurspaginer', ({ body }) =>
    paged(matching(reference.COST_CENTRES, body?.term, 'value', 'libelleBase'), body),
  );
  app.get('/api/expense/zu/valeurs/:numeroZu', () => reference.COST_CENTRES);
  app.get(
    '/api/common/zuvalcontrole/getlistevaleurspossible/:numeroZu',
    { config: { open: true } },
    () => reference.COST_CENTRES,
  );

  /** Named, and so searched and sorted, in the user's language. */
  const natures = ({ session }: FastifyRequest) =>
    [...inLanguage(NATURES, session.account.language)].sort((a, b) => a.libelle.localeCompare(b.libelle));
  // Gives null both for an unknown code and for a group without natures, so callers need to handle
  // one case only.
  const group = (all: Nature[], code?: string) => {
    const members = all.filter((nature) => nature.group === code);
    const named = GROUPS.find((each) => each.code === code);
    return named && members.length ? { ...named, natures: members } : null;
  };

  app.post<{ Body?: Search }>('/api/expense/frais/natures/:idNote', (request) =>
    paged(matching(natures(request), request.body?.term, 'code', 'libelle'), request.body),
  );

  app.post<{ Body?: GroupSearch }>('/api/expense/nature/filter/:idNote', (request) => {
    const code = request.body?.filterByOCRCode;
    const all = natures(request);
    // Without a code all natures are searched; with a code that yields no group the result is
    // empty, not the full list.
    return { natures: matching(code ? (group(all, code)?.natures ?? []) : all, request.body?.term, 'code', 'libelle') };
  });

  app.post('/api/expense/nature/list-ocr-group/:idNote', (request) => {
    const all = natures(request);
    // Groups without natures come back as null and are dropped, so the client gets no empty
    // headings.
    return { data: GROUPS.map(({ code }) => group(all, code)).filter((each) => each !== null) };
  });

  app.get('/api/expense/frais/natures/isIndemKM/:idNote', () => true);

  app.post<{ Body?: GroupSearch }>('/api/expense/frais/natures/indem-km/:idNote', (request) => {
    // Mileage is recognised by the nature's kind, not by its code or group.
    const mileage = natures(request).filter((nature) => nature.kind === 'mileage');
    return { natures: matching(mileage, request.body?.term, 'code', 'libelle') };
  });

  // The whole list goes along with the group, so there is something to choose from even when
  // `naturesOcr` is null.
  app.get<{ Params: { group: string } }>('/api/expense-common/natures-ocr/:idNote/:group', (request) => {
    const all = natures(request);
    return { naturesOcr: group(all, request.params.group), natures: all };
  });

  // Unlike the route above, this one answers an unknown or empty group with an empty list.
  app.get<{ Params: { group: string } }>('/api/expense/frais/natures/:idNote/ocr/:group', (request) => {
    return group(natures(request), request.params.group)?.natures ?? [];
  });
  app.get('/api/expense/frais/natures-ocr', () => GROUPS);

  for (const path of ['/api/common/personnes/filter/active', '/api/common/personnes/getAllPersonnes']) {
    // A term may match the last name, the first name, the code or the staff number.
    app.post<{ Body?: Search }>(path, ({ body }) =>
      paged(matching(world.people, body?.term, 'nom', 'prenom', 'code', 'matricule'), body),
    );
  }

  app.get('/api/common/contact/displayed', () => true);

  app.get<{ Params: { id: string } }>('/api/common/contact/:id', ({ params }) => {
    // Ids count from 1 and the array from 0, so id 3 reads index 2. This holds only while people
    // stand in the order of their ids.
    const person = found(world.people[Number(params.id) - 1], 'Person');
    // The remainder gives a person the same service each time: with five services, id 7 gets index
    // 2. An empty table gives no service, hence the fallbacks below.
    const service = reference.SERVICES[person.id % reference.SERVICES.length];
    // The telephone number ends in the id padded to four digits, so 7 becomes 0007. The
    // establishment is the last word of the service's label: 'Sales Paris' gives 'Paris'.
    return {
      nom: person.nom,
      prenom: person.prenom,
      codeMatriculePersonne: person.matricule,
      email1: person.mail,
      telephone: `+33 1 55 00 ${String(person.id).padStart(4, '0')}`,
      portable: '',
      societe: [companyOf(person).libelle, ''],
      service: [service?.libelle ?? '', ''],
      etablissement: [service?.libelle.split(' ').at(-1) ?? '', ''],
    };
  });
};
