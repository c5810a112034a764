import { Injectable } from '@angular/core';
import { PreloadingStrategy, Route } from '@angular/router';
import { Observable, switchMap, timer } from 'rxjs';

/** Data of a route that must be there when the network goes. */
export const PRELOAD_AT_ONCE = { preloadAtOnce: true } as const;

/** Loads the areas in the background, once the first page has had its turn. */
@Injectable({ providedIn: 'root' })
export class IdlePreloading implements PreloadingStrategy {
  preload({ data }: Route, load: () => Observable<unknown>): Observable<unknown> {
    return data === PRELOAD_AT_ONCE ? load() : timer(3000).pipe(switchMap(load));
  }
}
