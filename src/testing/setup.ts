import { environment } from '@app/core/environment';

// Icons are files of the built application; here there is none to fetch. The test files share one registry.
if (!customElements.get('ion-icon')) customElements.define('ion-icon', class extends HTMLElement {});

// They share the application's one address of the back-end too.
beforeEach(() => {
  environment.baseUrl = '';
});
