/*
 * Feeds a paged list from a loader that makes up its answers: 30 numbers in pages of 8, each after
 * half a second. Loading begins at page 2, so there are pages on both sides, and `isDown` makes
 * the first request for page 3 fail.
 */
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { delay, of, switchMap, throwError, timer } from 'rxjs';
import { PagedList, type PageLoader } from '@app/core/http/paged-list';
import { PagedListComponent } from '../lists/paged-list.component';

const PAGE = 8;
const TOTAL = 30;

/** A long list that starts at its second page; the third fails at first. */
@Component({
  selector: 'app-list-states',
  template: `
    <ion-content class="ion-padding">
      <qel-paged-list [list]="list">
        @for (row of list.items; track row) {
          <p>Texte {{ row }}</p>
        }
      </qel-paged-list>
    </ion-content>
  `,
  styles: `
    ion-content {
      height: 400px;
    }
    p {
      margin: var(--space-2) 0 0;
      padding: var(--space-4);
      border-radius: var(--radius-l);
      background: var(--color-surface);
    }
  `,
  imports: [IonContent, PagedListComponent],
})
export class ListStatesComponent {
  protected readonly list = new PagedList<number>((row) => row);
  private isDown = true;

  constructor() {
    // `load` is declared further down but already set, since field initialisers run before the
    // constructor's body.
    void this.list.first(this.load, 2);
  }

  private readonly load: PageLoader<number> = (page) => {
    if (page === 3 && this.isDown) {
      // Cleared before the error goes out, so the next request for page 3 gets its rows.
      this.isDown = false;
      // `delay` would let an error through at once, so a timer holds it back instead.
      return timer(500).pipe(switchMap(() => throwError(() => new Error('sample of a failed page'))));
    }
    // Page 4 starts at 25 and has min(8, 30 - 25 + 1) = 6 rows, 25 to 30. Beyond it the length is
    // negative, which Array.from treats as zero.
    const first = (page - 1) * PAGE + 1;
    const data = Array.from({ length: Math.min(PAGE, TOTAL - first + 1) }, (_, index) => first + index);
    return of({ data, pagination: { nbRecordsTotal: TOTAL } }).pipe(delay(500));
  };
}
