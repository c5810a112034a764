import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { base64Of, toDataUrl } from './data-url';
import { openFileWindow } from './outside-windows';

/** Files of the phone, by the addresses that the phone gives them. */
@Injectable({ providedIn: 'root' })
export class FilesService {
  /** The content in base64. */
  async read(address: string): Promise<string> {
    if (!Capacitor.isNativePlatform()) return base64Of(await toDataUrl(await (await fetch(address)).blob()));
    const { Filesystem } = await import('@capacitor/filesystem');
    const { data } = await Filesystem.readFile({ path: address });
    return data as string;
  }

  /** Writes the content, given in base64, into the application's cache and answers the address of the file. */
  async writeToCache(fileName: string, base64: string): Promise<string> {
    const { Directory, Filesystem } = await import('@capacitor/filesystem');
    return (await Filesystem.writeFile({ path: fileName, data: base64, directory: Directory.Cache })).uri;
  }

  /** iOS hands over a copy of a shared file, which stays in the application until it removes it. */
  async discardCopy(address: string): Promise<void> {
    if (Capacitor.getPlatform() !== 'ios' || !address.includes('/Documents/Inbox/')) return;
    const { Filesystem } = await import('@capacitor/filesystem');
    await Filesystem.deleteFile({ path: address });
  }

  /** An address under which the page can show the file. */
  webAddress(address: string): string {
    return Capacitor.convertFileSrc(address);
  }

  /** Lets the user choose a file; null when he chooses none. To be asked for by the tap itself. */
  async pick(mimeTypes: string[]): Promise<File | null> {
    return (await openFileWindow(mimeTypes))[0] ?? null;
  }
}
