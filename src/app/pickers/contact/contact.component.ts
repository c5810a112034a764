import { Component } from '@angular/core';

/** The details of a person, in a popover. */
@Component({ selector: 'app-contact', template: '' })
export class ContactComponent {}
