import { Component } from '@angular/core';

/** Date and nature of a mileage allowance. */
// eslint-disable-next-line @angular-eslint/component-selector -- a name that was there before the prefixes
@Component({ selector: 'saisie-frais-indem-kilo', template: '' })
export class SaisieFraisIndemKiloComponent {}
