import { Injectable } from '@angular/core';
import { DoublonsHolder } from './doublons';

/** Expenses that were entered twice, tied by one link. */
@Injectable({ providedIn: 'root' })
export class DoublonsFraisService extends DoublonsHolder<string> {
  protected readonly path = '/expense-controle/doublons-frais';
}
