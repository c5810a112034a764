/*
 * Renders a message through the markup directive in a small host component, then taps its links to
 * see where each one is led. The browser service is replaced by two spies, so nothing really
 * opens.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { BrowserService } from '@app/phone/browser.service';
import { MarkupDirective } from './markup.directive';

/**
 * Mixes what must survive (bold, list, two links) with what must not: handlers, a script element
 * and a script address.
 */
const MESSAGE =
  '<p onclick="window.hacked = true"><b>Stay</b> in</p><ul><li>Water</li></ul><img src="x" onerror="window.hacked = true">' +
  '<script>window.hacked = true</script><a href="https://help.example/a">Help</a><a href="tel:112">Call</a>' +
  '<a href="javascript:window.hacked = true">Trap</a>';

@Component({ template: '<div [qelMarkup]="message"></div>', imports: [MarkupDirective] })
class Host {
  protected readonly message = MESSAGE;
}

it('keeps the shape of a message without its scripts, and leads its links out of the application', async () => {
  // Angular warns on the console in development mode when it strips markup; the mock keeps the
  // test output quiet.
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  const browser = { openOutside: vi.fn(), handOver: vi.fn() };
  TestBed.configureTestingModule({ providers: [{ provide: BrowserService, useValue: browser }] });
  const fixture = TestBed.createComponent(Host);
  await fixture.whenStable();
  const host = fixture.nativeElement as HTMLElement;

  expect(host.querySelector('b')?.textContent).toBe('Stay');
  expect(host.querySelector('li')?.textContent).toBe('Water');
  // The quote before the script scheme matters: Angular leaves such an address in place behind an
  // "unsafe:" prefix, which this pattern accepts.
  expect(host.innerHTML).not.toMatch(/<script|onerror|onclick|"javascript:/);

  const taps = [...host.querySelectorAll('a')].map((link) => {
    // The listener sits on the surrounding div, so the click has to bubble; unless it is
    // cancelable, defaultPrevented would stay false.
    const tap = new MouseEvent('click', { bubbles: true, cancelable: true });
    link.dispatchEvent(tap);
    return tap.defaultPrevented;
  });
  // The third link is stopped as well, yet reaches neither spy, since its scheme matches neither
  // pattern of the directive.
  expect(taps).toEqual([true, true, true]);
  expect(browser.openOutside.mock.calls).toEqual([['https://help.example/a']]);
  expect(browser.handOver.mock.calls).toEqual([['tel:112']]);
});
