/*
 * Looks up people to invite, and keeps the favourites of each person and the professionals entered
 * by hand. The searches narrow a list, cut it to what is shown and pass it through
 * `withFavourites`. Favourites belong to one person, whereas unlisted professionals are held in
 * one list of the world, so what one user enters can be found by others. None of these routes
 * touches the expense being edited.
 */
import { check, matching, paged, type Area, type Search } from '../http.ts';
import {
  colleague,
  EXTERNAL_GUESTS,
  guest,
  GuestKind,
  JOBS,
  PROFESSIONALS,
  SPECIALITIES,
  type Guest,
} from '../world/guests.ts';
import type { Person } from '../world/people.ts';
import type { World } from '../world/world.ts';

/**
 * Used for two purposes: in a search every member is optional, while creating a professional needs
 * surname, first name and profession.
 */
interface ProfessionalSearch {
  psId?: number;
  psSurname?: string;
  psFirstname?: string;
  psJob?: { libelle: string } | null;
  psSpeciality?: { code: string; libelle: string } | null;
  psEstab?: string;
  psPostCode?: string;
  psCity?: string;
  psNumRpps?: string;
}

/** The favourites of this person are marked wherever guests are told. */
export function withFavourites(world: World, person: Person, guests: Guest[]): Guest[] {
  const { favourites } = world.guests(person);
  // All three must agree, so a favourite stored under another name no longer marks the guest.
  const same = (a: Guest, b: Guest) => a.typeInvite === b.typeInvite && a.id === b.id && a.nom === b.nom;
  // Copies are made because the guests come from shared lists, while the mark concerns one person
  // only. It replaces any `idFavoris` the guest had, with null for one who is no favourite.
  return guests.map((each) => ({
    ...each,
    idFavoris: favourites.find((favourite) => same(favourite, each))?.idFavoris ?? null,
  }));
}

/** Whom the user may invite to a meal, and whom he invites often. */
export const guests: Area = (app, world) => {
  const marked = (person: Person, guests: Guest[]) => withFavourites(world, person, guests);

  app.post<{ Body?: Search & { typeInvitation?: number } }>('/api/expense/invite/filter', ({ body, session }) => {
    const all = body?.typeInvitation === GuestKind.internal ? world.people.map(colleague) : EXTERNAL_GUESTS;
    const { data } = paged(matching(all, body?.term, 'nom', 'prenom', 'societe'), body);
    return { success: true, data: marked(session.used, data) };
  });

  // Professionals of no directory are listed with the others.
  app.get<{ Params: { type: string } }>('/api/expense/invite/get-favoris/:type', ({ params, session }) => ({
    success: true,
    data: world
      .guests(session.used)
      .favourites.filter(({ typeInvite }) => Math.min(typeInvite, GuestKind.professional) === Number(params.type)),
  }));

  app.post<{ Body?: Guest }>('/api/expense/invite/add-favori', ({ body, session }) => {
    check(body?.nom, 'a guest with a name');
    // The new id comes after the spread, so it wins over one sent by the application.
    const favourite = { ...guest(body), idFavoris: world.nextId() };
    world.guests(session.used).favourites.push(favourite);
    return { success: true, data: { id: favourite.idFavoris } };
  });

  app.get<{ Params: { id: string } }>('/api/expense/invite/delete-favori/:id', ({ params, session }) => {
    const guests = world.guests(session.used);
    const others = guests.favourites.filter(({ idFavoris }) => idFavoris !== Number(params.id));
    // A shorter list shows that something was removed; an unknown id answers false.
    const success = others.length < guests.favourites.length;
    guests.favourites = others;
    return { success };
  });

  app.get('/api/expense/invite/filter-ps-config', () => ({ jobs: JOBS, specialities: SPECIALITIES }));

  app.get('/api/expense/invite/last-20-ps', ({ session }) => ({
    success: true,
    data: { items: marked(session.used, PROFESSIONALS.slice(0, 5)) },
  }));

  app.post<{ Body?: ProfessionalSearch }>('/api/expense/invite/filter-ps', ({ body = {}, session }) => {
    const criteria: [keyof Guest, string | undefined][] = [
      ['nom', body.psSurname],
      ['prenom', body.psFirstname],
      ['profession', body.psJob?.libelle],
      ['codeSavoirFaire', body.psSpeciality?.code],
      ['etablissement', body.psEstab],
      ['cp', body.psPostCode],
      ['ville', body.psCity],
      ['numRPPS', body.psNumRpps],
    ];
    const all = [...PROFESSIONALS, ...world.unlistedProfessionals];
    // Each criterion searches the rows that the previous one left, so a professional has to meet
    // them all.
    const items = criteria.reduce((rows, [member, text]) => matching(rows, text, member), all);
    // The total is looked at before the cut: 35 matches give 20 items and `moreThan20`, exactly 20
    // give no such hint.
    return { success: true, data: { items: marked(session.used, items.slice(0, 20)), moreThan20: items.length > 20 } };
  });

  app.post<{ Body?: ProfessionalSearch }>('/api/expense/invite/create-ps-non-ref', ({ body }) => {
    check(body?.psSurname && body.psFirstname && body.psJob, 'surname, first name and profession');
    const value = guest({
      id: body.psId || world.nextId(),
      nom: body.psSurname,
      prenom: body.psFirstname,
      typeInvite: GuestKind.unlisted,
      profession: body.psJob.libelle,
      savoirFaire: body.psSpeciality?.libelle ?? '',
      codeSavoirFaire: body.psSpeciality?.code ?? '',
      etablissement: body.psEstab ?? '',
      cp: body.psPostCode ?? '',
      ville: body.psCity ?? '',
    });
    // An entry with the same id is replaced and moves to the end, so sending `psId` again corrects
    // it. Without one, a new id is drawn and the entry is added.
    world.unlistedProfessionals = [...world.unlistedProfessionals.filter(({ id }) => id !== value.id), value];
    return { success: true, value };
  });
};
