import { HttpBackend, HttpClient } from '@angular/common/http';
import { DOCUMENT, Injectable, inject } from '@angular/core';
import { Observable, combineLatest, defer, map, tap } from 'rxjs';
import { SOON } from '@app/core/http/api.service';
import type { Devise } from '@app/core/records';
import { TranslateService } from '@app/core/texts/translate.service';
import { ContextService } from './context.service';

type ShippedDevise = Pick<Devise, 'id' | 'code' | 'nbDecimales'>;

/** Loads what goes with a user before the first screen shows: the currencies and the texts of his language. */
@Injectable({ providedIn: 'root' })
export class AssetsService {
  // Past the interceptors: these are the application's own files.
  private readonly http = new HttpClient(inject(HttpBackend));
  private readonly context = inject(ContextService);
  private readonly document = inject(DOCUMENT);
  private readonly translate = inject(TranslateService);

  getAssets(culture: string): Observable<Devise[]> {
    this.addPictograms();
    return combineLatest([
      this.http.get<ShippedDevise[]>('assets/devises.json', SOON),
      defer(() => this.translate.ready(culture)),
    ]).pipe(
      map(([shipped]) => withNames(shipped, culture)),
      tap((devises) => this.context.set({ devises })),
    );
  }

  /** The two icon fonts: only screens after login draw with them. */
  private addPictograms(): void {
    if (this.document.getElementById('pictograms')) return;
    const link = Object.assign(this.document.createElement('link'), { id: 'pictograms', rel: 'stylesheet' });
    link.href = 'icons.css';
    this.document.head.append(link);
  }
}

function withNames(shipped: ShippedDevise[], culture: string): Devise[] {
  const names = currencyNames(culture);
  return shipped.map((devise) => ({ ...devise, libelle: names.of(devise.code) ?? devise.code, isFavorite: false }));
}

function currencyNames(culture: string): Intl.DisplayNames {
  try {
    return new Intl.DisplayNames([culture], { type: 'currency' });
  } catch {
    // The back-end sent a culture that the browser cannot read.
    return new Intl.DisplayNames(['en'], { type: 'currency' });
  }
}
