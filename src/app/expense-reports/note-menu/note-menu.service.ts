/*
 * Gathers what the note menu needs to know from the note, its expenses and the user, opens it as a
 * popover and waits for its role. The one role handled here leads to the calendar.
 */
import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { ContextService } from '@app/core/context/context.service';
import { PopoverService } from '@app/core/overlays/popover.service';
import type { Frais } from '@app/domain/notes/frais.records';
import { menuNote } from '@app/domain/notes/notes.modals';
import { type Note, OriginCalendaire, OriginMenu } from '@app/domain/notes/notes.records';

/** Opens the menu of a note for the pages of its owner. */
@Injectable({ providedIn: 'root' })
export class NoteMenuService {
  private readonly context = inject(ContextService);
  private readonly nav = inject(NavController);
  private readonly popovers = inject(PopoverService);

  /**
   * The caller passes the loaded expenses because two values are derived from them: with an empty
   * list the calendar is not offered, and hasFraisKm is false.
   */
  async open(event: Event, note: Note, frais: readonly Frais[], isReadOnly: boolean): Promise<void> {
    const { idNote } = note;
    // For a read-only note the spread of false adds nothing, so the four odometer and vehicle keys
    // are absent altogether rather than set to undefined.
    const values = {
      origin: isReadOnly ? OriginMenu.DetailNoteReadOnly : OriginMenu.DetailNote,
      idNote,
      delegue: !this.context.userLogIsUserUsed(),
      showCalendaire: frais.length > 0,
      affichageDossierSuppletifControleur: note.affichageDossierSuppletifControleur,
      isDossierSupp: !!note.dossierSuppletif?.id,
      // Of a submitted note, the odometers are no longer its owner's to read.
      ...(!isReadOnly && {
        typeCompteur: note.typeNote.typeCompteur,
        typeDisplayCompteurVehicule: note.typeNote.typeDisplayCompteurVehicule,
        hasFraisKm: frais.some(({ isSaisieKm }) => isSaisieKm),
        hasDefaultVehicleFlagged: this.context.getUser()?.userUsed?.hasDefaultVehicleFlagged,
      }),
    };
    const { role } = await this.popovers.open(menuNote, { values }, { event, cssClass: 'popover-menu-note' });
    // Any other way of closing the popover, such as a tap beside it, ends here without navigation.
    if (role !== 'calendaire') return;
    // The origin becomes the last part of the path, which tells the calendar whether it was
    // reached from a note in entry or from a read-only one.
    const origin = isReadOnly ? OriginCalendaire.ReadOnlyDetailNote : OriginCalendaire.SaisieDetailNote;
    await this.nav.navigateForward(`/expense-common/note/calendaire/${idNote}/${origin}`);
  }
}
