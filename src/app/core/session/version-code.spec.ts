/*
 * Checks row by row which code the version page gets. A back-end below the minimum gives 2 before
 * any status is read. When the store has nothing newer, the client's status alone decides; with
 * 20400000 in the store, the pair of statuses does.
 */
import { versionCode } from './version-code';

// The application is 20301001 and wants a back-end of 7030000 at least.
it.each([
  { server: 7029999, store: 20301001, client: 1, latest: 1, code: 2, why: 'the back-end is too old, whatever else' },
  { server: '7030000', store: '20301001', client: 1, latest: 1, code: 1, why: 'versions come as texts too' },
  { server: 7030000, store: 20301001, client: 2, latest: 1, code: 2 },
  { server: 7030000, store: 20301001, client: 3, latest: 1, code: 3 },
  { server: 7030000, store: 20301001, client: 4, latest: 1, code: 5 },
  { server: 7030000, store: 20301001, client: 0, latest: 1, code: 0 },
  { server: 7030000, store: 20400000, client: 1, latest: 2, code: 1, why: 'the newer one is not for this company yet' },
  { server: 7030000, store: 20400000, client: 1, latest: 3, code: 1 },
  { server: 7030000, store: 20400000, client: 1, latest: 1, code: 4 },
  { server: 7030000, store: 20400000, client: 1, latest: 4, code: 0 },
  { server: 7030000, store: 20400000, client: 3, latest: 2, code: 2 },
  { server: 7030000, store: 20400000, client: 2, latest: 1, code: 3 },
  { server: 7030000, store: 20400000, client: 4, latest: 1, code: 0 },
  { server: 7030000, store: 20301001, client: '1' as never, latest: 1, code: 0, why: 'a status is a number' },
])('gives $code for client $client, latest $latest, store $store', ({ server, store, client, latest, code, why }) => {
  const info = { statusClient: client, statusLatest: latest, currentVersionServer: server, latestVersionStore: store };
  // Client 4 shows the difference: 5 while the store has the same version, 0 once it has a newer
  // one. The text '1' finds no entry, as a Map compares its keys without converting them.
  expect(versionCode(info, '20301001', '7030000'), why).toBe(code);
});
