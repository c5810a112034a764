import { randomBytes } from 'node:crypto';

/** A document that is no receipt: attached to a note, a trip or a vehicle. */
export interface StoredFile {
  id: number;
  token: string;
  fileName: string;
  mimeType: string;
  bytes: Buffer;
}

export class Files {
  private readonly all: StoredFile[] = [];

  add(fileName: string, bytes: Buffer, mimeType = 'application/octet-stream'): StoredFile {
    const file = { id: 50_001 + this.all.length, token: randomBytes(16).toString('hex'), fileName, mimeType, bytes };
    this.all.push(file);
    return file;
  }

  get(id: unknown) {
    return this.all.find((file) => file.id === Number(id));
  }
}
