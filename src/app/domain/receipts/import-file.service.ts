import { Injectable, inject } from '@angular/core';
import dayjs from 'dayjs';
import { Subject, firstValueFrom } from 'rxjs';
import { ContextService } from '@app/core/context/context.service';
import { ActionService } from '@app/core/overlays/action.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { TextKey } from '@app/core/texts/text-key';
import { StorageService } from '@app/core/storage/storage.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { FilesService } from '@app/phone/files.service';
import { TypeJustificatif } from './documents.records';
import { FileHelper } from './file-helper';
import { MAX_KO, imageLimitKo } from '@app/core/documents/image-limit';
import { UploadService } from './upload.service';

/** A file that another application handed over; all but its address is known once it was read. */
export class FileToImport {
  uri: string | null = null;
  fileName: string | null = null;
  type: TypeJustificatif | null = null;
  mimeType: string | null = null;
  /** An address under which the page can show it. */
  httpSource: string | null = null;
  size: number | null = null;
  base64: string | null = null;
  file: File | null = null;
  blob: Blob | null = null;
  memo: string | null = null;
  echec = false;
  message: string | null = null;
  exist = false;
}

/** These messages wait for the user: he comes from another application and may still be looking at it. */
const UNTIL_CLOSED = 0;

/** Holds the file that another application handed over, until somebody is signed in to receive it. */
@Injectable({ providedIn: 'root' })
export class ImportFileService {
  private readonly actions = inject(ActionService);
  private readonly context = inject(ContextService);
  private readonly dialogs = inject(DialogService);
  private readonly files = inject(FilesService);
  private readonly storage = inject(StorageService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);
  private readonly uploads = inject(UploadService);

  private fileToImport = new FileToImport();
  /** Who was signed in when the file came: nobody else may have it. Without anybody, it is for who signs in first. */
  private owner: Promise<string | null> = Promise.resolve(null);
  /** On its way to the receipts, and nobody else's business any more. */
  private sent?: FileToImport;
  private readonly updateJustifs = new Subject<void>();

  addFile(uri: string, fileName: string | null = null): void {
    this.fileToImport.uri = uri;
    this.fileToImport.fileName = fileName || null;
    this.owner = Promise.all([this.storage.get('token'), this.storage.get('idUserLog')]).then(
      ([token, id]) => token && id,
    );
  }

  async isImportingFile(): Promise<boolean> {
    const user = String(this.context.getUser()?.userLog?.id ?? '');
    const owner = (await this.owner) || user;
    this.owner = Promise.resolve(owner);
    if (owner !== user) this.clear();
    return !!this.fileToImport.uri && this.fileToImport !== this.sent;
  }

  getFileToImport(): FileToImport {
    return this.fileToImport;
  }

  getFile(): Promise<File | null> {
    return Promise.resolve(this.fileToImport.file);
  }

  /** Lets go of that file only: another one may have been handed over meanwhile. */
  clear(held = this.fileToImport): void {
    if (held !== this.fileToImport) return;
    this.fileToImport = new FileToImport();
    if (held.uri) void this.files.discardCopy(held.uri).catch((error: unknown) => console.warn('copy kept', error));
  }

  async readFileDataToImport(): Promise<void> {
    const held = this.fileToImport;
    if (!held.uri) throw new Error('no file to import');
    const base64 = await this.files.read(held.uri);
    const mimeType = FileHelper.detectMimeType(base64) ?? '';
    const blob = await (await fetch(`data:${mimeType || 'application/octet-stream'};base64,${base64}`)).blob();
    const made = `JustifRoamix_Import_${dayjs().format('YYYYMMDD_HHmmss')}`;
    const fileName = held.fileName ?? made + FileHelper.getExtensionFromMimeType(mimeType);
    Object.assign(held, {
      type: FileHelper.getTypeJustifFromMimeType(mimeType),
      mimeType: blob.type,
      httpSource: this.files.webAddress(held.uri),
      size: blob.size,
      base64,
      blob,
      fileName,
      file: new File([blob], fileName, { type: blob.type }),
    } satisfies Partial<FileToImport>);
  }

  canImportPDF(): Promise<boolean> {
    const { type, fileName } = this.fileToImport;
    const allowed = type !== TypeJustificatif.Pdf || this.context.getUser()?.appSettings?.activatePdf === true;
    if (!allowed) this.refuse('leFormatDuDocXNestPasAccepte', fileName);
    return Promise.resolve(allowed);
  }

  /** Undefined for a file that is neither a PDF nor a picture. */
  async checkFileSize(): Promise<boolean | undefined> {
    const held = this.fileToImport;
    const size = held.size ?? 0;
    if (held.type === TypeJustificatif.Pdf) {
      const fits = FileHelper.checkFileSize(MAX_KO, size);
      if (!fits) this.refuse('erreurUploadFichierTropGrosGed', Number((MAX_KO / 1024).toFixed(2)));
      return fits;
    }
    if (held.type !== TypeJustificatif.Image || !held.blob) {
      if (held.uri) this.refuse('leFormatDuDocXNestPasAccepte', held.fileName ?? '');
      return undefined;
    }

    const settings = this.context.getUser()?.configGED;
    const limit = imageLimitKo(settings);
    if (FileHelper.checkImageSize(limit, size)) return true;
    const original = new File([held.blob], held.fileName ?? '', { type: held.blob.type });
    await this.dialogs.during(async () => {
      held.file = await FileHelper.compressImage(original, limit * 1024, settings);
      held.base64 = await FileHelper.fileToBase64(held.file);
    }, this.translate.translate('compressionImageEnCours'));
    return true;
  }

  /** Whatever comes of it, the file is no longer held afterwards. */
  async importFileToJustif(): Promise<void> {
    const held = (this.sent = this.fileToImport);
    try {
      await this.dialogs.during(() => this.upload());
    } catch (error) {
      this.actions.tell(error, 'errServer', UNTIL_CLOSED);
    } finally {
      this.clear(held);
    }
  }

  emitUpdateJustifsEvent(): void {
    this.updateJustifs.next();
  }

  getupdateJustifsEmitter(): Subject<void> {
    return this.updateJustifs;
  }

  private async upload(): Promise<void> {
    const held = this.fileToImport;
    const fits = await this.checkFileSize();
    const allowed = await this.canImportPDF();
    if (!fits || !allowed) return;
    const token = String(Date.now());
    const answer = await firstValueFrom(
      held.type === TypeJustificatif.Pdf
        ? this.uploads.pdf({ file: held.base64 ?? '', token, origin: 'filesystem' })
        : this.uploads.image({ file: held.file ?? '', token }),
    );
    this.uploads.isTaken(answer);
  }

  private refuse(text: TextKey, ...args: unknown[]): void {
    this.toast.error(this.translate.translate(text, ...args), UNTIL_CLOSED);
  }
}
