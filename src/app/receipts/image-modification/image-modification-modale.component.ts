/*
 * Runs in two steps inside a modal: a live camera picture first, then a cropper over the photo
 * taken. Entering hides the page behind and starts the camera; a successful capture stores the
 * photo and stops the camera, which moves on to the second step. The cropper's latest cut is held
 * in a signal that is emptied whenever a turn makes it outdated. The modal closes with that cut or
 * with nothing, and leaving it stops the camera and shows the page again.
 */
import { Component, ElementRef, type OnDestroy, inject, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ImageCropperComponent } from 'ngx-image-cropper';
import { OwnWindow } from '@app/core/overlays/own-window';
import { CameraPreviewService } from '@app/phone/camera-preview.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

const PICTURE = { quality: 75, width: 1024, height: 1024 };

/** Photographs a receipt and lets the user cut and turn the photo. Gives a data URL with the role "select". */
@Component({
  selector: 'app-image-modification-modale',
  templateUrl: './image-modification-modale.component.html',
  styleUrl: './image-modification-modale.component.scss',
  imports: [
    ImageCropperComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonSpinner,
    IonTitle,
    IonToolbar,
    TranslatePipe,
  ],
})
export class ImageModificationModaleComponent implements OnDestroy {
  private readonly camera = inject(CameraPreviewService);
  private readonly ownWindow = inject(OwnWindow);

  /**
   * Undefined while the template does not render the element. Starting the camera and capturing
   * both rely on it being there.
   */
  private readonly video = viewChild<ElementRef<HTMLVideoElement>>('video');
  private readonly cropper = viewChild<ImageCropperComponent>('cropper');

  protected readonly cameraActive = signal(true);
  protected readonly cameraReady = signal(false);
  protected readonly cameraFailed = signal(false);
  protected readonly flashActive = signal(false);
  protected readonly image = signal<string | undefined>(undefined);
  protected readonly showCropper = signal(false);
  /**
   * Counted in quarter turns and not reduced to one full circle: four turns to the left give -4,
   * not 0.
   */
  protected readonly canvasRotation = signal(0);
  /** None until the cropper has cut the photo as it now stands. */
  protected readonly croppedImage = signal<string | undefined>(undefined);

  ionViewWillEnter(): void {
    setPageVisible(false);
    void this.startCameraPreview();
  }

  ionViewWillLeave(): void {
    this.leave();
  }

  /**
   * A second way to the same clean-up, for a modal that is destroyed without the leave event.
   * Usually both run, so stopping the camera and showing the page must bear being repeated.
   */
  ngOnDestroy(): void {
    this.leave();
  }

  protected captureImageFromPreview(): void {
    try {
      // The photo must be stored before the camera is stopped, because stopCamera reads it to
      // choose between cropping and closing. If the capture throws, the method returns early and
      // the camera keeps running, so the user can try again.
      this.image.set(this.camera.capture(this.video()!.nativeElement, PICTURE));
    } catch (error) {
      console.warn('no picture taken', error);
      return;
    }
    this.stopCamera();
  }

  /**
   * Has two outcomes: with a photo at hand the modal goes on to the cropping step, without one it
   * closes as cancelled.
   */
  protected stopCamera(): void {
    this.camera.stop();
    if (this.image()) this.cameraActive.set(false);
    else this.onBack();
  }

  protected async activeFlash(): Promise<void> {
    const on = !this.flashActive();
    try {
      await this.camera.setFlashMode(on ? 'torch' : 'off');
      // Set only after the camera has accepted the mode, so a refused switch leaves the shown
      // state as it was.
      this.flashActive.set(on);
    } catch (error) {
      console.warn('no light', error);
    }
  }

  protected rotateLeft(): void {
    // The earlier cut shows the photo before this turn, so it must not be handed over any more.
    this.croppedImage.set(undefined);
    this.canvasRotation.update((turns) => turns - 1);
  }

  /**
   * The remainder tells whether the photo is visibly turned: -1 % 4 is -1, so the old cut is
   * dropped, while -4 % 4 counts as zero, the photo already stands upright and only the frame has
   * to be put back. The test must come before the rotation is set to 0.
   */
  protected resetImage(): void {
    // A photo that is turned back is framed anew by itself.
    if (this.canvasRotation() % 4) this.croppedImage.set(undefined);
    else this.cropper()?.resetCropperPosition();
    this.canvasRotation.set(0);
  }

  protected validateImage(): void {
    void this.ownWindow.close(this.croppedImage(), 'select');
  }

  protected onBack(): void {
    void this.ownWindow.close(undefined, 'cancel');
  }

  private async startCameraPreview(): Promise<void> {
    try {
      await this.camera.start(this.video()!.nativeElement);
      this.cameraReady.set(true);
    } catch (error) {
      console.warn('no camera', error);
      // The modal stays open after a failure, with this flag for the template to show it.
      this.cameraFailed.set(true);
    }
  }

  /** However the modal closes, the camera must not go on behind the page. */
  private leave(): void {
    this.camera.stop();
    setPageVisible(true);
  }
}

/** The modal is see-through: the page and the trip's attachments, from which it may be opened, would shine through. */
function setPageVisible(visible: boolean): void {
  // Either element may be absent and is then skipped. The two classes are set as opposites with a
  // forced toggle, so calling this twice with the same value changes nothing.
  for (const id of ['main-content', 'modal-visibility']) {
    const element = document.getElementById(id);
    element?.classList.toggle('modal-visibility', visible);
    element?.classList.toggle('modal-visibility-hidden', !visible);
  }
}
