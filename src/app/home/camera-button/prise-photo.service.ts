import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { firstValueFrom } from 'rxjs';
import { MixpanelService } from '@app/core/analytics/mixpanel.service';
import type { Justificatif, ReponseDepot } from '@app/core/documents/documents.records';
import { JustifsService } from '@app/core/documents/justifs.service';
import { RafaleService } from '@app/core/documents/rafale.service';
import { OrigineSaisieFrais, TypePermission } from '@app/core/enums';
import { ExpenseSaisieNotesService } from '@app/core/expenses/expense-saisie-notes.service';
import { PreloadSaisieFraisService } from '@app/core/expenses/preload-saisie-frais.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { ActionPhoto } from '@app/core/profile/profil.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { PhotoLibraryService } from '@app/phone/photo-library.service';
import { ChoixOnboardCamera, OnBoardService } from '@app/ui-kit/onboarding/on-board.service';

const IN_ENTRY = 1;
const ALL = 1000;

interface NoteEnSaisie {
  idNote: number;
}

/** The road of a photo taken on the home page: among the receipts, or straight into an expense. */
@Injectable({ providedIn: 'root' })
export class PrisePhotoService {
  private readonly dialogs = inject(DialogService);
  private readonly justifs = inject(JustifsService);
  private readonly mixpanel = inject(MixpanelService);
  private readonly modals = inject(ModalService);
  private readonly nav = inject(NavController);
  private readonly notes = inject(ExpenseSaisieNotesService);
  private readonly onBoard = inject(OnBoardService);
  private readonly photos = inject(PhotoLibraryService);
  private readonly preload = inject(PreloadSaisieFraisService);
  private readonly rafale = inject(RafaleService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  /** True when the setting of the button is to be read again. */
  async prisePhoto(action: ActionPhoto): Promise<boolean> {
    const choice = await this.onBoard.checkFirstTimeCamera(action);
    if (choice === ChoixOnboardCamera.backdrop) return false;
    if (!(await this.justifs.checkPermissions(TypePermission.camera))) return false;

    const chosen = choice === ChoixOnboardCamera.dismiss ? action : choice;
    if (chosen === ChoixOnboardCamera.justif) await this.toReceipts();
    return chosen !== ChoixOnboardCamera.note || this.toNote();
  }

  private async toReceipts(): Promise<void> {
    this.track('btn_photo');
    const photo = await this.takePhoto();
    if (!photo) return;
    this.rafale.croppedImage = photo;
    await this.nav.navigateRoot('/justifs');
  }

  private async toNote(): Promise<boolean> {
    this.track('btn_pf');
    const photo = await this.takePhoto();
    if (!photo) return true;

    const answer = await this.upload(photo);
    if (answer?.status === 'success' && answer.sData) {
      await this.chooseNote(this.rafale.mapOCRToJustif(answer.sData.justif)).catch((error: unknown) => {
        console.error('receipt stored, expense not prepared', error);
        this.refuse('errHappen');
      });
      return true;
    }
    if (answer?.status === 'error') this.refuse('errJustifGED');
    else if (!answer || answer.status === 'fail') this.refuse('errHappen');
    else this.toast.error('unkown_status_in_ApiResponse');
    return !!answer && answer.status !== 'error';
  }

  /** Null when the user took none. */
  private async takePhoto(): Promise<string | null> {
    return (await this.photos.takeOne().catch(() => null)) || null;
  }

  /** Null when the store did not answer. */
  private async upload(photo: string): Promise<ReponseDepot | null> {
    try {
      return await this.dialogs.during(() => this.rafale.sendCroppedImageToGed(photo, new Date().toISOString()));
    } catch (error) {
      console.error('photo not uploaded', error);
      return null;
    }
  }

  private async chooseNote(receipt: Justificatif): Promise<void> {
    const { data } = await this.dialogs.during(() => firstValueFrom(this.notes.notes<NoteEnSaisie>(IN_ENTRY, 1, ALL)));
    if (!data.length) await this.alertNoNoteEnSaisie(receipt);
    else if (data.length > 1) await this.pickNote(data, receipt);
    else await this.toExpense(receipt, data[0]!.idNote);
  }

  private async alertNoNoteEnSaisie(receipt: Justificatif): Promise<void> {
    const header = this.translate.translate('noNotActive');
    const message = this.translate.translate('noNotConfirmCreation');
    const wanted = await this.dialogs.confirm({ header, message }, 'oui', 'non');
    await (wanted ? this.toNewNote(receipt) : this.nav.navigateRoot('/justifs'));
  }

  private async pickNote(notes: NoteEnSaisie[], receipt: Justificatif): Promise<void> {
    const { data } = await this.modals.open<{ note: NoteEnSaisie | 0 | null }>('pickNote', { notes });
    if (data?.note) await this.toExpense(receipt, data.note.idNote);
    else if (data?.note === 0) await this.toNewNote(receipt);
  }

  private toExpense(receipt: Justificatif, idNote: number): Promise<void> {
    const { gedDocId, idHacienda } = receipt;
    return this.preload.preloadFromGedJustif(gedDocId, idHacienda, receipt, idNote, OrigineSaisieFrais.GedJustif);
  }

  private async toNewNote(justificatif: Justificatif): Promise<void> {
    const { gedDocId, idHacienda = 0 } = justificatif;
    const path = `/expense-saisie/saisie-note/0/ged/${gedDocId}/hacienda/${idHacienda}`;
    await this.nav.navigateForward(path, { state: { justificatif } });
  }

  private refuse(text: 'errHappen' | 'errJustifGED'): void {
    this.toast.error(this.translate.translate(text));
  }

  private track(event: string): void {
    this.mixpanel.trackUser(event, { page_name: 'home' });
  }
}
