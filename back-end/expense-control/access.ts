/*
 * Finds the notes that the approver's side may open, searching the waiting ones before the decided
 * ones.
 */
import type { FastifyRequest } from 'fastify';
import { found } from '../http.ts';
import type { Note } from '../world/notes.ts';
import type { Session, World } from '../world/world.ts';

export interface NoteParams {
  Params: { idNote: string; idFrais: string };
}

/**
 * Compares objects: anybody but the world's approver gets an empty list.
 */
export const decidedNotes = (world: World, { used }: Session) =>
  used === world.approver ? world.notes.filter((note) => note.decided) : [];

/**
 * Undefined when the note does not wait for this person, so callers choose their own answer.
 */
export const waitingNote = (world: World, session: Session, id: unknown): Note | undefined =>
  world.notesToControl(session.used).find((note) => note.id === Number(id));

/** A note that the approver may read: waiting for him, or decided. */
export const readableNote = (world: World, { params, session }: FastifyRequest<NoteParams>): Note =>
  found(
    waitingNote(world, session, params.idNote) ??
      decidedNotes(world, session).find((note) => note.id === Number(params.idNote)),
    'Note',
  );
