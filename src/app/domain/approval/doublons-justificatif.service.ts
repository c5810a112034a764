import { Injectable } from '@angular/core';
import { DoublonsHolder } from './doublons';

/** Receipts that are on several expenses, each tied by a link of its own. */
@Injectable({ providedIn: 'root' })
export class DoublonsJustificatifService extends DoublonsHolder<string[]> {
  protected readonly path = '/expense-controle/doublons-justificatif';
}
