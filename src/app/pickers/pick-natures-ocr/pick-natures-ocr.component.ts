import { Component } from '@angular/core';

/** The natures that suit a receipt, then all others. */
@Component({ selector: 'app-pick-natures-ocr', template: '' })
export class PickNaturesOcrComponent {}
