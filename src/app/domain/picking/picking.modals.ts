import { modalKey } from '@app/core/overlays/modal-key';
import type { NoteResume } from '@app/domain/notes/notes.records';
import type { NoteChoice } from './note-choice';
import type { PickerEntry } from './picker-entry';

/** The notes in entry. */
export const pickNote = modalKey<{ notes: NoteResume[] }, NoteChoice>('pickNote');

/** Receipts of the document store, and the matches of receipts and card expenses. To be opened through PickerService. */
export const picker = modalKey<{ entry: PickerEntry }, unknown>('picker');

/** The searchable list behind every choice by name. To be opened through PickerService, which knows what is chosen. */
// eslint-disable-next-line @typescript-eslint/no-explicit-any -- one screen for items of every kind
export const searchPicker = modalKey<{ entry: PickerEntry<any> }, unknown>('searchPicker');
