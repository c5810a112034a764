/*
 * Turns the choice made in the add menu into a page or a filled form for the given note. Some ways
 * go straight to a path below /expense-saisie or to a preload; a photo and a stored receipt first
 * pass through several steps, any of which can end the way, and then meet in toForm. The service
 * keeps no state of its own between calls.
 */
import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { MixpanelService } from '@app/core/analytics/mixpanel.service';
import { TypePermission } from '@app/core/documents/permissions.service';
import { ActionService } from '@app/core/overlays/action.service';
import { PreloadSaisieFraisService } from '@app/domain/expense-form/preload-saisie-frais.service';
import { OrigineSaisieFrais } from '@app/domain/expense-form/saisie-frais.records';
import { PickerService } from '@app/domain/picking/picker.service';
import { CameraService } from '@app/domain/receipts/camera.service';
import type { Justificatif } from '@app/domain/receipts/documents.records';
import { HubArchiverService } from '@app/domain/receipts/hub-archiver.service';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import { RafaleService } from '@app/domain/receipts/rafale.service';
import { OnBoardService } from '@app/ui-kit/onboarding/on-board.service';
import type { NewFrais } from './details-note-actions.component';

/** The ways to a new expense of a note in entry. Each ends on another page, or tells why it does not. */
@Injectable({ providedIn: 'root' })
export class AddExpenseService {
  private readonly actions = inject(ActionService);
  private readonly camera = inject(CameraService);
  private readonly hubArchiver = inject(HubArchiverService);
  private readonly justifs = inject(JustifsService);
  private readonly mixpanel = inject(MixpanelService);
  private readonly nav = inject(NavController);
  private readonly onBoard = inject(OnBoardService);
  private readonly pickers = inject(PickerService);
  private readonly preload = inject(PreloadSaisieFraisService);
  private readonly rafale = inject(RafaleService);

  /**
   * The cases cover the whole of NewFrais, so a new member of that type needs a case here, or
   * choosing it does nothing. The number of cards matters to fraisCarte alone: with 0 it returns
   * at once.
   */
  async add(from: NewFrais, idNote: number, nbCartes: number): Promise<void> {
    switch (from) {
      case 'photo':
        return this.addPhoto(idNote);
      case 'justificatif':
        return this.addReceipt(idNote);
      case 'fraisCarte':
        return nbCartes > 0 ? this.addCardExpense(idNote) : undefined;
      case 'refuses':
        return this.open(`frais-refuses/${idNote}`);
      case 'perdiem':
        return this.open(`saisie-perdiem/${idNote}/0/0`);
      case 'trajets':
        return this.open(`saisie-trajets/${idNote}`);
      case 'indemKilo':
        return this.preload.preloadIndemKilo(idNote);
      case 'empty':
        return this.preload.preloadNew(idNote);
    }
  }

  /**
   * Permission, photo and upload follow one another, and each needs the one before. A refused
   * permission, a cancelled photo or an upload without a result ends the way quietly, with no form
   * opened.
   */
  private async addPhoto(idNote: number): Promise<void> {
    if (!(await this.justifs.checkPermissions(TypePermission.camera))) return;
    const photo = await this.camera.takePhoto();
    const justif = photo && (await this.rafale.justifCroppedToGed(photo));
    // The spread comes first, so the 0 replaces whatever idHacienda the upload returned: a receipt
    // 7/3 goes to the form as 7/0.
    if (justif) await this.toForm({ ...justif, idHacienda: 0 }, idNote);
  }

  private async addReceipt(idNote: number): Promise<void> {
    const justifs = await this.actions.run(() => this.justifs.getJustifByDateDescAndNote(idNote));
    // This stops when run hands back no list. An empty list is truthy, so the picker still opens
    // when the note has no receipts to offer.
    if (!justifs) return;
    const { data } = await this.pickers.pickSaisieJustifGed(idNote, justifs);
    // The archive check is asked after a choice has been made, and the form opens if it accepts.
    // Closing the picker without a receipt skips both.
    if (data?.justif && (await this.hubArchiver.accepts(data.justif))) await this.toForm(data.justif, idNote);
  }

  private async addCardExpense(idNote: number): Promise<void> {
    // Not awaited, so tracking does not hold up the page.
    this.mixpanel.trackUser('btn_add_frais_carte_note', { page_name: 'detail_note' });
    await this.open(`frais-carte/${idNote}`);
    // Comes after the awaited navigation, so that the explanation appears once the card page has
    // been opened and not over the note.
    this.onBoard.displayOnboardFraisCarteModal();
  }

  private async toForm(justif: Justificatif, idNote: number): Promise<void> {
    const { gedDocId, idHacienda } = justif;
    // The two ids are passed on their own and the whole receipt beside them, so a changed
    // idHacienda has to be in justif already, as addPhoto sees to.
    await this.preload.preloadFromGedJustif(gedDocId, idHacienda, justif, idNote, OrigineSaisieFrais.GedJustif);
  }

  private async open(path: string): Promise<void> {
    await this.nav.navigateForward(`/expense-saisie/${path}`);
  }
}
