/*
 * Answers address searches from a fixed list, finds cities by text or by nearness, and keeps each
 * user's favourite addresses. The place search hands out ids made from an address's position in
 * `ADDRESSES`, and the detail route turns them back, so that list must keep its order between the
 * two calls. Favourites belong to `session.used`, the person being worked for.
 */
import { check, found, matching, paged, type Area, type Search } from '../http.ts';
import { AddressKind, ADDRESSES, CITIES, type Address } from '../world/addresses.ts';

interface Favourite {
  ligneAdresse?: string;
  codePostal?: string;
  ville?: string;
  pays?: string;
  coordGPS?: Address['geoPoint'];
}

/** The place search, the cities and the user's own addresses. */
export const places: Area = (app, world) => {
  const search = (text = '') => matching(ADDRESSES, text, 'formattedAddress');

  // The id holds the position in the whole list, not among the hits: the third address is
  // 'place-2' however narrow the search.
  app.post<{ Body?: { chaine?: string } }>('/api/common/gmaps/places/filter', ({ body }) =>
    search(body?.chaine).map((address) => ({
      id: `place-${ADDRESSES.indexOf(address)}`,
      libelle: address.formattedAddress,
    })),
  );

  // 'place-2' becomes index 2. A text that is no number becomes NaN, which finds no entry.
  app.get<{ Params: { id: string } }>('/api/common/gmaps/places/:id', ({ params }) =>
    found(ADDRESSES[Number(params.id.replace('place-', ''))], 'Place'),
  );

  app.post<{ Body?: { chaine?: string } }>('/api/common/gmaps/places/getLocalisation', ({ body }, reply) => {
    const [place] = search(body?.chaine);
    // Without a hit the JSON text `null` is sent by hand, so the client still gets a body that it
    // can parse.
    return place ?? reply.type('application/json').send('null');
  });

  app.post<{ Body?: Search }>('/api/common/ville/filter', ({ body }) =>
    paged(matching(CITIES, body?.term, 'libelle', 'code'), body),
  );

  app.post<{ Body?: { filtre?: Search; latitude?: number; longitude?: number } }>(
    '/api/common/ville/selectnearest',
    ({ body }) => {
      const { latitude = 48.8566, longitude = 2.3522, filtre } = body ?? {};
      // Measured in plain degrees and used only for ranking: from 48, 2 a city at 49, 2 is 1 away.
      const away = (city: (typeof CITIES)[0]) => Math.hypot(city.latitude - latitude, city.longitude - longitude);
      return matching(CITIES, filtre?.term, 'libelle', 'code').sort((a, b) => away(a) - away(b));
    },
  );

  app.get('/api/users/fav-adresses', ({ session }) => {
    const { favourites, lastFrom, lastTo } = world.addresses(session.used);
    const { home, work } = world.profile(session.used);
    // Home and work lead the list, and only when they are set. The kind is put on a copy, so the
    // profile stays as it was.
    const own = [
      ...(home.place ? [{ ...home.place, type: AddressKind.home }] : []),
      ...(work.place ? [{ ...work.place, type: AddressKind.work }] : []),
    ];
    return { favorites: [...own, ...favourites], last10From: lastFrom, last10To: lastTo };
  });

  app.post<{ Body?: Favourite }>('/api/adresses/favoris', ({ body, session }) => {
    check(body?.ligneAdresse && body.coordGPS, 'an address with its position');
    const { ligneAdresse, codePostal = '', ville = '', pays = '', coordGPS } = body;
    const idFavoris = world.nextId();
    // The first known address supplies the fields that the request lacks. It must be spread first,
    // since the later properties overwrite its values.
    world.addresses(session.used).favourites.push({
      ...found(ADDRESSES[0]),
      adresseLine: ligneAdresse,
      codePostal,
      commune: ville,
      pays,
      geoPoint: coordGPS,
      formattedAddress: `${ligneAdresse}, ${codePostal} ${ville}, ${pays}`,
      type: AddressKind.favourite,
      idFavoris,
      isFavoris: true,
    });
    return { success: true, data: idFavoris, message: '' };
  });

  app.delete<{ Params: { idFavoris: string } }>('/api/adresses/favoris/:idFavoris', ({ params, session }) => {
    const addresses = world.addresses(session.used);
    // Success is read from the length: if three favourites are still three after filtering, the id
    // was not among them.
    const others = addresses.favourites.filter(({ idFavoris }) => idFavoris !== Number(params.idFavoris));
    const success = others.length < addresses.favourites.length;
    addresses.favourites = others;
    return { success, message: success ? '' : 'This address is not among your favourites.' };
  });
};
