import { createHash, randomBytes } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { day } from './days.ts';
import { GROUPS } from './natures.ts';
import pages from './receipts/pages.json' with { type: 'json' };
import { SAMPLES, total, type Sample } from './samples.ts';

/** The date of a receipt on which none could be read. */
export const NO_DATE = '0001-01-01T00:00:00Z';

const FOLDER = new URL('./receipts/', import.meta.url);
const PDF = 'application/pdf';

type Page = (typeof pages)['restaurant.jpg'];

const files = new Map<string, Buffer>();
function fileOf(name: string): Buffer {
  const bytes = files.get(name) ?? readFileSync(new URL(name, FOLDER));
  files.set(name, bytes);
  return bytes;
}
const checksum = (bytes: Buffer) => createHash('sha256').update(bytes).digest('hex');

/** The day of a date as a text that means the same day in every time zone. */
export const localDay = (date: string) => (date === NO_DATE ? date : `${date.slice(0, 10)}T00:00:00`);

/** What was read on a receipt; the members of the application's record. */
function reading(sample: Sample, date: string) {
  const page = (pages as Record<string, Page | undefined>)[sample.file];
  return {
    ocrId: sample.file as string | null,
    ocrMontant: total(sample),
    ocrDateFrais: localDay(date),
    ocrDevise: sample.currency,
    ocrGroupeNature: sample.group,
    ocrPays: sample.currency === 'GBP' ? 'GB' : 'FR',
    ocrTVA: sample.vat,
    ocrSeller: { tif: sample.taxNumber },
    city: sample.city,
    time: sample.time,
    data: { time: sample.time, ...sample.fuel, ...page },
  };
}

const UNREADABLE: ReturnType<typeof reading> = {
  ocrId: 'unreadable',
  ocrMontant: 0,
  ocrDateFrais: NO_DATE,
  ocrDevise: '',
  ocrGroupeNature: '',
  ocrPays: '',
  ocrTVA: [],
  ocrSeller: { tif: '' },
  city: '',
  time: '',
  data: { time: '', width: 0, height: 0, encadrements: [] },
};

export interface Receipt extends ReturnType<typeof reading> {
  id: number;
  owner: number;
  /** The note that holds it; 0 while it waits for its expense. */
  noteId: number;
  stored: string;
  mimeType: string;
  memo: string;
  token: string;
  crc: string;
  bytes: Buffer;
  thumbnail: Buffer;
  /** Kept, with legal force, by a certification store beside this one. */
  certified: boolean;
}

/** The document store: everybody's receipts, with their bytes and what was read on them. */
export class Receipts {
  readonly all: Receipt[] = [];
  /** Makes the next uploads come back without a date or an amount. */
  unreadable = false;
  private uploads = 0;
  private lastId = 100;

  constructor() {
    // Alice has used one and still has to enter the others.
    this.addSample('fuel.jpg', day(-9), 1);
    this.addSample('hotel.jpg', day(-6));
    this.addSample('train.pdf', day(-6));
    this.addSample('restaurant.jpg', day(-2));
  }

  /** Whether the company has receipts certified; every other one that waits then is. */
  get certified() {
    return this.all.some((receipt) => receipt.certified);
  }
  set certified(on) {
    for (const receipt of this.all) receipt.certified = on && !receipt.noteId && receipt.id % 2 === 0;
  }

  get(id: unknown) {
    return this.all.find((receipt) => receipt.id === Number(id));
  }

  of(owner: number) {
    return this.all.filter((receipt) => receipt.owner === owner);
  }

  /** Those that are in no note yet. */
  waitingOf(owner: number) {
    return this.of(owner).filter(({ noteId }) => !noteId);
  }

  holds(bytes: Buffer) {
    const crc = checksum(bytes);
    return this.all.some((receipt) => receipt.crc === crc);
  }

  /** Keeps an uploaded document. Its reading is the next of the samples, those that nobody has yet first. */
  add(owner: number, bytes: Buffer, mimeType: string, memo = ''): Receipt {
    const sample = SAMPLES[(4 + this.uploads++) % SAMPLES.length];
    return this.store(owner, bytes, mimeType, {
      ...(sample && !this.unreadable ? reading(sample, day(0)) : UNREADABLE),
      memo,
    });
  }

  remove(id: number) {
    const place = this.all.findIndex((receipt) => receipt.id === id);
    if (place >= 0) this.all.splice(place, 1);
  }

  /** A store as full as after years of travel. */
  fill(owner: number, count: number) {
    for (let i = 0; i < count; i++) {
      const sample = SAMPLES[i % SAMPLES.length];
      if (sample) this.addSample(sample.file, day(-Math.floor(i / 5)), 0, owner);
    }
  }

  /** The bytes of a demo receipt. */
  bytesOf = fileOf;

  /** One of the demo receipts, with this date on it. */
  addSample(file: string, date: string, noteId = 0, owner = 1): Receipt {
    const sample = SAMPLES.find((each) => each.file === file);
    if (!sample) throw new Error(`No receipt ${file}`);
    const isPdf = file.endsWith('.pdf');
    return this.store(owner, fileOf(file), isPdf ? PDF : 'image/jpeg', {
      ...reading(sample, date),
      thumbnail: isPdf ? undefined : fileOf(file.replace('.jpg', '-small.jpg')),
      stored: `${date.slice(0, 10)}T${sample.time}Z`,
      noteId,
    });
  }

  private store(
    owner: number,
    bytes: Buffer,
    mimeType: string,
    more: ReturnType<typeof reading> & Partial<Receipt>,
  ): Receipt {
    const receipt: Receipt = {
      id: ++this.lastId,
      owner,
      noteId: 0,
      stored: new Date().toISOString(),
      memo: '',
      token: randomBytes(16).toString('hex'),
      crc: checksum(bytes),
      bytes,
      mimeType,
      certified: false,
      ...more,
      thumbnail: more.thumbnail ?? bytes,
    };
    this.all.push(receipt);
    return receipt;
  }
}

/** The record of the lists. Screens read one value under several names. */
export function receiptRecord({ bytes: _, thumbnail: __, owner, noteId, stored, ...receipt }: Receipt) {
  const { id, token } = receipt;
  // An expense takes its own copy into the document store.
  const certified = receipt.certified && !noteId;
  const store = certified ? 'homologacion' : 'ged';
  const icone = GROUPS.find(({ code }) => code === receipt.ocrGroupeNature)?.icone ?? 'qel qel-nature-pourboire';
  return {
    ...receipt,
    id: certified ? 0 : id,
    gedDocId: certified ? 0 : id,
    idHacienda: certified ? id : 0,
    haciendaId: certified ? id : 0,
    idPersonne: owner,
    idNote: noteId,
    dateStockage: stored,
    qelIcon: icone,
    icone,
    urlImg: receipt.mimeType === PDF ? 'assets/icon/pdf.svg' : `/api/${store}/image/${id}/${token}/1`,
  };
}
