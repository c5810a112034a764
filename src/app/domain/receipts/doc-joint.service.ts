/*
 * Gets one file from the user and hands it back checked and, for a picture over the limit,
 * compressed. The action sheet settles the size limit and the accepted types, then leads to one of
 * three ways, which callers can also use directly. Each way runs inside take, which asks for the
 * permission first and turns an error into a message. Pictures end in fitPicture; other files are
 * refused above MAX_KO. Undefined stands alike for a cancelled choice, a refusal and an error.
 */
import { Injectable, inject } from '@angular/core';
import { ContextService } from '@app/core/context/context.service';
import { TypePermission } from '@app/core/documents/permissions.service';
import { FormatService } from '@app/domain/format/format.service';
import { ActionService } from '@app/core/overlays/action.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { ConfigGed } from '@app/core/session/user';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { FilesService } from '@app/phone/files.service';
import { CameraService } from './camera.service';
import { FileHelper } from './file-helper';
import { MAX_KO, imageLimitKo } from '@app/core/documents/image-limit';
import { JustifsService } from './justifs.service';

const UNTIL_CLOSED = 0;
const PICTURES = ['.jpg', '.jpeg', '.png'];

export const PDF_OR_PICTURE = {
  extensions: ['.pdf', ...PICTURES],
  mimeTypes: ['application/pdf', 'image/jpeg', 'image/png'],
};

/** Lets the user choose one file to attach: a document, a photo that he takes, or one of his pictures. */
@Injectable({ providedIn: 'root' })
export class DocJointService {
  private readonly actions = inject(ActionService);
  private readonly camera = inject(CameraService);
  private readonly context = inject(ContextService);
  private readonly dialogs = inject(DialogService);
  private readonly files = inject(FilesService);
  private readonly format = inject(FormatService);
  private readonly justifs = inject(JustifsService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  /** The file, ready to be sent. Nothing when the user chose none or it cannot be accepted; he has been told why. */
  async openDocJointActionSheet(
    extensions: readonly string[],
    mimeTypes: readonly string[],
    maxKo: number,
    headerKey: TextKey,
  ): Promise<File | undefined> {
    const user = this.context.getUser();
    const settings = user?.configGED;
    const companyLimit = imageLimitKo(settings);
    // A company limit below MAX_KO replaces the caller's maxKo, whichever of the two is smaller:
    // with MAX_KO at 3072, a company limit of 500 gives 500, while one of 3072 leaves maxKo in
    // force.
    const limit = companyLimit < MAX_KO ? companyLimit : maxKo;
    // Only an explicit false turns PDFs off; a missing user or setting leaves them on. Testing the
    // ending serves both '.pdf' and 'application/pdf'.
    const isAccepted = (kind: string) => user?.appSettings?.activatePdf !== false || !kind.endsWith('pdf');
    const types = mimeTypes.filter(isAccepted);

    // A file window opens only for the tap itself; the camera waits until the sheet has gone.
    let chosen: Promise<File | undefined> | undefined;
    const fromFiles = () =>
      void (chosen = this.takeFileFromFileExplorer(extensions.filter(isAccepted), types, limit, settings));
    const fromGallery = () => void (chosen = this.takePictureGallery(limit, settings));

    const button = (text: TextKey, role: string, handler?: () => void) => ({
      text: this.translate.translate(text),
      role,
      handler,
      cssClass: 'qel-action-sheet-item',
    });
    // The document button disappears when no type is left, as with PDFs turned off and only
    // 'application/pdf' asked for.
    const way = await this.dialogs.choose({
      header: this.translate.translate(headerKey),
      buttons: [
        ...(types.length ? [button('ajouterUnDocument', 'pdf', fromFiles)] : []),
        button('annuler', 'cancel'),
        button('prendreUnePhoto', 'photo'),
        button('photoFromGallery', 'gallery', fromGallery),
      ],
    });
    // After a cancel no handler has set chosen, so the answer is undefined.
    return way === 'photo' ? this.takePictureInApp(limit, settings) : chosen;
  }

  takePictureInApp(maxKo: number, settings?: ConfigGed): Promise<File | undefined> {
    return this.take(TypePermission.camera, async () => {
      const taken = await this.camera.takePhoto();
      if (!taken) return undefined;
      // The camera yields an address; fetching it gives the bytes, whose size fitPicture has to
      // measure.
      const photo = await (await fetch(taken)).blob();
      return this.fitPicture(photo, `JustifRoamix_Photo_${this.now()}.jpeg`, maxKo, settings);
    });
  }

  takeFileFromFileExplorer(
    extensions: readonly string[],
    mimeTypes: readonly string[],
    maxKo: number,
    settings?: ConfigGed,
  ): Promise<File | undefined> {
    return this.take(TypePermission.photos, async () => {
      const file = await this.files.pick([...mimeTypes]);
      if (!file || !this.accepts(extensions, file)) return undefined;
      // A picture that is too large can be compressed; another file cannot, and is measured
      // against MAX_KO instead of the caller's maxKo.
      if (file.type.startsWith('image/')) return this.fitPicture(file, file.name, maxKo, settings);
      if (FileHelper.checkFileSize(MAX_KO, file.size))
        return new File([file], file.name.toLowerCase(), { type: file.type });
      this.refuse('erreurUploadFichierTropGrosGed', MAX_KO / 1024);
      return undefined;
    });
  }

  takePictureGallery(maxKo: number, settings?: ConfigGed): Promise<File | undefined> {
    return this.take(TypePermission.photos, async () => {
      const picture = await this.files.pick(['image/*']);
      if (!picture || !this.accepts(PICTURES, picture)) return undefined;
      const extension = FileHelper.getExtensionFromURL(picture.name);
      const name = `JustifRoamix_Gallery_${this.now()}.${extension}`.toLowerCase();
      return this.fitPicture(picture, name, maxKo, settings);
    });
  }

  /**
   * Compares from the last dot on, in lower case, so the list must hold entries such as '.pdf';
   * 'Scan.PDF' then passes. Without a dot, Math.max keeps the whole name instead of its last
   * letter. A missing list allows nothing.
   */
  isAllowed(extensions: readonly string[] | null | undefined, fileName: string): boolean {
    const extension = fileName.slice(Math.max(0, fileName.lastIndexOf('.')));
    return !!extensions?.includes(extension.toLowerCase());
  }

  /**
   * The await before choose() matters: without it a rejection would slip past the catch and reach
   * the caller.
   */
  private async take(permission: TypePermission, choose: () => Promise<File | undefined>): Promise<File | undefined> {
    try {
      return (await this.justifs.checkPermissions(permission)) ? await choose() : undefined;
    } catch (error) {
      this.actions.tell(error);
      return undefined;
    }
  }

  /**
   * The limit itself still fits: at 500 Ko, 512000 bytes are kept as they are and 512001 are
   * compressed.
   */
  private async fitPicture(picture: Blob, name: string, maxKo: number, settings?: ConfigGed): Promise<File> {
    if (FileHelper.checkImageSize(maxKo, picture.size))
      return new File([picture], name.toLowerCase(), { type: picture.type });
    return FileHelper.compressImage(new File([picture], name, { type: picture.type }), maxKo * 1024, settings);
  }

  /**
   * Shows one message at most, because the size is looked at only once the extension has passed.
   */
  private accepts(extensions: readonly string[], { name, size }: File): boolean {
    const isAllowed = this.isAllowed(extensions, name);
    if (!isAllowed) this.refuse('leFormatDuDocXNestPasAccepte', name);
    else if (!size) this.refuse('4267');
    return isAllowed && size > 0;
  }

  private refuse(text: TextKey, argument?: unknown): void {
    this.toast.error(this.translate.translate(text, argument), UNTIL_CLOSED);
  }

  private now(): string {
    return this.format.formatDate(new Date(), 'YYYYMMDD_HHmmss');
  }
}
