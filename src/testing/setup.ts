import { environment } from '@app/core/environment';

// jsdom has no Element.part, which the carousel writes to.
if (!('part' in Element.prototype)) {
  Object.defineProperty(Element.prototype, 'part', {
    get(this: Element) {
      return this.classList;
    },
  });
}

// Icons are files of the built application; here there is none to fetch. The test files share one registry.
if (!customElements.get('ion-icon')) customElements.define('ion-icon', class extends HTMLElement {});

// They share the application's one address of the back-end too.
beforeEach(() => {
  environment.baseUrl = '';
});
