import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import type { Session, World } from './world/world.ts';

declare module 'fastify' {
  interface FastifyRequest {
    /** Open for every call but those of the login pages, which must not read it. */
    session: Session;
  }
  interface FastifyContextConfig {
    /** The call is answered without a session. */
    open?: boolean;
  }
}

/** One area of the interface: adds its calls to the server. */
export type Area = (app: FastifyInstance, world: World) => void;

export class Refusal extends Error {
  constructor(
    readonly statusCode: number,
    message: string,
  ) {
    super(message);
  }
}

/** Refuses a request that no version of the application sends. */
export function check(condition: unknown, message: string): asserts condition {
  if (!condition) throw new Refusal(400, message);
}

/** The record, or 404 when it is not there or belongs to somebody else. */
export function found<T>(record: T | null | undefined, name = 'Record'): T {
  if (record == null) throw new Refusal(404, `${name} not found`);
  return record;
}

/** Fastify sends a bare text unquoted; the application reads JSON. */
export const jsonText = (reply: FastifyReply, text: string) =>
  reply.type('application/json; charset=utf-8').send(JSON.stringify(text));

export interface Search {
  term?: string | null;
  numPage?: number;
  nombreLignes?: number;
}

export interface Paged<T> {
  data: T[];
  pagination: { numPage: number; nombreLignes: number; nbRecordsTotal: number };
}

export function paged<T>(rows: readonly T[], { numPage: page, nombreLignes = 20 }: Search = {}): Paged<T> {
  // Some callers count from 0.
  const numPage = page || 1;
  const start = (numPage - 1) * nombreLignes;
  return {
    data: rows.slice(start, start + nombreLignes),
    pagination: { numPage, nombreLignes, nbRecordsTotal: rows.length },
  };
}

const plain = (text: string) =>
  text
    .normalize('NFD')
    .replace(/\p{Diacritic}/gu, '')
    .toLowerCase();

/** The rows one of whose texts holds every word of the term, accents and case aside; "%" stands for any text. */
export function matching<T>(rows: readonly T[], term: string | null | undefined, ...texts: (keyof T)[]): T[] {
  const words = plain(term ?? '')
    .split(/[\s%]+/)
    .filter(Boolean);
  return words.length
    ? rows.filter((row) => {
        const text = plain(texts.map((name) => row[name]).join(' '));
        return words.every((word) => text.includes(word));
      })
    : [...rows];
}

export interface Form {
  fields: Record<string, string | undefined>;
  files: Record<string, { name: string; bytes: Buffer } | undefined>;
}

/** The parts of a multipart form. A file without bytes counts as none. */
export async function readForm(request: FastifyRequest): Promise<Form> {
  const form: Form = { fields: {}, files: {} };
  for await (const part of request.parts()) {
    if (part.type === 'field') form.fields[part.fieldname] = String(part.value);
    else {
      const bytes = await part.toBuffer();
      if (bytes.length) form.files[part.fieldname] = { name: part.filename, bytes };
    }
  }
  return form;
}
