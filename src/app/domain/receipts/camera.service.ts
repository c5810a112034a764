import { Injectable, inject } from '@angular/core';
import { type Observable, defer, firstValueFrom, switchMap } from 'rxjs';
import { ContextService } from '@app/core/context/context.service';
import { HandoverService } from '@app/core/context/handover.service';
import { PermissionsService, TypePermission } from '@app/core/documents/permissions.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { LockService } from '@app/core/session/lock.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { isInstalledApp } from '@app/phone/device.service';
import { PhonePermissionsService } from '@app/phone/permissions.service';
import { type GalleryPhoto, PhotoLibraryService } from '@app/phone/photo-library.service';
import { PhoneSettingsService } from '@app/phone/phone-settings.service';
import type { ReponseDepot } from './documents.records';
import { FileHelper } from './file-helper';
import { imageLimitKo } from '@app/core/documents/image-limit';
import { imageModification, pickLimitedLibraryPhoto } from './receipts.modals';
import { UploadService, toOutcome } from './upload.service';

const MOST_PHOTOS = 20;
/** Phones send over a slow network, and a receipt can be read at that weight. */
const PHONE_KO = 512;

/** Photos, new or of the phone's library, and their way into the document store. */
@Injectable({ providedIn: 'root' })
export class CameraService {
  private readonly context = inject(ContextService);
  private readonly dialogs = inject(DialogService);
  private readonly handover = inject(HandoverService);
  private readonly library = inject(PhotoLibraryService);
  private readonly lock = inject(LockService);
  private readonly modals = inject(ModalService);
  private readonly permissions = inject(PermissionsService);
  private readonly phone = inject(PhonePermissionsService);
  private readonly settings = inject(PhoneSettingsService);
  private readonly translate = inject(TranslateService);
  private readonly uploads = inject(UploadService);

  /** Null when the user chose none or lets the application see none. */
  async getCameraMultiplePhotoGallery(limit = MOST_PHOTOS): Promise<GalleryPhoto[] | null> {
    const pick = () => this.library.pickMany(limit);
    const photos = await this.choose(
      // A browser hands the photos over at once, and opens its window only before a veil has come.
      () => (isInstalledApp ? this.dialogs.during(pick) : pick()),
      async () => {
        const { data } = await this.modals.open(pickLimitedLibraryPhoto, { multipleSelection: true, limit });
        return data && 'photos' in data ? data.photos : null;
      },
    );
    if (!photos?.length) return null;
    if (photos.length > limit) {
      await this.dialogs.alert({ message: this.translate.translate('pickLimitedPhotoLimitNumber', limit) });
    }
    return photos.slice(0, limit);
  }

  async getCameraSinglePhotoGallery(): Promise<GalleryPhoto | null> {
    return this.choose(
      () => this.library.pickOne(),
      async () => {
        const { data } = await this.modals.open(pickLimitedLibraryPhoto, { multipleSelection: false });
        return data && 'webPath' in data ? data : null;
      },
    );
  }

  /** A new photo, cut to the receipt, as a data URL; null when the user took none. */
  async takePhoto(): Promise<string | null> {
    const { data, role } = await this.modals.open(imageModification, {}, { cssClass: 'image-modif-modal' });
    return (role === 'select' && data) || null;
  }

  /** Rejects with "network_error" or "server_error" when the store gave no answer of its own. */
  async sendPhoto(address: string, token: string, origin = '', memo = '', offline = ''): Promise<ReponseDepot> {
    const photo = defer(async () => this.smallEnough(await (await fetch(address)).blob()));
    const send = (file: Blob) => this.uploads.imageWithOutcome({ file, token, origin, memo, offline });
    return firstValueFrom(this.handover.send(photo.pipe(switchMap(send))));
  }

  serviceHandleError(error: unknown): Observable<ReponseDepot> {
    return toOutcome(error);
  }

  async checkPermissions(type: TypePermission): Promise<boolean> {
    return type === TypePermission.file || this.permissions.check(type, alertText(type));
  }

  alertPermissions(type = TypePermission.photos): Promise<void> {
    return this.permissions.alert(alertText(type));
  }

  openParameters(): Promise<void> {
    return this.settings.openApplicationPage();
  }

  private async smallEnough(photo: Blob): Promise<Blob> {
    const settings = this.context.getUser()?.configGED;
    const limit = Math.min(imageLimitKo(settings), isInstalledApp ? PHONE_KO : Infinity) * 1024;
    if (photo.size <= limit) return photo;
    return FileHelper.compressImage(new File([photo], 'photo.jpg', { type: photo.type }), limit, settings);
  }

  private async choose<T>(pick: () => Promise<T>, pickLimited: () => Promise<T | null | undefined>): Promise<T | null> {
    // The phone's own window puts the application aside: its return must not ask for the security code.
    await this.lock.leave();
    try {
      if (await this.permissions.asksNothing()) return await pick();
      let state = await this.phone.state('photos');
      if (state.startsWith('prompt')) state = await this.phone.ask('photos');
      if (state === 'granted') return await pick();
      if (state === 'limited') return (await pickLimited()) ?? null;
      await this.alertPermissions();
    } catch (error) {
      console.warn('erreur permissions import : ', error);
    }
    return null;
  }
}

const alertText = (type: TypePermission): TextKey => (type === TypePermission.camera ? 'droitsPhoto' : 'droitStockage');
