/*
 * Keeps at most one pending file in memory, a newer one replacing it, and carries a separate
 * signal that tells subscribers of an update. Adding or clearing a file does not send that signal.
 */
import { Injectable } from '@angular/core';
import { Subject } from 'rxjs';

export interface FileToImport {
  uri: string | null;
  fileName: string | null;
}

/** Holds the file that another application handed over, until somebody is signed in to receive it. */
@Injectable({ providedIn: 'root' })
export class ImportFileService {
  private fileToImport: FileToImport = { uri: null, fileName: null };
  private readonly updateJustifs = new Subject<void>();

  addFile(uri: string, fileName: string | null = null): void {
    // An empty name becomes null, so a reader has one case to handle.
    this.fileToImport = { ...this.fileToImport, uri, fileName: fileName || null };
  }

  isImportingFile(): Promise<boolean> {
    // The uri alone decides; a missing name still counts as a file.
    return Promise.resolve(!!this.fileToImport.uri);
  }

  clear(): void {
    this.fileToImport = { uri: null, fileName: null };
  }

  readFileDataToImport(): Promise<void> {
    return Promise.reject(new Error('not readable'));
  }

  importFileToJustif(): Promise<void> {
    return Promise.reject(new Error('not readable'));
  }

  emitUpdateJustifsEvent(): void {
    this.updateJustifs.next();
  }

  getupdateJustifsEmitter(): Subject<void> {
    return this.updateJustifs;
  }
}
