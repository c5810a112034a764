import { environment } from '@app/core/environment';

// Icons are files of the built application; here there is none to fetch. The test files share one registry.
if (!customElements.get('ion-icon')) customElements.define('ion-icon', class extends HTMLElement {});

// Nothing scrolls here: an element comes into sight when a test says so, with the event "seen".
globalThis.IntersectionObserver ??= class {
  private readonly stops: (() => void)[] = [];

  constructor(private readonly tell: (entries: { isIntersecting: boolean }[]) => void) {}

  observe(element: Element): void {
    const seen = () => this.tell([{ isIntersecting: true }]);
    element.addEventListener('seen', seen);
    this.stops.push(() => element.removeEventListener('seen', seen));
  }

  disconnect(): void {
    this.stops.forEach((stop) => stop());
  }
} as unknown as typeof IntersectionObserver;

document.elementFromPoint ??= () => null;

// They share the application's one address of the back-end too.
beforeEach(() => {
  environment.baseUrl = '';
});
