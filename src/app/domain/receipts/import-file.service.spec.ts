/*
 * Checks the way of a shared file from its arrival to its upload: who may receive it, how its type
 * is found, which sizes pass, and what is shown and released afterwards. Uploads, compression,
 * file access and messages are replaced, while the context, the storage and the service itself are
 * real. Most tests go through hold, which adds a file and reads it, since type, size and content
 * stay null until the reading is done.
 */
import { TestBed } from '@angular/core/testing';
import { Subject, of, throwError } from 'rxjs';
import { ContextService } from '@app/core/context/context.service';
import { ApiService } from '@app/core/http/api.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { User } from '@app/core/session/user';
import { StorageService } from '@app/core/storage/storage.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { FilesService } from '@app/phone/files.service';
import { TypeJustificatif } from './documents.records';
import { FileHelper } from './file-helper';
import { ImportFileService } from './import-file.service';
import { type Upload, UploadService } from './upload.service';

const STORED = { status: 'success', sData: { justif: {} } };
const KO = 1024;
/**
 * The first bytes are what counts: detectMimeType recognises PDF and PNG by them and finds no
 * entry for GIF.
 */
const PDF = btoa('%PDF-1.4 receipt');
const PNG = btoa('\x89PNG\r\n\x1a\n picture');
const GIF = btoa('GIF89a');

describe('ImportFileService', () => {
  const error = vi.fn();
  const image = vi.fn();
  const pdf = vi.fn();
  const discardCopy = vi.fn();
  const compress = vi.spyOn(FileHelper, 'compressImage');
  let content: string;
  let overlays: number;
  let service: ImportFileService;

  const user = (settings: Partial<User>) => TestBed.inject(ContextService).set({ user: settings as User });

  // A given size overwrites the measured one after the reading, so a file of 3 Mo can be tested
  // with a few bytes of content.
  async function hold(base64: string, size?: number, name?: string) {
    content = base64;
    service.addFile('content://shared/1', name);
    await service.readFileDataToImport();
    if (size !== undefined) service.getFileToImport().size = size;
  }

  // The reset also drops the answers that a test gave to the mocks, so each default has to be set
  // again here.
  beforeEach(() => {
    vi.resetAllMocks();
    discardCopy.mockResolvedValue(undefined);
    overlays = 0;
    image.mockReturnValue(of(STORED));
    pdf.mockReturnValue(of(STORED));
    compress.mockImplementation((file) => Promise.resolve(new File(['small'], file.name)));
    // Counts the veils that are open; the finally lowers the count after a failure too, so 0 at
    // the end means that none was left.
    const during = async (work: () => Promise<unknown>) => {
      overlays++;
      return work().finally(() => overlays--);
    };
    // Translations come back as key and arguments joined by '|', which lets the tests read both in
    // a message. The read stub looks at content when it is called, so hold can change it between
    // two files.
    TestBed.configureTestingModule({
      providers: [
        { provide: DialogService, useValue: { during } },
        { provide: ToastService, useValue: { error } },
        { provide: TranslateService, useValue: { translate: (...parts: unknown[]) => parts.join('|') } },
        {
          provide: FilesService,
          useValue: { read: () => Promise.resolve(content), webAddress: (uri: string) => uri, discardCopy },
        },
        { provide: ApiService, useValue: {} },
      ],
    });
    // Only the two sending methods are replaced; isTaken stays real and judges the answers.
    Object.assign(TestBed.inject(UploadService), { image, pdf });
    service = TestBed.inject(ImportFileService);
    // The import accepts a PDF only when activatePdf is exactly true.
    user({ appSettings: { activatePdf: true } });
  });

  // In the second row, person 2 asks first, which drops the file of person 1 for good, so 1 finds
  // nothing afterwards. In the third nobody was signed in: 2 asks first and becomes the owner, and
  // 1 is then turned away.
  it.each([
    { signedIn: '1', next: [1, 2], offered: [true, false] },
    { signedIn: '1', next: [2, 1], offered: [false, false] },
    { signedIn: null, next: [2, 1], offered: [true, false] },
  ])('is for nobody but its owner: %j', async ({ signedIn, next, offered }) => {
    const storage = TestBed.inject(StorageService);
    await storage.set('idUserLog', '1');
    // Must come before addFile, which reads the token and the id from the storage at that moment
    // to fix the owner.
    await (signedIn ? storage.set('token', 'T') : storage.remove('token'));
    service.addFile('content://shared/1');
    const found: boolean[] = [];
    for (const id of next) {
      user({ userLog: { id, code: '', codeSociete: '' } });
      found.push(await service.isImportingFile());
    }
    expect(found).toEqual(offered);
  });

  it.each([
    [PDF, TypeJustificatif.Pdf, 'application/pdf', '.pdf'],
    [PNG, TypeJustificatif.Image, 'image/png', '.png'],
    [GIF, null, 'application/octet-stream', ''],
  ])('knows a file by its content', async (base64, type, mimeType, extension) => {
    await hold(base64);
    const held = service.getFileToImport();
    expect(held).toMatchObject({ type, mimeType, size: atob(base64).length });
    expect(held.fileName).toMatch(new RegExp(`^JustifRoamix_Import_\\d{8}_\\d{6}${extension.replace('.', '\\.')}$`));
    // A name that came with the file is kept; one is made up only when there is none.
    await hold(base64, undefined, 'mine.pdf');
    expect(service.getFileToImport().file?.name).toBe('mine.pdf');
  });

  // 3072 Ko are 3145728 bytes: that size still passes, one byte more is refused. The message names
  // 3072 / 1024 = 3.
  it.each([
    [3072 * KO, true, []],
    [3072 * KO + 1, false, [['erreurUploadFichierTropGrosGed|3', 0]]],
  ])('takes a PDF of %i bytes: %s', async (size, fits, messages) => {
    await hold(PDF, size);
    expect(await service.checkFileSize()).toBe(fits);
    expect(error.mock.calls).toEqual(messages);
  });

  // The company's limit counts up to 3072 Ko: with 4000, a picture of 3000 is left alone and one
  // of 3100 is brought toward 3072. Without settings 3072 applies as well, but settings with 0 or
  // no value give a limit of 0, so even 1 Ko is compressed.
  it.each([
    [600, { poidsImageKo: 500 }, 500],
    [3000, { poidsImageKo: 4000 }, undefined],
    [3100, { poidsImageKo: 4000 }, 3072],
    [3100, undefined, 3072],
    [1, { poidsImageKo: 0 }, 0],
    [1, {}, 0],
  ])('a picture of %i Ko with %j is compressed toward %s Ko', async (size, configGED, target) => {
    user({ configGED });
    await hold(PNG, size * KO);
    expect(await service.checkFileSize()).toBe(true);
    expect(compress.mock.calls.map(([, maxBytes]) => maxBytes)).toEqual(target === undefined ? [] : [target * KO]);
    // The text form must follow the compressed file, or the two would hold different pictures.
    if (target !== undefined) expect(service.getFileToImport().base64).toBe(btoa('small'));
  });

  it('uploads a PDF as text and a picture as a file', async () => {
    await hold(PDF);
    await service.importFileToJustif();
    expect(pdf).toHaveBeenCalledWith({
      file: PDF,
      token: expect.stringMatching(/^\d+$/) as string,
      origin: 'filesystem',
    });
    await hold(PNG);
    // Taken before the import, because the service holds a new, empty object once it is over.
    const { file } = service.getFileToImport();
    await service.importFileToJustif();
    expect((image.mock.calls[0]?.[0] as Upload).file).toBe(file);
    expect(error).not.toHaveBeenCalled();
  });

  // Each file brings a single message, from a different check: the PDF passes the size check and
  // is stopped by canImportPDF, the GIF is refused by checkFileSize and canImportPDF has nothing
  // against it.
  it('uploads neither a PDF that the company forbids nor an unknown file', async () => {
    user({ appSettings: { activatePdf: false } });
    await hold(PDF, undefined, 'bill.pdf');
    await service.importFileToJustif();
    expect(error.mock.calls).toEqual([['leFormatDuDocXNestPasAccepte|bill.pdf', 0]]);
    service.clear();
    await hold(GIF, undefined, 'cat.gif');
    await service.importFileToJustif();
    expect(pdf).not.toHaveBeenCalled();
    expect(image).not.toHaveBeenCalled();
    expect(error).toHaveBeenLastCalledWith('leFormatDuDocXNestPasAccepte|cat.gif', 0);
  });

  // The first two are answers that arrive and are judged by isTaken; the third is an exception,
  // which importFileToJustif catches. All must end in one message that stays.
  it.each([
    [() => of({ status: 'fail', fData: 'crc_existant' }), 'errorCrcGedDocument'],
    [() => of({ status: 'error' }), 'errServer'],
    [() => throwError(() => new Error('offline')), 'errServer'],
  ])('keeps the reason of a failure on the screen and lifts the veil', async (answer, text) => {
    image.mockImplementation(answer);
    await hold(PNG);
    await service.importFileToJustif();
    expect(error.mock.calls).toEqual([[text, 0]]);
    expect(overlays).toBe(0);
  });

  it('lets go of the file that it has sent, not of one handed over meanwhile', async () => {
    await hold(PNG);
    await service.importFileToJustif();
    expect(await service.isImportingFile()).toBe(false);
    expect(discardCopy.mock.calls).toEqual([['content://shared/1']]);

    await hold(PNG);
    const answer = new Subject();
    image.mockReturnValue(answer);
    const sent = service.importFileToJustif();
    // The upload starts only after several awaited checks; without this wait the file could be
    // swapped before it was sent.
    await vi.waitFor(() => expect(answer.observed).toBe(true));
    // Clearing first gives the second file an object of its own. When the first upload ends, the
    // service compares objects, sees that another one is held and leaves it alone.
    service.clear();
    service.addFile('content://shared/2');
    answer.next(STORED);
    await sent;
    expect(service.getFileToImport().uri).toBe('content://shared/2');
    expect(discardCopy).not.toHaveBeenCalledWith('content://shared/2');
  });

  it('passes on that a file cannot be read', async () => {
    // Nothing was added here, so the address is still null and the reading rejects at once.
    await expect(service.readFileDataToImport()).rejects.toThrow();
  });
});
