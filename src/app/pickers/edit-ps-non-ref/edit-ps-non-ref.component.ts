import { Component } from '@angular/core';

/** Corrects a health professional who is in no directory. */
@Component({ selector: 'app-edit-ps-non-ref', template: '' })
export class EditPsNonRefComponent {}
