/*
 * Checks what UploadService posts and how each outcome comes back, with a mock in place of
 * ApiService.post, so that no request goes out. The helper upload() prepares the mock's answer,
 * sends a small file through imageWithOutcome() and hands back either the answer or the reason of
 * the failure as a plain value. The mock is shared by the tests and reset before each of them.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { type Observable, firstValueFrom, of, throwError } from 'rxjs';
import { ContextService } from '@app/core/context/context.service';
import { ApiService } from '@app/core/http/api.service';
import { Refusal } from '@app/core/http/refusal';
import { AuthService } from '@app/core/session/auth.service';
import type { User } from '@app/core/session/user';
import english from '../../../assets/texts/en.json';
import french from '../../../assets/texts/fr.json';
import { UploadService, refusalText } from './upload.service';

/**
 * The last code is in no table, so refusalText() falls back to its default text, and that text has
 * to differ from the other six too.
 */
const CODES = ['crc_existant', 'erreur_ged', 'err_pdf_incompatible', 'err_conn_hub', 'pdf_invalid', 'erreur_hub', '?'];

it.each([
  ['English', english as Record<string, string>],
  ['French', french as Record<string, string>],
])('has a sentence of its own in %s for each refusal', (_, texts) => {
  const sentences = CODES.map((code) => texts[refusalText(code)]);
  // Needed beside the count: a single lacking sentence would still be one more distinct value in
  // the set.
  expect(sentences).not.toContain(undefined);
  expect(new Set(sentences).size).toBe(CODES.length);
});

describe('UploadService', () => {
  const fail = { status: 'fail', fData: 'crc_existant' };
  const stored = { status: 'success', sData: { justif: { gedDocId: 9 }, token: 'mine' } };
  const error = (status: number, body: unknown = null) => new HttpErrorResponse({ status, error: body });
  const post = vi.fn<(path: string, form: FormData) => Observable<unknown>>();

  beforeEach(() => {
    post.mockReset();
    TestBed.configureTestingModule({ providers: [{ provide: ApiService, useValue: { post } }] });
  });

  async function upload(answer: unknown): Promise<unknown> {
    post.mockReturnValue(answer instanceof HttpErrorResponse ? throwError(() => answer) : of(answer));
    const sent = TestBed.inject(UploadService).imageWithOutcome({ file: new Blob(['hotel']), token: 'mine' });
    return firstValueFrom(sent).catch((reason: unknown) => reason);
  }

  it('sends the five parts in their order', async () => {
    await upload(stored);
    const [[path, form]] = post.mock.calls as [[string, FormData]];
    expect([path, ...form.keys()]).toEqual(['ged/create', 'FILE', 'TOKEN', 'ORIGIN', 'MEMO', 'OFFLINE']);
    expect(form.get('TOKEN')).toBe('mine');
  });

  // A body with a status of its own counts as the answer, even under HTTP 500. The 413 has a body
  // without one and becomes server_error, and HTTP status 0 becomes network_error.
  it.each<[string, unknown, unknown]>([
    ['an answer', fail, fail],
    ['an error with an answer', error(500, fail), fail],
    ['an error with something else', error(413, { message: 'too large' }), 'server_error'],
    ['no network', error(0), 'network_error'],
  ])('understands %s', async (_, answer, expected) => {
    expect(await upload(answer)).toEqual(expected);
  });

  it('sends nothing for a colleague before it is known for whom a new session works', async () => {
    await TestBed.inject(ContextService).setUser({ userLog: { id: 1 }, userUsed: { id: 3 } } as User);
    let tell!: () => void;
    // Replaced before the upload, as send() reads restored when it is subscribed to.
    TestBed.inject(AuthService).restored = new Promise<void>((resolve) => (tell = resolve));
    const sent = upload(stored);
    // A timer runs after the promises that are already settled, so an upload that did not wait
    // would have been posted by now.
    await new Promise((resolve) => setTimeout(resolve));
    expect(post).not.toHaveBeenCalled();
    tell();
    expect(await sent).toEqual(stored);
  });

  it('takes a document for stored although the answer has no record of it', () => {
    const uploads = TestBed.inject(UploadService);
    const stored = { status: 'success', sData: null } as const;
    // isTaken() looks at the status alone, whereas taken() also needs the record in sData.
    expect(uploads.isTaken(stored)).toBe(true);
    expect(() => uploads.taken(stored)).toThrow(Refusal);
    expect(() => uploads.isTaken({ status: 'fail', fData: 'crc_existant' })).toThrow(Refusal);
  });
});
