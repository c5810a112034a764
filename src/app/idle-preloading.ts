import { Injectable } from '@angular/core';
import { PreloadingStrategy, Route } from '@angular/router';
import { Observable, from, switchMap } from 'rxjs';

/** Loads the areas in the background, once the first page has had its turn, and each when the page is at rest. */
@Injectable({ providedIn: 'root' })
export class IdlePreloading implements PreloadingStrategy {
  private turn = new Promise<void>((resolve) => setTimeout(resolve, 3000));

  preload(_: Route, load: () => Observable<unknown>): Observable<unknown> {
    this.turn = this.turn.then(rest);
    return from(this.turn).pipe(switchMap(load));
  }
}

const rest = () =>
  new Promise<void>((resolve) => {
    // Not every browser tells when it has nothing to do.
    if ('requestIdleCallback' in window) requestIdleCallback(() => resolve());
    else setTimeout(resolve, 100);
  });
