import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { openFileWindow } from './outside-windows';

/** A photo at an address that the page can show and read. */
export interface GalleryPhoto {
  webPath: string;
  format: string;
}

/**
 * The phone would make a long receipt unreadable, since it knows nothing but the longer side: it only spares the page
 * enormous pictures. A browser hands over the files as they are.
 */
const SIZE = { quality: 75, width: 4096, height: 4096 };

/** The phone's photos. Each method rejects when the user closes the window without a choice. */
@Injectable({ providedIn: 'root' })
export class PhotoLibraryService {
  private readonly isPhone = Capacitor.isNativePlatform();

  /** Browsers and older phones let the user choose more. */
  async pickMany(limit: number): Promise<GalleryPhoto[]> {
    if (!this.isPhone) return fromFileWindow(true);
    const { Camera } = await import('@capacitor/camera');
    return (await Camera.pickImages({ ...SIZE, limit })).photos;
  }

  async pickOne(): Promise<GalleryPhoto> {
    if (!this.isPhone) return (await fromFileWindow(false))[0]!;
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

  /** Lets the user change which photos these are. */
  async changeLimited(): Promise<GalleryPhoto[]> {
    const { Camera } = await import('@capacitor/camera');
    return (await Camera.pickLimitedLibraryPhotos()).photos;
  }
}

async function fromFileWindow(multiple: boolean): Promise<GalleryPhoto[]> {
  const files = await openFileWindow(['image/*'], multiple);
  if (!files.length) throw new Error('no photo chosen');
  return files.map((file) => ({ webPath: URL.createObjectURL(file), format: file.type.replace('image/', '') }));
}
