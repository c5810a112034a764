import { Location } from '@angular/common';
import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { BackService } from '@app/core/navigation/back.service';

interface FromNote {
  note?: string;
}

/** Reads a parameter that only approvers have in their address. */
export const noteOfApprover = (id?: string): number | undefined => (id ? Number(id) : undefined);

/**
 * Leads from the odometers of a note back to the note. An approver has two pages of it, one to decide and that of his
 * history: it remembers from which he came, also through a reload. For the pages to provide.
 */
@Injectable()
export class NoteReturn {
  private readonly backService = inject(BackService);
  private readonly location = inject(Location);
  private readonly nav = inject(NavController);

  /** To be handed on to the next page. */
  readonly state: FromNote;

  constructor() {
    const kept = this.location.getState() as FromNote | null;
    const opener = inject(Router).currentNavigation()?.previousNavigation?.finalUrl?.toString();
    const isNote = opener?.startsWith('/expense-controle/');
    this.state = { note: kept?.note ?? (isNote ? opener : undefined) };
    if (this.state.note) this.location.replaceState(this.location.path(), '', { ...kept, ...this.state });
  }

  /** The owner's note is known once its odometers are there. */
  async back(idNoteControle?: number, idNote?: number): Promise<void> {
    if (idNoteControle) await this.nav.navigateBack(this.state.note ?? `/expense-controle/note/${idNoteControle}`);
    else if (idNote) await this.nav.navigateBack(`/expense-saisie/note/${idNote}`);
    else await this.backService.back('/expense-saisie/liste-notes/1');
  }
}
