import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { type Observable, defer, firstValueFrom, of, throwError } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { Refusal } from '@app/core/http/refusal';
import english from '../../../assets/texts/en.json';
import french from '../../../assets/texts/fr.json';
import { JustifsService } from './justifs.service';
import { UploadService, refusalText } from './upload.service';

const CODES = ['crc_existant', 'erreur_ged', 'err_pdf_incompatible', 'err_conn_hub', 'pdf_invalid', 'erreur_hub', '?'];

it.each([
  ['English', english as Record<string, string>],
  ['French', french as Record<string, string>],
])('has a sentence of its own in %s for each refusal', (_, texts) => {
  const sentences = CODES.map((code) => texts[refusalText(code)]);
  expect(sentences).not.toContain(undefined);
  expect(new Set(sentences).size).toBe(CODES.length);
});

describe('UploadService', () => {
  const fail = { status: 'fail', fData: 'crc_existant' };
  const stored = { status: 'success', sData: { justif: { gedDocId: 9 }, token: 'mine' } };
  const error = (status: number, body: unknown = null) => new HttpErrorResponse({ status, error: body });
  const lost = error(0);

  const post = vi.fn<(path: string, form: FormData) => Observable<unknown>>();
  /** What the store has, the first receipt longest. */
  let documents: string[];

  beforeEach(() => {
    vi.useFakeTimers();
    post.mockReset();
    documents = ['lunch', 'taxi'];
    const justifs = () => documents.map((_, i) => ({ gedDocId: i + 1, dateStockage: `2026-03-0${i + 1}`, token: '' }));
    const download = (id: number) => Promise.resolve(new Blob([documents[id - 1]!]));
    const getJustifsUnused = () => of({ justifsByDate: [{ date: '', justifs: justifs() }] });
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: { post: (path: string, form: FormData) => defer(() => post(path, form)) } },
        { provide: JustifsService, useValue: { download, getJustifsUnused } },
      ],
    });
  });
  afterEach(() => vi.useRealTimers());

  /** Uploads a picture, and is given one of the answers each time that it is sent. */
  async function upload(...answers: unknown[]): Promise<unknown> {
    post.mockImplementation(() => {
      const answer = answers.length > 1 ? answers.shift() : answers[0];
      return answer instanceof HttpErrorResponse ? throwError(() => answer) : of(answer);
    });
    const sent = TestBed.inject(UploadService).imageWithOutcome({ file: new Blob(['hotel']), token: 'mine' });
    const outcome = firstValueFrom(sent).catch((reason: unknown) => reason);
    await vi.runAllTimersAsync();
    return outcome;
  }

  it('sends the five parts in their order', async () => {
    await upload(stored);
    const [[path, form]] = post.mock.calls as [[string, FormData]];
    expect([path, ...form.keys()]).toEqual(['ged/create', 'FILE', 'TOKEN', 'ORIGIN', 'MEMO', 'OFFLINE']);
    expect(form.get('TOKEN')).toBe('mine');
  });

  it.each<[string, unknown[], unknown, number]>([
    ['an answer', [fail], fail, 1],
    ['an error with an answer', [error(500, fail)], fail, 1],
    ['an error with something else', [error(413, { message: 'too large' })], 'server_error', 1],
    ['an answer that is lost before the document arrived', [lost, stored], stored, 2],
    ['the answer of a gateway', [error(502), stored], stored, 2],
    ['no network', [lost], 'network_error', 4],
  ])('understands %s', async (_, answers, expected, times) => {
    expect(await upload(...answers)).toEqual(expected);
    expect(post).toHaveBeenCalledTimes(times);
  });

  it('finds the receipt of which a lost answer told', async () => {
    documents.push('hotel', 'fuel!');
    const justif = expect.objectContaining({ gedDocId: 3 }) as object;
    expect(await upload(lost, fail)).toEqual({ status: 'success', sData: { justif, token: 'mine' } });
  });

  it('says of a document known for long that it is known, whatever answer was lost', async () => {
    documents.unshift('hotel', 'bus');
    expect(await upload(lost, fail)).toEqual(fail);
  });

  it('takes a document for stored although the answer has no record of it', () => {
    const uploads = TestBed.inject(UploadService);
    const stored = { status: 'success', sData: null } as const;
    expect(uploads.isTaken(stored)).toBe(true);
    expect(() => uploads.taken(stored)).toThrow(Refusal);
    expect(() => uploads.isTaken({ status: 'fail', fData: 'crc_existant' })).toThrow(Refusal);
  });
});
