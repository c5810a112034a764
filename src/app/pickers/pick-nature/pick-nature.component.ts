import { Component } from '@angular/core';

/** Every nature of a note, by category or in one list. */
@Component({ selector: 'app-pick-nature', template: '' })
export class PickNatureComponent {}
