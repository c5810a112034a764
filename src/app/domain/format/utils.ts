import dayjs from 'dayjs';
import duration, { type Duration } from 'dayjs/plugin/duration';
import { MonoTypeOperatorFunction, Observable } from 'rxjs';
import type { CodeLibelle, GeoPoint } from '@app/core/records';

dayjs.extend(duration);

export type DateValue = Date | string | number;

interface Located {
  geoPoint?: GeoPoint | null;
  formattedAddress?: string | null;
}

export const Utils = {
  isNullOrEmpty(value: unknown): boolean {
    return value === null || value === undefined || value === '';
  },

  formatCodeLibelle(item?: CodeLibelle | null): string {
    if (item?.code && item.libelle) return `${item.code} - ${item.libelle}`;
    return item?.libelle || item?.code || '';
  },

  formatCodeLibelleSociete(item?: CodeLibelle | null): string {
    const text = Utils.formatCodeLibelle(item);
    return item?.code && item.libelle && item.codeSoc ? `${text} (${item.codeSoc})` : text;
  },

  /** The sign that the locale puts beside an amount: "€", "$", "CHF"; empty when the platform knows no such currency. */
  getCurrencySymbolFromDeviseCode(locale: string, code: string): string {
    try {
      const parts = new Intl.NumberFormat(locale, { style: 'currency', currency: code }).formatToParts(0);
      return parts.find((part) => part.type === 'currency')?.value.trim() ?? '';
    } catch {
      return '';
    }
  },

  setCookie(name: string, value: string, days: number): void {
    document.cookie = `${name}=${value};expires=${new Date(Date.now() + days * 86_400_000).toUTCString()};path=/`;
  },

  getCookie(name: string): string | null {
    const parts = `; ${document.cookie}`.split(`; ${name}=`);
    return parts.length === 2 ? parts[1]!.split(';')[0]! : null;
  },

  deleteCookie(name: string, value: string): void {
    Utils.setCookie(name, value, -2);
  },

  isPdf(file: { mimeType?: string | null }): boolean {
    return file.mimeType === 'application/pdf';
  },

  addressEqual(a: Located, b: Located): boolean {
    if (a.geoPoint && b.geoPoint) {
      return a.geoPoint.latitude === b.geoPoint.latitude && a.geoPoint.longitude === b.geoPoint.longitude;
    }
    return (a.formattedAddress ?? '') === (b.formattedAddress ?? '');
  },

  dateDiffDuration(from?: DateValue | null, to?: DateValue | null): Duration | undefined {
    return from && to ? dayjs.duration(dayjs(to).diff(from)) : undefined;
  },

  /** Runs the action when the source is silent for the delay, and the end action once the stream is over. */
  executeDelayed<T>(action: () => void, delay: number, end: () => void): MonoTypeOperatorFunction<T> {
    return (source) =>
      new Observable<T>((subscriber) => {
        let ran = false;
        let timer = setTimeout(() => {
          ran = true;
          action();
        }, delay);
        const subscription = source.subscribe({
          next: (value) => {
            clearTimeout(timer);
            timer = setTimeout(action, delay);
            subscriber.next(value);
          },
          error: (error) => subscriber.error(error),
          complete: () => subscriber.complete(),
        });
        return () => {
          clearTimeout(timer);
          subscription.unsubscribe();
          if (ran) end();
        };
      });
  },
};
