/*
 * Builds the Fastify server around one `World`, which all areas share and which the caller gets
 * back together with the address and a way to close. A call first meets the `onRequest` hook,
 * which deals with preflights, delay, maintenance and the session, and then the handler of its
 * area. Answers that Fastify serializes pass through `inLanguage` on the way out. Paths without a
 * route and errors end in the two handlers at the end of the setup.
 */
import { setTimeout as wait } from 'node:timers/promises';
import cookie from '@fastify/cookie';
import multipart from '@fastify/multipart';
import statics from '@fastify/static';
import Fastify from 'fastify';
import { advanceDeduction } from './submission/advance-deduction.ts';
import { advances } from './advances/advances.ts';
import { cards } from './expense-reports/cards.ts';
import { checks } from './expense-control/checks.ts';
import { controlledNotes } from './expense-control/controlled-notes.ts';
import { controlLists } from './expense-control/lists.ts';
import { decisions } from './expense-control/decisions.ts';
import { delegations } from './profile/delegations.ts';
import { demoPage } from './demo/demo-page.ts';
import { documents } from './receipts/documents.ts';
import { expenseForm } from './expense-entry/expense-form.ts';
import { guests } from './expense-entry/guests.ts';
import { home } from './home/home.ts';
import type { Area } from './http.ts';
import { journeys } from './expense-entry/journeys.ts';
import { inLanguage } from './labels.ts';
import { limits } from './submission/limits.ts';
import { noteForm } from './expense-entry/note-form.ts';
import { notes } from './expense-reports/notes.ts';
import { passwords } from './session/passwords.ts';
import { perDiem } from './per-diem/per-diem.ts';
import { places } from './reference/places.ts';
import { profile } from './profile/profile.ts';
import { readings } from './vehicles/readings.ts';
import { referenceData } from './reference/reference.ts';
import { refusedExpenses } from './expense-reports/refused-expenses.ts';
import { session } from './session/session.ts';
import { submission } from './submission/submission.ts';
import { travelApproval } from './travel-approval/travel-approval.ts';
import { travelCommon } from './travel/travel-common.ts';
import { travel } from './travel/travel.ts';
import { tripSubmission } from './travel/trip-submission.ts';
import { user } from './session/user.ts';
import { vehicles } from './vehicles/vehicles.ts';
import { World, type Session } from './world/world.ts';

/**
 * An area adds its routes when it is called with the app and the world. Fastify throws on a method
 * and path declared twice, so two areas in this list cannot serve the same one.
 */
const AREAS: Area[] = [
  session,
  passwords,
  user,
  home,
  referenceData,
  places,
  guests,
  documents,
  notes,
  expenseForm,
  noteForm,
  journeys,
  perDiem,
  cards,
  refusedExpenses,
  submission,
  limits,
  advanceDeduction,
  controlLists,
  controlledNotes,
  decisions,
  checks,
  advances,
  vehicles,
  readings,
  travel,
  tripSubmission,
  travelCommon,
  travelApproval,
  delegations,
  profile,
  demoPage,
];

export interface BackEndOptions {
  /** The built application, served beside the interface. */
  staticFolder?: string;
  /** How long each call takes, in milliseconds: an answer that comes at once hides what a user sees meanwhile. */
  latency?: number;
}

async function createBackEnd({ staticFolder, latency = 0 }: BackEndOptions = {}) {
  const world = new World();
  // Grows with the delay of the calls: a latency of 200 gives a reading time of 1600.
  world.readingTime = 8 * latency;
  // The limit is 20 MiB, the same as for an uploaded file below. Forced closing keeps `close` from
  // waiting for connections that browsers hold open.
  const app = Fastify({ bodyLimit: 20 * 1024 * 1024, forceCloseConnections: true });

  await app.register(cookie);
  await app.register(multipart, { limits: { fileSize: 20 * 1024 * 1024 } });
  // `sendFile` exists only once this plugin is registered, so the not-found handler tests
  // `staticFolder` too.
  if (staticFolder) await app.register(statics, { root: staticFolder });

  // The default parser refuses the empty bodies that some calls send.
  app.addContentTypeParser('application/json', { parseAs: 'string' }, (request, body, done) => {
    // A text goes on to Fastify's own parser; an empty one leaves `body` undefined, which is why
    // handlers read it with `?.`.
    if (body) void app.getDefaultJsonParser('error', 'error')(request, body as string, done);
    else done(null, undefined);
  });

  app.decorateRequest('session');

  app.addHook('onRequest', async (request, reply) => {
    const { origin } = request.headers;
    if (origin) {
      reply.header('Access-Control-Allow-Origin', origin).header('Access-Control-Allow-Credentials', 'true');
      reply.header('Vary', 'Origin');
    }
    // Browsers send preflights without cookies, so they are answered before the session is looked
    // up.
    if (request.method === 'OPTIONS') {
      reply.header('Access-Control-Allow-Methods', 'GET, POST, DELETE');
      return reply.header('Access-Control-Allow-Headers', 'Content-Type').code(204).send();
    }
    // Pages, static files and `/demo` skip the rest, so maintenance can still be switched off from
    // the demo page.
    if (!request.url.startsWith('/api/')) return;

    reply.header('Cache-Control', 'no-store');
    if (latency) await wait(latency);
    if (world.maintenance) return reply.code(503).send();
    const opened = world.sessions.get(request.cookies.session ?? '');
    // Set before the test for open routes, so these see a session too if there is one.
    if (opened) request.session = opened;
    // A path without a route goes on to the not-found handler and gets 404 instead of 417.
    if (!request.routeOptions.url || request.routeOptions.config.open) return;
    // Two codes keep apart a caller without a session and one whose session was taken over.
    if (!opened) return reply.code(417).send();
    if (opened.takenOver) return reply.code(422).send();
  });

  app.addHook('preSerialization', (request, _reply, answer, done) => {
    // Open routes may run without a session, whatever the declared type says.
    const session = request.session as Session | undefined;
    done(null, inLanguage(answer, session?.account.language ?? ''));
  });

  app.setNotFoundHandler((request, reply) => {
    // `/notes/12` gets the application, which does its own routing; `/logo.png` and paths under
    // `/api/` get 404.
    const isPage = request.method === 'GET' && !/^\/api\/|\.\w+$/.test(request.url);
    if (isPage && staticFolder) return reply.sendFile('index.html');
    complain(`Not there: ${request.method} ${request.url}`);
    return reply.code(404).send();
  });

  // An error's own status wins; a SyntaxError without one counts as a bad request, anything else
  // as 500.
  app.setErrorHandler((error: Error & { statusCode?: number }, request, reply) => {
    // Some calls carry JSON inside a text.
    const status = error.statusCode ?? (error instanceof SyntaxError ? 400 : 500);
    if (status >= 500) complain(`${request.method} ${request.url} failed: ${error.stack}`);
    return reply.code(status).send({ message: error.message });
  });

  function complain(message: string) {
    // Kept in the world as well, where the caller of `startBackEnd` can read them.
    world.faults.push(message);
    console.warn(message);
  }

  for (const area of AREAS) area(app, world);
  return { app, world };
}

/**
 * Port 0 lets the system pick a free port, so the address is known only after `listen`.
 */
export async function startBackEnd({ port = 0, ...options }: BackEndOptions & { port?: number } = {}) {
  const { app, world } = await createBackEnd(options);
  const address = await app.listen({ port, host: '127.0.0.1' });
  return { url: address.replace('127.0.0.1', 'localhost'), world, close: () => app.close() };
}

export type BackEnd = Awaited<ReturnType<typeof startBackEnd>>;
