import { Injectable } from '@angular/core';
import { closeCamera, openBackCamera, setTorch } from './back-camera';

export interface PictureSize {
  /** Of the JPEG, from 0 to 100. */
  quality: number;
  /** The picture fits into this box and keeps its shape. */
  width: number;
  height: number;
}

/** Shows what the camera sees in a video element, and takes pictures of it. */
@Injectable({ providedIn: 'root' })
export class CameraPreviewService {
  private camera: MediaStream | null = null;
  /** Counts the starts and stops: a camera that opens too late is closed again. */
  private run = 0;

  async start(video: HTMLVideoElement): Promise<void> {
    this.stop();
    const run = this.run;
    const camera = await openBackCamera(1920, 1080);
    if (run !== this.run) {
      closeCamera(camera);
      return;
    }
    this.camera = video.srcObject = camera;
    await video.play();
  }

  /** The present picture as a data URL. */
  capture(video: HTMLVideoElement, size: PictureSize): string {
    const { videoWidth, videoHeight } = video;
    if (!this.camera || !videoWidth) throw new Error('the camera shows nothing yet');
    const scale = Math.min(1, size.width / videoWidth, size.height / videoHeight);
    const canvas = document.createElement('canvas');
    canvas.width = Math.round(videoWidth * scale);
    canvas.height = Math.round(videoHeight * scale);
    canvas.getContext('2d')!.drawImage(video, 0, 0, canvas.width, canvas.height);
    return canvas.toDataURL('image/jpeg', size.quality / 100);
  }

  stop(): void {
    this.run++;
    if (this.camera) closeCamera(this.camera);
    this.camera = null;
  }

  setFlashMode(mode: 'torch' | 'off'): Promise<void> {
    return setTorch(this.camera, mode === 'torch');
  }
}
