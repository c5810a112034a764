import type { InAppPage } from '@app/phone/browser.service';

export interface SignInPage {
  /** Percent-encoded; empty while the user is still signing in. */
  readonly token: string;
}

const SCRIPT = `({
  protocol: location.protocol,
  token: (document.getElementsByName('token')[0] || { innerHTML: '' }).innerHTML.trim(),
})`;

/** What the company's page shows at the moment; null when it could not be loaded. */
export async function readSignInPage(page: InAppPage): Promise<SignInPage | null> {
  const results = await new Promise<unknown[] | undefined>((resolve) => page.executeScript({ code: SCRIPT }, resolve));
  const state = results?.[0] as { protocol: string; token: string } | null | undefined;
  return !state || state.protocol === 'chrome-error:' ? null : { token: state.token };
}
