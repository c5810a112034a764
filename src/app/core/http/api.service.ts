import { HttpClient, HttpContext, HttpContextToken } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Observable, defer } from 'rxjs';
import { environment } from '@app/core/environment';

export interface CallOptions {
  /** False for the calls made before anybody signed in: they travel without the session's cookie. */
  readonly session?: boolean;
  /** In place of the present back-end's address. */
  readonly baseUrl?: string;
  /** In milliseconds, in place of the usual one. */
  readonly timeout?: number;
}

/**
 * What has no answer by then is called back, and has failed: in a tunnel nothing else may end a call, and one that has not
 * left yet would come after what the user does next.
 */
const USUAL = { timeout: 60_000 } as const;

/** A document takes longer over a slow network, but the page may be covered for so long. */
const DOCUMENT = { timeout: 120_000 } as const;

/** For the calls that the whole application waits for. */
export const SOON = { timeout: 20_000 } as const;

/** Marks the calls that went to the company's back-end, among all that the application sends. */
export const TO_BACK_END = new HttpContextToken(() => false);

/**
 * The way to the company's back-end: a path is what follows "/api/". Nothing is sent before somebody subscribes,
 * and the address is the one in force at that moment.
 */
@Injectable({ providedIn: 'root' })
export class ApiService {
  private readonly http = inject(HttpClient);

  get<T>(path: string, options?: CallOptions): Observable<T> {
    return defer(() => this.http.get<T>(address(path, options), sending(options)));
  }

  post<T>(path: string, body: unknown, options?: CallOptions): Observable<T> {
    return defer(() => {
      // The HTTP client would send a bare text as plain text, and an empty value as no type at all.
      const text = typeof body === 'string';
      return this.http.post<T>(address(path, options), text ? JSON.stringify(body) : body, {
        ...sending({ ...(body instanceof FormData && DOCUMENT), ...options }),
        ...((text || body === null) && { headers: { 'Content-Type': 'application/json' } }),
      });
    });
  }

  delete<T>(path: string, options?: CallOptions): Observable<T> {
    return defer(() => this.http.delete<T>(address(path, options), sending(options)));
  }

  /** For what the browser fetches by itself, such as pictures. */
  address(path: string): string {
    return address(path);
  }

  /** The bytes of a document. */
  download(path: string): Observable<Blob> {
    return defer(() => this.http.get(address(path), { ...sending(DOCUMENT), responseType: 'blob' }));
  }
}

function address(path: string, options?: CallOptions): string {
  const baseUrl = options?.baseUrl ?? environment.baseUrl;
  return `${baseUrl.replace(/\/$/, '')}/api/${path}`;
}

const sending = (options?: CallOptions) => ({
  withCredentials: options?.session ?? true,
  timeout: options?.timeout ?? USUAL.timeout,
  context: new HttpContext().set(TO_BACK_END, true),
});
