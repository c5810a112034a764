import { Injectable } from '@angular/core';
import { closeCamera, openBackCamera, setTorch } from './back-camera';

type Reader = (video: HTMLVideoElement) => Promise<string | undefined>;

/** Some browsers read codes by themselves; the compiler does not know it yet. */
interface BarcodeDetector {
  detect(video: HTMLVideoElement): Promise<{ rawValue: string }[]>;
}
type BarcodeDetectorType = (new (options: { formats: string[] }) => BarcodeDetector) & {
  getSupportedFormats(): Promise<string[]>;
};

const PAUSE = 100;
/** Side of the picture that is searched: more only costs time. */
const SIDE = 640;

/** Reads QR codes from the camera on the back, whose picture it shows in a video element. */
@Injectable({ providedIn: 'root' })
export class ScannerService {
  /** Text of the first code in sight, or null once aborted. Rejects when there is no camera to use. */
  async scan(video: HTMLVideoElement, signal: AbortSignal): Promise<string | null> {
    const camera = await openBackCamera(1280, 720);
    try {
      if (signal.aborted) return null;
      video.srcObject = camera;
      await video.play();
      const read = await codeReader();
      while (!signal.aborted) {
        const text = await read(video);
        if (text) return text;
        await new Promise((resolve) => setTimeout(resolve, PAUSE));
      }
      return null;
    } catch (error) {
      if (signal.aborted) return null;
      throw error;
    } finally {
      closeCamera(camera);
    }
  }

  setTorch(video: HTMLVideoElement, on: boolean): Promise<void> {
    return setTorch(video.srcObject as MediaStream | null, on);
  }
}

async function codeReader(): Promise<Reader> {
  const { BarcodeDetector } = window as { BarcodeDetector?: BarcodeDetectorType };
  if (BarcodeDetector && (await BarcodeDetector.getSupportedFormats()).includes('qr_code')) {
    const detector = new BarcodeDetector({ formats: ['qr_code'] });
    return async (video) => (await detector.detect(video))[0]?.rawValue;
  }
  const { default: readQrCode } = await import('jsqr');
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = SIDE;
  const picture = canvas.getContext('2d', { willReadFrequently: true })!;
  return (video) => {
    // The middle of the picture, which is what the frame on the screen shows.
    const { videoWidth: width, videoHeight: height } = video;
    const side = Math.min(width, height);
    picture.drawImage(video, (width - side) / 2, (height - side) / 2, side, side, 0, 0, SIDE, SIDE);
    const { data } = picture.getImageData(0, 0, SIDE, SIDE);
    return Promise.resolve(readQrCode(data, SIDE, SIDE, { inversionAttempts: 'dontInvert' })?.data);
  };
}
