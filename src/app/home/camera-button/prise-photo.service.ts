import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { MixpanelService } from '@app/core/analytics/mixpanel.service';
import { CameraService } from '@app/domain/receipts/camera.service';
import type { Justificatif } from '@app/domain/receipts/documents.records';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import { RafaleService } from '@app/domain/receipts/rafale.service';
import { refusalText } from '@app/domain/receipts/upload.service';
import { TypePermission } from '@app/core/documents/permissions.service';
import { JustifToNoteService } from '@app/domain/notes/justif-to-note.service';
import { ActionService } from '@app/core/overlays/action.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { ActionPhoto } from '@app/domain/people/profil.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { ChoixOnboardCamera, OnBoardService } from '@app/ui-kit/onboarding/on-board.service';

/** The road of a photo taken on the home page: among the receipts, or straight into an expense. */
@Injectable({ providedIn: 'root' })
export class PrisePhotoService {
  private readonly actions = inject(ActionService);
  private readonly camera = inject(CameraService);
  private readonly justifs = inject(JustifsService);
  private readonly mixpanel = inject(MixpanelService);
  private readonly nav = inject(NavController);
  private readonly notes = inject(JustifToNoteService);
  private readonly onBoard = inject(OnBoardService);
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
    const photo = await this.camera.takePhoto();
    if (!photo) return;
    this.rafale.croppedImage = photo;
    await this.nav.navigateRoot('/justifs');
  }

  private async toNote(): Promise<boolean> {
    this.track('btn_pf');
    const photo = await this.camera.takePhoto();
    if (!photo) return true;

    const token = new Date().toISOString();
    const answer = await this.actions.run(() => this.rafale.sendCroppedImageToGed(photo, token));
    if (!answer) return false;
    if (answer.status === 'success' && answer.sData) {
      await this.toExpense(this.rafale.mapOCRToJustif(answer.sData.justif));
      return true;
    }
    if (answer.status === 'error') this.refuse('errJustifGED');
    else if (answer.status === 'fail') this.refuse(refusalText(answer.fData, 'errHappen'));
    else this.toast.error('unkown_status_in_ApiResponse');
    return answer.status !== 'error';
  }

  private async toExpense(receipt: Justificatif): Promise<void> {
    if (!(await this.notes.addToNote(receipt))) await this.nav.navigateRoot('/justifs');
  }

  private refuse(text: TextKey): void {
    this.toast.error(this.translate.translate(text));
  }

  private track(event: string): void {
    this.mixpanel.trackUser(event, { page_name: 'home' });
  }
}
