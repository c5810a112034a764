/*
 * Serves a plain HTML page of switches that change the running world directly, and a small sign-in
 * page that hands out tokens. Each switch is a pair of closures over live objects: `isOn` is read
 * when the page is drawn, `set` runs when its button is posted, and the redirect then draws the
 * page again. The list of switches is rebuilt on each request, because a switch kept for longer
 * could hold on to objects that a reset has replaced.
 */
import type { FastifyRequest } from 'fastify';
import qrcode from 'qrcode-generator';
import { check, type Area } from '../http.ts';
import { AdvanceMode } from '../submission/advance-deduction.ts';
import { AccountKind } from '../world/profiles.ts';
import type { Account, AccountName, World } from '../world/world.ts';

/**
 * Neither closure stores a state of its own; the world's members are the only record.
 */
interface Switch {
  label: string;
  isOn: () => boolean;
  set: (on: boolean) => void;
}

/** `/demo` puts the running company into the states that a user seldom meets; `/demo/sign-in` is its own sign-in page. */
export const demoPage: Area = (app, world) => {
  // Fastify parses JSON and plain text by itself but not HTML forms, which the buttons below send.
  // If a field comes twice, the last value stays.
  app.addContentTypeParser('application/x-www-form-urlencoded', { parseAs: 'string' }, (_request, body, done) => {
    done(null, Object.fromEntries(new URLSearchParams(body as string)));
  });

  app.get('/demo', (request, reply) => reply.type('text/html').send(statesPage(world, origin(request))));

  app.post<{ Body: { name?: string; on?: string } }>('/demo/switch', ({ body }, reply) => {
    // A name that is not in the list ends in `check`, before anything changes.
    const chosen = Object.fromEntries(switches(world))[body.name ?? ''];
    check(chosen, 'no such switch');
    // Buttons send the state they lead to as text; anything but "true" switches off.
    chosen.set(body.on === 'true');
    // With 303 the browser fetches `/demo` by GET, so reloading the page does not repeat the
    // switch.
    return reply.redirect('/demo', 303);
  });

  app.post('/demo/reset', (_request, reply) => {
    world.reset();
    return reply.redirect('/demo', 303);
  });

  // The `modeScheme` of the address travels on as the hidden field `back`, with "true" only for 1.
  // The last button sends an empty account, which plays somebody the company does not know.
  app.get<{ Querystring: { modeScheme?: string } }>('/demo/sign-in', ({ query }, reply) =>
    reply.type('text/html').send(
      page(
        'Lumen Instruments sign-in',
        `<form method="post"><input type="hidden" name="back" value="${query.modeScheme === '1'}">
         ${accounts(world)
           .map(
             ([name, { person }]) => `<button name="account" value="${name}">${person.prenom} ${person.nom}</button>`,
           )
           .join('')}
         <button name="account" value="">Somebody without an account</button></form>`,
      ),
    ),
  );

  app.post<{ Body: { account?: string; back?: string } }>('/demo/sign-in', ({ body }, reply) => {
    const account = world.account(body.account);
    // Without an account, NOMATCH takes the place of the invitation, so both outcomes continue on
    // the same path. Encoding keeps the token in one piece inside the redirect's path.
    const token = encodeURIComponent(account ? world.invite(account) : 'NOMATCH');
    if (body.back === 'true') return reply.redirect(`/login/login-soc/${token}`, 303);
    // Without `back` there is no redirect: the token waits in a hidden paragraph for whoever
    // opened the page to read.
    return reply.type('text/html').send(page('Signed in', `<p hidden name="token">${token}</p>`));
  });
};

/**
 * Taken from the request's own header, so the page and its QR codes show the host under which the
 * server was reached.
 */
const origin = ({ headers }: FastifyRequest) => `http://${headers.host}`;

/**
 * `Object.entries` types its keys as plain strings; the cast restores the account names.
 */
const accounts = (world: World) => Object.entries(world.accounts) as [AccountName, Account][];

/**
 * Names carry the grouping of the page: those without a hyphen belong to the company, those
 * starting with an account's name and a hyphen belong to that account. A company switch with a
 * hyphen in its name would not be drawn anywhere.
 */
function switches(world: World): [name: string, Switch][] {
  const sessionsOf = (account: Account) =>
    [...world.sessions.values()].filter((session) => session.account === account);
  // Holds the bank record itself, so the switch below changes the profile in place.
  const bankOfAlice = world.profile(world.accounts.alice.person).bank;
  return [
    ['maintenance', toggle('Maintenance', world, 'maintenance')],
    ['external', toggle("Sign-in on the company's own page", world, 'externalSignIn')],
    ['unreadable', toggle('New receipts cannot be read', world.receipts, 'unreadable')],
    ['certified', toggle('Some receipts are certified', world.receipts, 'certified')],
    ['archiveUnfit', choice('The archive refuses PDF receipts', world, 'archiveVerdict', 16, 0)],
    ['archiveAway', choice('The archive is out of reach', world, 'archiveVerdict', 17, 0)],
    ['advancesChosen', choice('Advances: the employee ticks them', world, 'advanceMode', AdvanceMode.chosen, 1)],
    ['advancesFixed', choice('Advances: taken off by rule', world, 'advanceMode', AdvanceMode.automatic, 1)],
    ['advancesProposed', choice('Advances: proposed, can be changed', world, 'advanceMode', AdvanceMode.proposed, 1)],
    ['advancesTyped', choice('Advances: the employee types amounts', world, 'advanceMode', AdvanceMode.typed, 1)],
    ['polish', choice('Polish per diems', world, 'perDiemScheme', 'polish', 'german')],
    ['austrian', choice('Austrian per diems, by the hour', world, 'perDiemScheme', 'austrianHours', 'german')],
    ['austrianDays', choice('Austrian per diems, by the day', world, 'perDiemScheme', 'austrianDays', 'german')],
    [
      'alice-bank',
      {
        label: 'No bank details in the profile',
        isOn: () => bankOfAlice.kind === AccountKind.none,
        // Switching off sets `iban`, whatever kind stood there before.
        set: (on) => (bankOfAlice.kind = on ? AccountKind.none : AccountKind.iban),
      },
    ],
    ...accounts(world).flatMap(([name, account]): [string, Switch][] => [
      [
        `${name}-terms`,
        {
          label: 'Terms of use not accepted',
          // The label states the negative, so the switch is on while the member is false, and
          // `set` inverts in the same way.
          isOn: () => !account.termsAccepted,
          set: (on) => (account.termsAccepted = !on),
        },
      ],
      [`${name}-expired`, toggle('Password expired', account, 'passwordExpired')],
      [`${name}-code`, toggle('Security code asked', account, 'securityCodeRequired')],
      [
        `${name}-taken`,
        {
          label: 'Account in use on another device',
          // One session taken over is enough to show the switch as on. Switching off clears the
          // mark from all sessions of the account, and their calls are answered again.
          isOn: () => sessionsOf(account).some((session) => session.takenOver),
          set: (on) => (on ? world.takeOver(account) : sessionsOf(account).forEach((each) => delete each.takenOver)),
        },
      ],
    ]),
  ];
}

/**
 * The type parameter ties `member` to a boolean of `record`, so a misspelt name fails to compile.
 */
function toggle<K extends string>(label: string, record: Record<K, boolean>, member: K): Switch {
  return { label, isOn: () => record[member], set: (on) => (record[member] = on) };
}

/**
 * Several choices can share one member. With `archiveVerdict` at 17, switching on the choice for
 * 16 overwrites it, and the other shows as off without being touched. Switching off restores the
 * `off` value and not the value before.
 */
const choice = <K extends string, V>(label: string, record: Record<K, V>, member: K, on: V, off: V): Switch => ({
  label,
  isOn: () => record[member] === on,
  set: (isOn) => (record[member] = isOn ? on : off),
});

function statesPage(world: World, address: string) {
  // A button posts the opposite of the current state, while `aria-pressed` tells the current one
  // and colours it.
  const buttons = (belongs: (name: string) => boolean) =>
    switches(world)
      .filter(([name]) => belongs(name))
      .map(
        ([name, { label, isOn }]) =>
          `<form method="post" action="/demo/switch"><input type="hidden" name="name" value="${name}">
           <button name="on" value="${!isOn()}" aria-pressed="${isOn()}">${label}</button></form>`,
      )
      .join('');
  // The hyphen in `startsWith` keeps a name from also catching the switches of a longer name that
  // begins with it. Drawing the page calls `world.invite` once for each account, for its QR code.
  return page(
    'Demo company',
    `<p>Address: <code>${address}</code>, company code: <code>demo</code></p>
     <section><h2>Company</h2>${buttons((name) => !name.includes('-'))}
       <form method="post" action="/demo/reset"><button>Start again with fresh data</button></form></section>` +
      accounts(world)
        .map(
          ([name, account]) => `<section><h2>${account.person.prenom} ${account.person.nom}</h2>
            <p><code>${name}</code> / <code>${account.password}</code>
              ${account.mailedCode && `· mailed code: <code>${account.mailedCode}</code>`}</p>
            ${buttons((each) => each.startsWith(`${name}-`))}
            <details><summary>QR code to sign in with</summary>${qrCode(
              `${address}/Installation.aspx?M_TOKEN=${world.invite(account)}`,
            )}</details></section>`,
        )
        .join(''),
  );
}

function qrCode(text: string) {
  // Type 0 lets the library choose the smallest code that holds the text.
  const code = qrcode(0, 'M');
  code.addData(text);
  code.make();
  // A margin of 24 is four cells of 6, the quiet zone that scanners expect around a QR code.
  return code.createSvgTag({ cellSize: 6, margin: 24 });
}

/**
 * The page follows the system's dark scheme, so the style gives the QR code a white background of
 * its own.
 */
const page = (title: string, body: string) => `<!doctype html><html lang="en"><meta charset="utf-8">
  <meta name="viewport" content="width=device-width"><title>${title}</title><link rel="icon" href="/favicon.svg">
  <style>
    :root { color-scheme: light dark; font: 16px/1.5 system-ui; }
    body { max-width: 40rem; margin: 2rem auto; padding: 0 1rem; }
    section { border-top: 1px solid #8884; padding: 0.5rem 0 1rem; }
    h2 { font-size: 1.1rem; margin: 0.5rem 0; }
    form { display: inline-block; margin: 0 0.25rem 0.5rem 0; }
    button { font: inherit; padding: 0.5rem 0.9rem; border: 1px solid #8886; border-radius: 2rem; cursor: pointer; }
    button[aria-pressed='true'] { background: #c2410c; border-color: #c2410c; color: #fff; }
    svg { display: block; max-width: 100%; height: auto; background: #fff; }
  </style>
  <h1>${title}</h1>${body}</html>`;
