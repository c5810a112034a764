/*
 * Takes in uploaded receipts, lists them by day or in one run, hands out their pictures, and
 * changes or deletes them. An upload passes through form reading, type detection, a delay of
 * `world.readingTime` and a duplicate check before it is stored. Routes that name one receipt
 * under a session reach it through `own`, while the open picture and download routes go through
 * `byToken`. The handlers keep no state of their own: it lives in `world`, so what one route
 * changes shows in the next answer of another.
 */
import { setTimeout as wait } from 'node:timers/promises';
import type { FastifyRequest } from 'fastify';
import { check, found, readForm, type Area } from '../http.ts';
import { localDay, receiptRecord, type Receipt } from '../world/receipts.ts';

const open = { config: { open: true } };

const BY_STORAGE = 0;
const TO_INTEGRATE = 0;

/** The type of a document by its first bytes; its name proves nothing. */
export function typeOf(bytes: Buffer): string | undefined {
  // Latin-1 turns each character up to \xff into exactly one byte, so the text's length is also
  // its number of bytes. UTF-8 would make two bytes of \x89 and the comparison would fail. A file
  // shorter than the signature gives a shorter slice and does not match.
  const starts = (text: string) => bytes.subarray(0, text.length).equals(Buffer.from(text, 'latin1'));
  if (starts('%PDF-')) return 'application/pdf';
  if (starts('\x89PNG')) return 'image/png';
  return starts('\xff\xd8\xff') ? 'image/jpeg' : undefined;
}

/** The document store: receipts, their pictures and what was read on them. */
export const documents: Area = (app, world) => {
  // Someone else's receipt becomes null and goes to `found` under the same label as a missing one,
  // so both cases are answered alike.
  const own = (request: FastifyRequest, id: unknown) => {
    const receipt = found(world.receipts.get(id), 'Receipt');
    return found(receipt.owner === request.session.used.id ? receipt : null, 'Receipt');
  };
  /** The token in the address is the right to read it: pictures are fetched without the cookie. */
  const byToken = ({ id, token }: { id: string; token: string }) => {
    // Receipts are tried first, then the other files, under the same id. A wrong token ends the
    // same way as an unknown id.
    const document = world.receipts.get(id) ?? world.files.get(id);
    return found(document?.token === token ? document : null, 'Document');
  };
  // Sorts the given array in place by comparing the `stored` texts, the greatest first.
  const newest = (receipts: Receipt[]) => receipts.sort((a, b) => b.stored.localeCompare(a.stored));

  for (const [path, isPdf] of [
    ['/api/ged/create', false],
    ['/api/ged/pdf/create', true],
  ] as const) {
    app.post(path, async (request) => {
      const { fields, files } = await readForm(request);
      // The document comes either as an uploaded file or as base64 text in the field of the same
      // name. With neither, the buffer is empty, no type is found and the upload fails below.
      const bytes = files.FILE?.bytes ?? Buffer.from(fields.FILE ?? '', 'base64');
      const type = typeOf(bytes);
      await wait(world.readingTime);
      // Compares two booleans: a PNG on the PDF route gives false against true and is refused as
      // 'pdf_invalid', and a PDF on the picture route is refused as well. The wait comes first, so
      // a refusal takes that time too.
      if (!type || (type === 'application/pdf') !== isPdf) {
        return { status: 'fail', fData: isPdf ? 'pdf_invalid' : 'erreur_ged' };
      }
      // Asked before `add`, so that a repeated upload is answered without storing a second
      // receipt.
      if (world.receipts.holds(bytes)) return { status: 'fail', fData: 'crc_existant' };
      const receipt = world.receipts.add(request.session.used.id, bytes, type, fields.MEMO);
      return { status: 'success', sData: { justif: receiptRecord(receipt), token: fields.TOKEN } };
    });
  }

  app.get<{ Params: { all: string; dateKind: string } }>(
    '/api/ged/justifs/filter/:all/:dateKind',
    ({ params, session }) => {
      const date = (receipt: Receipt) =>
        Number(params.dateKind) === BY_STORAGE ? receipt.stored : receipt.ocrDateFrais;
      const days = new Map<string, ReturnType<typeof receiptRecord>[]>();
      for (const receipt of newest(world.receipts.of(session.used.id))) {
        // Only a value of 0 leaves out receipts that already belong to a note; any other value
        // keeps them.
        if (Number(params.all) === TO_INTEGRATE && receipt.noteId) continue;
        const day = localDay(date(receipt));
        // Receipts arrive newest first by storage and are appended, so each day keeps that order.
        // The days need their own sort below, because grouping by expense date can meet them in
        // any order.
        days.set(day, [...(days.get(day) ?? []), receiptRecord(receipt)]);
      }
      return {
        justifsByDate: [...days]
          .map(([date, justifs]) => ({ date, justifs }))
          .sort((a, b) => b.date.localeCompare(a.date)),
      };
    },
  );

  app.get('/api/ged/justifs/date-desc/:idNote', ({ session }) =>
    newest(world.receipts.of(session.used.id)).map(receiptRecord),
  );

  app.get(
    '/api/ged/justifs/date-desc/:idNote/count',
    ({ session }) => world.receipts.waitingOf(session.used.id).length,
  );

  app.post<{ Body?: { date?: string | null; montant?: number | null } }>(
    '/api/ged/justifs/recherche/filtre',
    ({ body, session }) => {
      const { date, montant } = body ?? {};
      return newest(world.receipts.of(session.used.id))
        .filter((receipt) => montant == null || receipt.ocrMontant === Number(montant))
        .filter((receipt) => !date || receipt.ocrDateFrais.slice(0, 10) === date.slice(0, 10))
        .map(receiptRecord);
    },
  );

  for (const path of ['/api/ged/justifs/:id', '/api/ged/justifsHomologacion/:id']) {
    app.get<{ Params: { id: string } }>(path, (request) => receiptRecord(own(request, request.params.id)));
  }

  for (const path of ['/api/ged/image/:id/:token/:size', '/api/homologacion/image/:id/:token/:size']) {
    app.get<{ Params: { id: string; token: string; size: string } }>(path, open, ({ params }, reply) => {
      const receipt = byToken(params);
      reply.type(receipt.mimeType).header('Cache-Control', 'private, max-age=86400');
      // Size '1' asks for the small picture; a document without a `thumbnail` is sent in full
      // instead.
      return reply.send(params.size === '1' && 'thumbnail' in receipt ? receipt.thumbnail : receipt.bytes);
    });
  }

  app.get<{ Params: { id: string; token: string } }>('/api/ged/download/:id/:token', open, ({ params }, reply) => {
    const document = byToken(params);
    return reply.type(document.mimeType).header('Content-Disposition', 'attachment').send(document.bytes);
  });

  function remove(request: FastifyRequest, ids: unknown[]) {
    // Every id is resolved and checked before the first removal, so one foreign receipt, or one on
    // a note, stops the request with nothing deleted. An empty list removes nothing and still
    // succeeds.
    const receipts = ids.map((id) => own(request, id));
    check(!receipts.some((receipt) => receipt.noteId), 'a receipt belongs to a note');
    for (const receipt of receipts) world.receipts.remove(receipt.id);
    return { success: true };
  }
  app.delete<{ Params: { id: string } }>('/api/ged/delete/:id', (request) => remove(request, [request.params.id]));
  app.post<{ Body?: number[] }>('/api/homologacion/delete', (request) => remove(request, request.body ?? []));

  app.post<{ Params: { id: string }; Body?: { Memo?: string } }>('/api/ged/update-memo/:id', (request) => {
    const memo = request.body?.Memo;
    // An empty memo is allowed and clears the old one; a missing one is refused.
    check(typeof memo === 'string' && memo.length <= 500, 'a memo of at most 500 characters');
    own(request, request.params.id).memo = memo;
    return { success: true };
  });

  app.get('/api/ged/activation-pdf-ligne', () => true);
  app.get('/api/ged/activation-pdf-ligne-homologacion', () => true);

  // Gives one verdict for each entry sent, in the same number, and an empty list without a body.
  app.post<{ Body?: number[] }>('/api/hub-archiver/validate', ({ body }) =>
    (body ?? []).map(() => ({ result: world.archiveVerdict })),
  );
};
