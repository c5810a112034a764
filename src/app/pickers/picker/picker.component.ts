import { Component } from '@angular/core';

/** Receipts of the document store, and the matches of receipts and card expenses. */
@Component({ selector: 'app-picker', template: '' })
export class PickerComponent {}
