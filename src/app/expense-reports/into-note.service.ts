import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { NoteChoiceService } from '@app/domain/notes/note-choice.service';

/** Puts what waits outside any note into one. */
@Injectable({ providedIn: 'root' })
export class IntoNoteService {
  private readonly choice = inject(NoteChoiceService);
  private readonly nav = inject(NavController);
  private isBusy = false;

  /**
   * Into the given note, or with 0 into one that the user picks; a new one, made at the path, takes it over by itself.
   * True once another screen has opened. A second tap meanwhile does nothing.
   */
  async put(idNote: number, newNote: string, insert: (idNote: number) => Promise<boolean>): Promise<boolean> {
    if (this.isBusy) return false;
    this.isBusy = true;
    try {
      if (idNote) return await insert(idNote);
      const note = await this.choice.choose();
      if (!note || note === 'aucune') return false;
      if (note !== 'nouvelle') return await insert(note.idNote);
      return await this.nav.navigateForward(newNote);
    } finally {
      this.isBusy = false;
    }
  }
}
