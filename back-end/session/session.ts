/*
 * Signs users in by password, by invitation or by a kept token, reports on the session behind the
 * cookie, and records whether the terms were accepted. The three ways in meet in `start`, which
 * opens the session in `world` and sets the cookie. The token outlives a single session: `restore`
 * opens a new session with it, until logout removes it.
 */
import type { FastifyReply, FastifyRequest } from 'fastify';
import { TERMS } from '../world/terms.ts';
import type { Account, Session } from '../world/world.ts';
import { check, type Area } from '../http.ts';

const open = { config: { open: true } };

/** Kinds of a refused login. */
const NOT_AUTHENTICATED = 3;
/**
 * Sent instead of the general refusal, so that the client can tell a locked account from a wrong
 * password.
 */
const LOCKED = 4;

const MUST_CHANGE_PASSWORD = 2;

/** Signing in and out, the session behind the cookie, and the terms of use. */
export const session: Area = (app, world) => {
  // The declared type promises a session, but open routes also run without one; the cast brings
  // undefined back, so that callers must test for it.
  const current = (request: FastifyRequest) => request.session as Session | undefined;

  // A token passed in is handed on to the new session, as `restore` needs; the other callers leave
  // it out and read the token from the result.
  function start(reply: FastifyReply, account: Account, token?: string) {
    const session = world.openSession(account, token);
    reply.setCookie('session', session.id, { httpOnly: true, sameSite: 'lax', path: '/' });
    return session;
  }

  app.get('/api/auth/mode', open, () => ({ success: true, authmode: world.externalSignIn ? 6 : 1 }));

  // The forwarded host goes before the direct one, so that behind a proxy the address leads to the
  // host the browser knows.
  app.get('/api/auth/url', open, ({ headers }) => ({
    success: true,
    urlADFSInstall: `http://${headers['x-forwarded-host']?.toString() ?? headers.host}/demo/sign-in`,
  }));

  app.get('/api/auth/ping', open, () => ({ success: true }));

  app.post('/api/auth/infoversion', open, () => ({ ...world.version, minSupportedClientVersion: 20300000 }));

  app.post<{ Body?: { login?: string; password?: string } }>('/api/auth/login/', open, ({ body }, reply) => {
    check(typeof body?.login === 'string' && typeof body.password === 'string', 'login and password are texts');
    const account = world.account(body.login);
    // An unknown login and a wrong password get the same kind of refusal; only a locked account is
    // told apart.
    if (!account?.accepts(body.password)) {
      return { success: false, type: account?.isLocked() ? LOCKED : NOT_AUTHENTICATED };
    }
    const { token } = start(reply, account);
    // The session is already open at this point although success is false, because the routes that
    // accept or refuse the terms need one.
    if (!account.termsAccepted) return { success: false, type: 0, reason: 'CGU' };
    return { success: true, type: 0, token, status: account.passwordExpired ? MUST_CHANGE_PASSWORD : 1 };
  });

  app.post<{ Body?: { token?: string } }>('/api/auth/token', open, ({ body }, reply) => {
    const invitation = world.invitations.get(body?.token ?? '');
    if (!invitation) return { success: false, message: 'TokenInstallRoamixInvalid' };
    if (invitation.used) return { success: false, message: 'TokenInstallRoamixAlreadyUsed' };
    if (invitation.account.isLocked()) return { success: false, message: 'NotAuthenticatedLockedClient' };
    // Marked only after the lock was tested, so an invitation to a locked account is not used up.
    invitation.used = true;
    const { token } = start(reply, invitation.account);
    const accepted = invitation.account.termsAccepted;
    // The token is sent even while the terms are outstanding; 'CGU' then tells the client what is
    // missing.
    return { success: accepted, token, message: accepted ? '' : 'CGU' };
  });

  app.post<{ Body?: { value?: string } }>('/api/auth/restore', open, (request, reply) => {
    const token = request.body?.value ?? '';
    const account = world.tokens.get(token);
    if (!account) return { success: false, created: false };
    const session = current(request);
    // A living session of the same account is kept. One that was taken over, or that belongs to
    // another account, is replaced by a new session under the same token.
    if (session?.account === account && !session.takenOver) return { success: true, created: false };
    start(reply, account, token);
    return { success: true, created: true };
  });

  app.post<{ Body?: { value?: string } }>('/api/auth/isUserAuth', open, ({ body }) => ({
    success: true,
    auth: world.tokens.has(body?.value ?? ''),
  }));

  app.get('/api/auth/lockInfos', open, (request) => {
    const session = current(request);
    if (!session) return { success: false, message: 'Your session has ended. Please sign in again.' };
    // Spreading an undefined `takenOver` adds nothing, so an undisturbed session answers with
    // `typeVerrou` 0 alone.
    return { success: true, lock: { typeVerrou: session.takenOver ? 1 : 0, ...session.takenOver } };
  });

  app.get('/api/auth/logout', open, (request, reply) => {
    const session = current(request);
    if (session) {
      // Session and token go together; if the token stayed, `restore` could sign the user in
      // again. Without a session the cookie is still cleared.
      world.sessions.delete(session.id);
      world.tokens.delete(session.token);
    }
    reply.clearCookie('session', { path: '/' });
    return { success: true };
  });

  app.get('/api/auth/cgu/check', ({ session }) => ({ success: session.account.termsAccepted }));

  app.get('/api/auth/cgu/accept', ({ session }) => {
    session.account.termsAccepted = true;
    return { success: true };
  });

  app.get('/api/auth/cgu/refuse', ({ session }) => {
    session.account.termsAccepted = false;
    return { result: true };
  });

  app.post<{ Body?: { value?: string } }>('/api/authconnected/cgu', open, ({ body }) => {
    // 'fr-FR' is cut to 'fr'; a language without its own terms gets the English ones.
    return TERMS[(body?.value ?? '').slice(0, 2).toLowerCase()] ?? TERMS.en;
  });

  app.get('/api/common/langue', open, () => ['en-GB', 'fr-FR', 'de-DE'].map((code) => ({ code })));
};
