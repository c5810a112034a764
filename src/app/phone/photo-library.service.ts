import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';

/** A photo at an address that the page can show and read. */
export interface GalleryPhoto {
  webPath: string;
  format: string;
}

/** The phone makes the photos that small before it hands them over; a browser hands over the files as they are. */
const SIZE = { quality: 75, width: 1024, height: 1024 };

/** The phone's photos. Each method rejects when the user closes the window without a choice. */
@Injectable({ providedIn: 'root' })
export class PhotoLibraryService {
  async pickMany(limit: number): Promise<GalleryPhoto[]> {
    const { Camera } = await import('@capacitor/camera');
    // Without a tap just before, a browser opens no window and never answers.
    if (!Capacitor.isNativePlatform() && !navigator.userActivation.isActive) throw new Error('no tap, no photos');
    return (await Camera.pickImages({ ...SIZE, limit })).photos.slice(0, limit);
  }

  async pickOne(): Promise<GalleryPhoto> {
    const { Camera, CameraResultType, CameraSource } = await import('@capacitor/camera');
    const { webPath = '', format } = await Camera.getPhoto({
      ...SIZE,
      allowEditing: false,
      resultType: CameraResultType.Uri,
      source: CameraSource.Photos,
    });
    return { webPath, format };
  }

  /** On iOS, the photos that the user lets the application see. */
  async limited(): Promise<GalleryPhoto[]> {
    const { Camera } = await import('@capacitor/camera');
    return (await Camera.getLimitedLibraryPhotos()).photos;
  }

  /** Lets the user change which photos these are. Before iOS 15 the answer comes too early to be of use. */
  async changeLimited(): Promise<GalleryPhoto[]> {
    const { Camera } = await import('@capacitor/camera');
    return (await Camera.pickLimitedLibraryPhotos()).photos;
  }
}
