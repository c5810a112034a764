import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { Refusal } from '@app/core/http/refusal';
import english from '../../../assets/texts/en.json';
import french from '../../../assets/texts/fr.json';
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

  async function upload(answer: object | null, status: number) {
    const http = TestBed.inject(HttpTestingController);
    const outcome = firstValueFrom(
      TestBed.inject(UploadService).imageWithOutcome({ file: new Blob(['picture']), token: 'mine' }),
    ).catch((error: unknown) => error);
    const call = http.expectOne(({ url }) => url.endsWith('/api/ged/create'));
    if (status) call.flush(answer, { status, statusText: 'answered' });
    else call.error(new ProgressEvent('error'));
    return { outcome: await outcome, form: call.request.body as FormData };
  }

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
  });

  it('sends the five parts in their order', async () => {
    const { form } = await upload({ status: 'success' }, 200);
    expect([...form.keys()]).toEqual(['FILE', 'TOKEN', 'ORIGIN', 'MEMO', 'OFFLINE']);
    expect(form.get('TOKEN')).toBe('mine');
  });

  it.each([
    ['an answer', fail, 200, fail],
    ['an error with an answer', fail, 500, fail],
    ['an error without one', null, 500, 'server_error'],
    ['an error with something else', { message: 'too large' }, 413, 'server_error'],
    ['no network', null, 0, 'network_error'],
  ])('understands %s', async (_, answer, status, expected) => {
    expect((await upload(answer, status)).outcome).toEqual(expected);
  });

  it('takes a document for stored although the answer has no record of it', () => {
    const uploads = TestBed.inject(UploadService);
    const stored = { status: 'success', sData: null } as const;
    expect(uploads.isTaken(stored)).toBe(true);
    expect(() => uploads.taken(stored)).toThrow(Refusal);
    expect(() => uploads.isTaken({ status: 'fail', fData: 'crc_existant' })).toThrow(Refusal);
  });
});
