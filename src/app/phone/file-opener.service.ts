import { Injectable, inject } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { base64Of } from './data-url';
import { FilesService } from './files.service';

/** Shows a document in the application that the phone has for its type; a browser saves it. */
@Injectable({ providedIn: 'root' })
export class FileOpenerService {
  private readonly files = inject(FilesService);

  async open(fileName: string, dataUrl: string, contentType?: string): Promise<void> {
    if (!Capacitor.isNativePlatform()) {
      const link = document.createElement('a');
      link.href = dataUrl;
      link.download = fileName;
      link.click();
      return;
    }
    const { FileOpener } = await import('@capacitor-community/file-opener');
    const filePath = await this.files.writeToCache(fileName, base64Of(dataUrl));
    await FileOpener.open({ filePath, contentType });
  }
}
