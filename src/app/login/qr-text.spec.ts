/*
 * Checks readQrText with codes it must split into server and token, and with texts it must turn
 * down with null.
 */
import { readQrText } from './qr-text';

const page = 'https://abc.pelorin.example/Installation.aspx?';

it.each([
  [`${page}M_TOKEN=QUJDRA==`, 'QUJDRA=='],
  [`${page}lang=fr&M_TOKEN=ab+/`, 'ab+/'],
  [`${page}M_TOKEN=`, ''],
])('reads the server and the token of %s', (text, token) => {
  expect(readQrText(text)).toEqual({ server: 'https://abc.pelorin.example', token });
});

// "QUJDRA=" has seven signs, one short of two groups of four. In the last row the server would be
// "evil.example/x?", which does not begin with http.
it.each([
  [page, 'no token'],
  [`${page}M_TOKEN=QUJDRA=`, 'a group too short'],
  [`${page}M_TOKEN=QUJD&x=1`, 'something after the token'],
  [`${page}M_TOKEN=QU_D`, 'a sign of another alphabet'],
  ['M_TOKEN=QUJD', 'no server'],
  ['/Installation.aspx?M_TOKEN=QUJD', 'an empty server'],
  ['evil.example/x?/Installation.aspx?M_TOKEN=QUJD', 'a server that is no web address'],
])('refuses %s: %s', (text) => {
  expect(readQrText(text)).toBeNull();
});
