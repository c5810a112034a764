import { Component } from '@angular/core';

/** Guests of an expense. */
@Component({ selector: 'app-pick-invite', template: '' })
export class PickInviteComponent {}
