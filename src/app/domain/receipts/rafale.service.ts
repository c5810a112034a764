/*
 * Sends a picture to the store and turns the answer into the receipt that the pages show. The
 * picture is first held by NewPhotosService, which also sends it and reports a failure; a success
 * is mapped, and the user is led to the receipts unless he is already on a fitting page.
 * sendCroppedImageToGed goes round all this and hands back the bare answer.
 */
import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import type { Observable } from 'rxjs';
import { ActionService } from '@app/core/overlays/action.service';
import type { GalleryPhoto } from '@app/phone/photo-library.service';
import { CameraService } from './camera.service';
import type { JustifRapproche, Justificatif, ReponseDepot } from './documents.records';
import { IconesService } from '@app/core/documents/icones.service';
import { JustifsService } from './justifs.service';
import { NewPhotosService } from './new-photos.service';
import { UploadService } from './upload.service';

/** Turns a picture into a receipt and tells the user how that went. */
@Injectable({ providedIn: 'root' })
export class RafaleService {
  private readonly actions = inject(ActionService);
  private readonly camera = inject(CameraService);
  private readonly icones = inject(IconesService);
  private readonly justifs = inject(JustifsService);
  private readonly photos = inject(NewPhotosService);
  private readonly router = inject(Router);
  private readonly uploads = inject(UploadService);

  /** A picture cropped on the home page, which the receipts page uploads. */
  croppedImage: string | null = null;

  /** Nothing when the upload failed; the user has been told. */
  justifToGed(photo: Pick<GalleryPhoto, 'webPath'>): Promise<Justificatif | undefined> {
    return this.store(photo.webPath, String(new Date()));
  }

  justifCroppedToGed(image: string): Promise<Justificatif | undefined> {
    return this.store(image, new Date().toISOString());
  }

  /**
   * Neither holds the photo nor shows a message, so the caller has to deal with refusals and
   * failures himself.
   */
  sendCroppedImageToGed(image: string, token: string, origin = '', memo = '', offline = ''): Promise<ReponseDepot> {
    return this.camera.sendPhoto(image, token, origin, memo, offline);
  }

  serviceHandleError(error: unknown): Observable<ReponseDepot> {
    return this.camera.serviceHandleError(error);
  }

  /**
   * The spread comes first so that the fields after it win: the memo is the argument, not the one
   * in the answer. An "idHacienda" of 0 is kept, as ?? passes over null and undefined only.
   */
  mapOCRToJustif(justif: JustifRapproche, memo = ''): Justificatif {
    return {
      ...this.justifs.mapToGedJustif(justif),
      idHacienda: justif.idHacienda ?? justif.haciendaId ?? 0,
      qelIcon: this.icones.getNatureIconeByCode(justif.ocrGroupeNature),
      memo,
      city: justif.city,
      data: justif.data,
      time: justif.data?.time,
    };
  }

  private store(image: string, token: string): Promise<Justificatif | undefined> {
    return this.actions.run(async () => {
      // hold comes before send, so that the phone starts keeping the picture before the upload
      // begins.
      const answer = await this.photos.send(this.photos.hold(image), token, 'errJustifGED');
      // send has already shown its message for null, a refusal or an error, so nothing is added
      // here.
      if (answer?.status !== 'success') return undefined;
      const justif = this.mapOCRToJustif(this.uploads.taken(answer, 'errJustifGED'));
      // "/justifs" must match to its end, while any address that begins with "/expense" counts, so
      // a form being filled in stays open.
      if (!/^\/(justifs$|expense)/.test(this.router.url)) await this.router.navigateByUrl('/justifs');
      return justif;
    }, 'errJustifGED');
  }
}
