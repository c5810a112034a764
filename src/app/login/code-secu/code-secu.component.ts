import { Component } from '@angular/core';

@Component({ selector: 'app-code-secu', template: '' })
export class CodeSecuComponent {}
