import type { InAppPage } from '@app/phone/browser.service';

/** What is asked of the company's page after each of its loads; no token while the user is still signing in. */
const SCRIPT = `({
  protocol: location.protocol,
  token: (document.getElementsByName('token')[0] || { innerHTML: '' }).innerHTML.trim(),
})`;

/** How an iPhone says that another page took over before this one was there, as sign-in pages lead on. */
const OVERTAKEN = [-999, 102];

interface PageState {
  protocol: string;
  token: string;
}

/**
 * The token with which the company's page ends, and null when it cannot be loaded; the page is closed by then. A user
 * who closes it himself gives neither.
 */
export function readSignInToken(page: InAppPage): Promise<string | null> {
  return new Promise((resolve) => {
    const end = (token: string | null) => {
      page.close();
      resolve(token);
    };
    const onState = (results?: unknown[]) => {
      const state = results?.[0] as PageState | null | undefined;
      if (!state || state.protocol === 'chrome-error:') end(null);
      else if (state.token) end(decodeURIComponent(state.token));
    };
    page.addEventListener('loaderror', ({ code }) => {
      if (!OVERTAKEN.includes(code)) end(null);
    });
    page.addEventListener('loadstop', () => page.executeScript({ code: SCRIPT }, onState));
  });
}
