/*
 * Checks passwords against the policy, changes that of a signed-in user, and leads a forgotten one
 * to its replacement. A recovery starts with a token kept in `recoveries`; the mailed code then
 * marks that token as proven, or the right answer to the question brings a new token that is
 * proven already. Only a proven token lets a new password be set. The map lives in memory, so a
 * restart ends the recoveries under way.
 */
import { randomUUID } from 'node:crypto';
import { POLICY } from '../world/accounts.ts';
import type { Account } from '../world/world.ts';
import { check, type Area } from '../http.ts';

const open = { config: { open: true } };

/** The public test key of the check box: it accepts everybody. */
const SITE_KEY = '6LeIxAcTAAAAAJcZVRqyHh71UMIEGNQ_MXiZKhI';

/**
 * `none` has to stay 0: the recovery start treats it as false and then gives out no token.
 */
const Mode = { none: 0, mail: 2, question: 3 } as const;
const Failure = { recaptcha: 4, unknownUser: 7 } as const;

interface Recovery {
  account: Account;
  /** The code was typed or the question answered. */
  proven: boolean;
}

/** The password policy, the forced change and the forgotten password. */
export const passwords: Area = (app, world) => {
  const recoveries = new Map<string, Recovery>();

  // Starts unproven unless told otherwise; the random token is the only key to the entry.
  function recover(account: Account, proven = false) {
    const token = randomUUID();
    recoveries.set(token, { account, proven });
    return token;
  }

  // `data` lists the numbers of the broken rules, and an empty list means success. An unknown
  // account or a password that is no text counts as rule 20 broken, so callers may pass undefined.
  function policyAnswer(account: Account | undefined, password: unknown) {
    const data = account && typeof password === 'string' ? account.brokenRules(password) : [20];
    return { success: data.length === 0, data };
  }

  app.get('/api/auth/getComplexityConfig', open, () => POLICY);

  // Works without a session, so the account is searched by the id of its person.
  app.post<{ Body?: { id?: number; password?: string } }>('/api/auth/policy', open, ({ body }) =>
    policyAnswer(
      Object.values(world.accounts).find(({ person }) => person.id === body?.id),
      body?.password,
    ),
  );

  app.post<{ Body?: { value?: string } }>('/api/pwd/policy', ({ body, session }) =>
    policyAnswer(session.account, body?.value),
  );

  app.post<{ Body?: { value?: string } }>('/api/pwd/updatePwd', ({ body, session }) => {
    const password = body?.value;
    check(typeof password === 'string', 'value is the new password');
    // A password that breaks a rule is answered with a plain false and the old one stays.
    if (!policyAnswer(session.account, password).success) return false;
    session.account.changePassword(password);
    return true;
  });

  app.get('/api/auth/reset-password-active', open, () => ({ isActive: true }));

  app.get('/api/auth/recaptcha', open, () => ({ siteKey: SITE_KEY }));

  app.post<{ Body?: { userLogin?: string; recaptchaToken?: string } }>('/api/auth/mdp-oublie', open, ({ body }) => {
    if (!body?.recaptchaToken) return { success: false, error: Failure.recaptcha };
    const account = world.account(body.userLogin);
    if (!account) return { success: false, error: Failure.unknownUser };
    const { mail, question } = account.recovery;
    if (mail) account.mailCode();
    // Mail goes before the question: an account with both gets mode 2, one with only a question
    // gets 3, and one with neither gets 0 and no token.
    const resetPasswordMode = mail ? Mode.mail : question ? Mode.question : Mode.none;
    return { success: true, resetPasswordMode, question, token: resetPasswordMode ? recover(account) : undefined };
  });

  app.post<{ Body?: { code?: string; token?: string } }>(
    '/api/auth/validate-code-email-reset-password',
    open,
    ({ body }) => {
      const recovery = recoveries.get(body?.token ?? '');
      // The first half refuses an account with no code outstanding; without it, a missing code in
      // the request could equal a missing one on the account.
      if (!recovery?.account.mailedCode || recovery.account.mailedCode !== body?.code) return { success: false };
      recovery.proven = true;
      return { success: true };
    },
  );

  app.post<{ Body?: { reponse?: string; token?: string } }>(
    '/api/auth/mdp-oublie-reponse-question',
    open,
    ({ body }) => {
      const account = recoveries.get(body?.token ?? '')?.account;
      const answer = account?.recovery.answer?.toLowerCase();
      // Case is ignored and the typed answer is trimmed, so ' Rex ' matches 'rex'. An account
      // without a stored answer is refused.
      if (!account || !answer || answer !== body?.reponse?.trim().toLowerCase()) return { reponseOk: false };
      // The client must go on with this new token, as the one it sent stays unproven.
      return { reponseOk: true, token: recover(account, true) };
    },
  );

  app.post<{ Body?: { password?: string; token?: string } }>('/api/auth/mdp-oublie-policy', open, ({ body }) =>
    policyAnswer(recoveries.get(body?.token ?? '')?.account, body?.password),
  );

  for (const path of ['mdp-oublie-reset-password', 'reset-password']) {
    app.post<{ Body?: { password?: string; token?: string } }>(`/api/auth/${path}`, open, ({ body }) => {
      const recovery = recoveries.get(body?.token ?? '');
      const password = body?.password;
      // The rules are tested again here, because the policy route before it only informs and can
      // be skipped.
      if (!recovery?.proven || !password || recovery.account.brokenRules(password).length) return { success: false };
      recovery.account.changePassword(password);
      // The code is cleared and the token removed after the change, so neither can be used for a
      // second reset.
      recovery.account.mailedCode = '';
      recoveries.delete(body?.token ?? '');
      return { success: true };
    });
  }
};
