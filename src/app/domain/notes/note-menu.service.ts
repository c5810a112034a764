/*
 * Gathers what the menu of a note has to know from the note, its expenses and the user's context,
 * opens it as a popover and acts on the role it closes with. The calendar is opened from here; the
 * full-screen view is left to the caller, who learns of it by the returned boolean.
 */
import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { ContextService } from '@app/core/context/context.service';
import { PopoverService } from '@app/core/overlays/popover.service';
import type { Frais } from './frais.records';
import { menuNote } from './notes.modals';
import { type Note, OriginCalendaire, OriginMenu } from './notes.records';

/**
 * A table, because the numbers do not run in parallel: origins 0, 1 and 2 lead to 4, 6 and 5. From
 * DetailNoteControle, note 12 opens at ".../calendaire/12/5".
 */
const CALENDAR: Readonly<Record<OriginMenu, OriginCalendaire>> = {
  [OriginMenu.DetailNote]: OriginCalendaire.SaisieDetailNote,
  [OriginMenu.DetailNoteReadOnly]: OriginCalendaire.ReadOnlyDetailNote,
  [OriginMenu.DetailNoteControle]: OriginCalendaire.ControleDetailNote,
};

/** Opens the menu of a note, and the calendar view from there. */
@Injectable({ providedIn: 'root' })
export class NoteMenuService {
  private readonly context = inject(ContextService);
  private readonly nav = inject(NavController);
  private readonly popovers = inject(PopoverService);

  /** True when the approver chose to go through the expenses one by one. */
  async open(event: Event, note: Note, frais: readonly Frais[], origin: OriginMenu): Promise<boolean> {
    const { idNote } = note;
    // For other origins the spread of false adds nothing, so the odometer values stay undefined
    // and menuEntries leaves "compteurs" out. An empty list of expenses hides the calendar.
    const values = {
      origin,
      idNote,
      delegue: !this.context.userLogIsUserUsed(),
      showCalendaire: frais.length > 0,
      affichageDossierSuppletifControleur: note.affichageDossierSuppletifControleur,
      isDossierSupp: !!note.dossierSuppletif?.id,
      // Of a submitted note, the odometers are no longer its owner's to read.
      ...(origin === OriginMenu.DetailNote && {
        typeCompteur: note.typeNote.typeCompteur,
        typeDisplayCompteurVehicule: note.typeNote.typeDisplayCompteurVehicule,
        hasFraisKm: frais.some(({ isSaisieKm }) => isSaisieKm),
        hasDefaultVehicleFlagged: this.context.getUser()?.userUsed?.hasDefaultVehicleFlagged,
      }),
    };
    // Waits until the popover is closed. Any role other than the two handled below leads nowhere
    // and gives false.
    const { role } = await this.popovers.open(menuNote, { values }, { event, cssClass: 'popover-menu-note' });
    if (role === 'calendaire') {
      await this.nav.navigateForward(`/expense-common/note/calendaire/${idNote}/${CALENDAR[origin]}`);
    }
    return role === 'fullscreen';
  }
}
