/*
 * Checks which picture address a receipt gets, and under what name and type a downloaded file is
 * opened. The back-end and the phone's file opener are mocks: the download answers with a small
 * text blob, and the assertions look at what reaches the opener.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { FileOpenerService } from '@app/phone/file-opener.service';
import { JustifsService } from './justifs.service';
import { PermissionsService } from '@app/core/documents/permissions.service';

describe('JustifsService', () => {
  const download = vi.fn();
  const open = vi.fn();
  let justifs: JustifsService;

  beforeEach(() => {
    vi.resetAllMocks();
    // The reset drops the return value along with the recorded calls, so the blob has to be given
    // again before each test.
    download.mockReturnValue(of(new Blob(['bytes'], { type: 'text/plain' })));
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: { address: (path: string) => `/api/${path}`, download } },
        { provide: FileOpenerService, useValue: { open } },
        { provide: PermissionsService, useValue: {} },
        { provide: TranslateService, useValue: { translate: (key: string) => key } },
      ],
    });
    justifs = TestBed.inject(JustifsService);
  });
  afterEach(() => vi.useRealTimers());

  it('finds the picture of a receipt', () => {
    expect(justifs.getUrl(7, 'application/pdf', 't')).toBe('assets/icon/pdf.svg');
    expect(justifs.getUrl(7, undefined, 'a/b')).toBe('/api/ged/image/7/a%2Fb/1');
    expect(justifs.getImageHomologacion(12, 't', '2')).toBe('/api/homologacion/image/12/t/2');
    // "%2B" first becomes "+", which gives "a+b+c"; then the first plus goes, which leaves "ab+c".
    expect(justifs.getImageHomologacion('a+b%2Bc', 't', '2')).toBe('/api/homologacion/image/ab+c/t/2');
    expect(justifs.getImageHomologacion('ab%2Bc', 't', '2')).toBe('/api/homologacion/image/abc/t/2');
  });

  it('opens an attachment under a name that stays in its folder', async () => {
    await justifs.downloadDoc(7, 't', '../../shared_prefs/contract.PDF');
    // The blob's own type stays in the data URL, while the last argument follows from the ending
    // ".PDF".
    expect(open).toHaveBeenCalledWith('contract.PDF', `data:text/plain;base64,${btoa('bytes')}`, 'application/pdf');
  });

  it('names a PDF by the minute', async () => {
    // Only Date is faked, so real timers go on while the blob is read. Month 2 is March, hence the
    // 3 in the name.
    vi.useFakeTimers({ now: new Date(2024, 2, 7, 9, 5), toFake: ['Date'] });
    await justifs.downloadApp(7, 't');
    expect(open.mock.calls[0]?.[0]).toBe('qel_2024-3-7_9-5.pdf');
  });
});
