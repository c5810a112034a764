/*
 * Checks that outside pages and the file window open within the call itself, without waiting, and
 * that the file window cleans up after each outcome. Browser functions are replaced by mocks.
 */
import { openFileWindow, openPageOutside } from './outside-windows';

const PAGE = 'https://sign-in.example/';

// Restoring the mocks does not remove the cordova object that a test has put on the window, so it
// is deleted separately.
afterEach(() => {
  delete window.cordova;
  vi.restoreAllMocks();
});

it.each([
  ['browser', false, [[PAGE, '_blank', 'noopener']], []],
  ['installed application, whose web view would refuse it without a tap', true, [], [[PAGE, '_system', '']]],
])('opens a page outside at once in the %s', (_, isInstalled, byBrowser, byShell) => {
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  const shell = vi.fn();
  if (isInstalled) window.cordova = { InAppBrowser: { open: shell } };
  openPageOutside(PAGE);
  expect(open.mock.calls).toEqual(byBrowser);
  expect(shell.mock.calls).toEqual(byShell);
});

describe('the file window', () => {
  const showPicker = vi.fn<(this: HTMLInputElement) => void>();
  // Set on the prototype, because the tested code creates its input itself. The void matters:
  // Vitest would run a function returned from beforeEach as a cleanup.
  beforeEach(() => void (HTMLInputElement.prototype.showPicker = showPicker.mockReset()));

  it.each([
    ['change', [new File([], 'a.pdf'), new File([], 'b.png')]],
    ['cancel', []],
  ])('opens while the tap is handled, and answers a %s', async (event, files) => {
    // Not awaited yet, so the next line proves that the picker was opened synchronously.
    const chosen = openFileWindow(['application/pdf', 'image/png'], true);
    expect(showPicker).toHaveBeenCalledOnce();
    const input = showPicker.mock.contexts[0]!;
    expect(input).toMatchObject({ type: 'file', accept: 'application/pdf,image/png', multiple: true });
    expect(input.isConnected, 'or an iPhone forgets it while the window is open').toBe(true);
    // The files of an input cannot simply be assigned a plain array, so a property of its own
    // hides the inherited one.
    Object.defineProperty(input, 'files', { value: files });
    input.dispatchEvent(new Event(event));
    expect(await chosen).toEqual(files);
    expect(input.isConnected).toBe(false);
  });

  it('keeps nobody waiting when it is refused', async () => {
    showPicker.mockImplementation(() => {
      throw new DOMException('no tap', 'NotAllowedError');
    });
    // A refusal must reject the promise and also take the input out of the page again.
    await expect(openFileWindow(['image/*'])).rejects.toThrow('no tap');
    expect(document.querySelector('input')).toBeNull();
  });
});
