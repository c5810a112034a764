import type { Browser } from '@playwright/test';

/** What a page answers to a command of its developer tools. */
type Answer = Record<string, unknown>;

export interface UnwatchedPage {
  send: (method: string, params?: object) => Promise<Answer>;
  /** The value of an expression in the page. */
  evaluate: (expression: string) => Promise<unknown>;
  close: () => Promise<void>;
}

/**
 * A page of which nothing is recorded. Playwright keeps a copy of all that its own pages receive, and with a long
 * answer that takes as long as drawing it.
 */
export async function openUnwatched(browser: Browser): Promise<UnwatchedPage> {
  const devtools = await browser.newBrowserCDPSession();
  const { browserContextId } = await devtools.send('Target.createBrowserContext');
  const target = { url: 'about:blank', browserContextId, width: 412, height: 915 };
  const { targetId } = await devtools.send('Target.createTarget', target);
  const { sessionId } = await devtools.send('Target.attachToTarget', { targetId });

  const waiting = new Map<number, (answer: Answer) => void>();
  devtools.on('Target.receivedMessageFromTarget', ({ message }) => {
    const { id, result } = JSON.parse(message) as { id?: number; result?: Answer };
    if (id) waiting.get(id)?.(result ?? {});
  });
  let last = 0;
  const send = async (method: string, params: object = {}) => {
    const id = ++last;
    const answer = new Promise<Answer>((resolve) => waiting.set(id, resolve));
    await devtools.send('Target.sendMessageToTarget', { sessionId, message: JSON.stringify({ id, method, params }) });
    return answer;
  };
  return {
    send,
    evaluate: async (expression) => {
      const { result } = await send('Runtime.evaluate', { expression, awaitPromise: true });
      return (result as Answer | undefined)?.value;
    },
    close: async () => {
      await devtools.send('Target.disposeBrowserContext', { browserContextId });
      await devtools.detach();
    },
  };
}
