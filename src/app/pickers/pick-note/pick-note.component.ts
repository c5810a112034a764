import { Component } from '@angular/core';

/** The notes in entry. */
@Component({ selector: 'app-pick-note', template: '' })
export class PickNoteComponent {}
