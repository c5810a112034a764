/*
 * Checks the requests that ApiService builds, with Angular's testing back-end in place of the
 * network. The tests catch a request by its address, then look at its time limit, body, headers or
 * credentials; none of them is answered. The url tag is checked by itself, without the service.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { environment } from '@app/core/environment';
import { ApiService, SOON } from './api.service';
import { url } from './url';

it('encodes each value of a path as one segment', () => {
  // The slash inside the value becomes %2F, so it cannot split the path into another segment.
  expect(url`common/lieu/${'Saint-Denis / 93'}/${3}/${false}`).toBe('common/lieu/Saint-Denis%20%2F%2093/3/false');
});

describe('ApiService', () => {
  let api: ApiService;
  let http: HttpTestingController;

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
    api = TestBed.inject(ApiService);
    http = TestBed.inject(HttpTestingController);
  });

  it('calls the back-end in force when the call is made', () => {
    environment.baseUrl = 'https://a.example';
    const call = api.get('auth/ping', { session: false });
    // Changed after get but before subscribe, so the request must go to b. The slash at the end
    // must not be doubled before "api".
    environment.baseUrl = 'https://b.example/';
    http.expectNone(() => true);
    call.subscribe();
    const { request } = http.expectOne('https://b.example/api/auth/ping');
    expect(request.withCredentials).toBe(false);
  });

  // The third row gives both a document and a limit of the caller's: his 20,000 ms win over the
  // 120,000 for documents.
  it.each([
    ['a minute', {}, undefined, 60_000],
    ['longer for a document', new FormData(), undefined, 120_000],
    ['as long as the caller says', new FormData(), SOON, 20_000],
  ])('waits for an answer %s', (_, body, options, timeout) => {
    api.post('ged/create', body, options).subscribe();
    expect(http.expectOne('/api/ged/create').request.timeout).toBe(timeout);
  });

  it('sends a bare text as JSON, leading zeros and quotes kept', () => {
    api.post('common/profil/codesecu/save', '0123').subscribe();
    const { request } = http.expectOne('/api/common/profil/codesecu/save');
    // The quotes are part of the body: four characters become six, and the text stays a JSON
    // string rather than a number.
    expect(request.body).toBe('"0123"');
    expect(request.headers.get('Content-Type')).toBe('application/json');
    expect(request.withCredentials).toBe(true);
  });
});
