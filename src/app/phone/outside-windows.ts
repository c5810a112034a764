// What opens outside the page opens only for a tap: call these in its own handler, before anything is awaited. iPhones
// are the strictest, and refuse a page without a word.

declare global {
  interface Window {
    /** Comes with the phone's shell; there is none in a browser. */
    cordova?: { InAppBrowser?: { open(address: string, target: string, options: string): InAppPage } };
  }
}

/** A page of another site, shown within the application. */
export interface InAppPage {
  addEventListener(event: 'loadstop' | 'exit', handler: () => void): void;
  /** An iPhone reports a page that cannot be loaded by this event alone. */
  addEventListener(event: 'loaderror', handler: (error: { code: number }) => void): void;
  executeScript(script: { code: string }, done: (results?: unknown[]) => void): void;
  close(): void;
}

/** The shell of the installed application needs no tap. */
export function openPageOutside(address: string): void {
  const shell = window.cordova?.InAppBrowser;
  if (shell) shell.open(address, '_system', '');
  else window.open(address, '_blank', 'noopener');
}

/** The files that the user chooses, none when he turns back. Rejects when the tap was too long ago. */
export function openFileWindow(mimeTypes: readonly string[], multiple = false): Promise<File[]> {
  return new Promise((resolve) => {
    const input = document.createElement('input');
    input.type = 'file';
    input.accept = mimeTypes.join(',');
    input.multiple = multiple;
    const end = (files: Iterable<File>) => {
      input.remove();
      resolve([...files]);
    };
    input.onchange = () => end(input.files ?? []);
    input.oncancel = () => end([]);
    // Nothing else holds on to it while the window is open: an iPhone would forget it, and the chosen file with it.
    input.hidden = true;
    document.body.append(input);
    try {
      // A click would be refused without a word, and sooner.
      input.showPicker();
    } catch (error) {
      input.remove();
      throw error;
    }
  });
}
