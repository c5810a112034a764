import { Injectable } from '@angular/core';

const NAME = 'unsent-photos';

export interface StoredPhoto {
  readonly id: number;
  readonly content: Blob;
}

/** Photos that outlive the application's run, in the database of the web view: they are too large for the texts' storage. */
@Injectable({ providedIn: 'root' })
export class PhotoStoreService {
  /** The first one kept comes first. */
  all<T extends StoredPhoto>(): Promise<T[]> {
    return this.ask((photos) => photos.getAll() as IDBRequest<T[]>);
  }

  /** The address that the page reads it at ends with the run. */
  async keep(photo: Omit<StoredPhoto, 'content'>, address: string): Promise<void> {
    const content = await (await fetch(address)).blob();
    await this.ask((photos) => photos.put({ ...photo, content }));
  }

  delete(id: number): Promise<void> {
    return this.ask((photos) => photos.delete(id));
  }

  /** Opened for each question: a phone may close the database of an application that sleeps. */
  private async ask<T>(question: (photos: IDBObjectStore) => IDBRequest<T>): Promise<T> {
    const opening = indexedDB.open(NAME);
    opening.onupgradeneeded = () => opening.result.createObjectStore(NAME, { keyPath: 'id' });
    const database = await answerTo(opening);
    try {
      return await answerTo(question(database.transaction(NAME, 'readwrite').objectStore(NAME)));
    } finally {
      database.close();
    }
  }
}

function answerTo<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error ?? new Error('no answer from the database'));
  });
}
