import { Injectable, inject } from '@angular/core';
import { map } from 'rxjs';
import { ActionService } from '@app/core/overlays/action.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { pickNote } from '@app/domain/picking/picking.modals';
import { ExpenseSaisieNotesService, TypeListeNotes } from './expense-saisie-notes.service';
import type { NoteResume } from './notes.records';

/** A note, or a new one; "aucune" when there is none and the user wants none, null when he turned back. */
export type NoteChoisie = NoteResume | 'nouvelle' | 'aucune' | null;

/** Which note in entry takes a receipt, a card expense or a rejected expense. */
@Injectable({ providedIn: 'root' })
export class NoteChoiceService {
  private readonly actions = inject(ActionService);
  private readonly dialogs = inject(DialogService);
  private readonly modals = inject(ModalService);
  private readonly notes = inject(ExpenseSaisieNotesService);
  private readonly translate = inject(TranslateService);

  /** With "takesOnly", the user is not asked when he has one note only. */
  async choose({ takesOnly = false } = {}): Promise<NoteChoisie> {
    const notes = await this.actions.run(() =>
      this.notes.notes(TypeListeNotes.EnSaisie, 1, 1000).pipe(
        map(({ data, pagination }) => {
          if (!pagination) throw new Error('no notes to choose from');
          return data;
        }),
      ),
    );
    if (!notes) return null;
    const [first, ...others] = notes;
    if (!first) return (await this.wantsNewNote()) ? 'nouvelle' : 'aucune';
    if (takesOnly && !others.length) return first;
    const { data } = await this.modals.open(pickNote, { notes });
    return data?.note === 0 ? 'nouvelle' : (data?.note ?? null);
  }

  private wantsNewNote(): Promise<boolean> {
    const [header, message] = [
      this.translate.translate('noNotActive'),
      this.translate.translate('noNotConfirmCreation'),
    ];
    return this.dialogs.confirm({ header, message }, 'oui', 'non');
  }
}
