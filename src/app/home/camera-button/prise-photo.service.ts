/*
 * Leads a photo from the tap to its place. The user's choice and the camera permission come first;
 * then the photo is either left with RafaleService for the receipts page, or uploaded at once and
 * offered to a note. The boolean travels back to the button, which has its setting read again on
 * true.
 */
import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { MixpanelService } from '@app/core/analytics/mixpanel.service';
import { CameraService } from '@app/domain/receipts/camera.service';
import type { Justificatif } from '@app/domain/receipts/documents.records';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import { NewPhotosService } from '@app/domain/receipts/new-photos.service';
import { RafaleService } from '@app/domain/receipts/rafale.service';
import { TypePermission } from '@app/core/documents/permissions.service';
import { JustifToNoteService } from '@app/domain/notes/justif-to-note.service';
import { ActionService } from '@app/core/overlays/action.service';
import type { ActionPhoto } from '@app/domain/people/profil.service';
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
  private readonly photos = inject(NewPhotosService);
  private readonly rafale = inject(RafaleService);

  /** True when the setting of the button is to be read again. */
  async prisePhoto(action: ActionPhoto): Promise<boolean> {
    const choice = await this.onBoard.checkFirstTimeCamera(action);
    if (choice === ChoixOnboardCamera.backdrop) return false;
    if (!(await this.justifs.checkPermissions(TypePermission.camera))) return false;

    // A choice of 'dismiss' decides nothing, so the button's own setting does: with action 0 the
    // photo goes to the receipts.
    const chosen = choice === ChoixOnboardCamera.dismiss ? action : choice;
    if (chosen === ChoixOnboardCamera.justif) await this.toReceipts();
    // Any choice but the note gives true without calling toNote; for the note, the outcome of
    // toNote is the answer.
    return chosen !== ChoixOnboardCamera.note || this.toNote();
  }

  private async toReceipts(): Promise<void> {
    this.track('btn_photo');
    const photo = await this.camera.takePhoto();
    if (!photo) return;
    // Set before navigating, so that the photo is in place when the receipts page opens.
    this.rafale.croppedImage = photo;
    await this.nav.navigateRoot('/justifs');
  }

  private async toNote(): Promise<boolean> {
    this.track('btn_pf');
    const photo = await this.camera.takePhoto();
    // Nothing was sent, but the question before may have changed the setting, hence true.
    if (!photo) return true;

    // The answer can be empty, for instance after a lost connection, which is why it is read with
    // care below.
    const answer = await this.actions.run(() => this.photos.send(this.photos.hold(photo), new Date().toISOString()));
    const justif = answer?.sData?.justif;
    if (justif) await this.toExpense(this.rafale.mapOCRToJustif(justif));
    // It is there, though the answer has no record of it.
    else if (answer?.status === 'success') await this.nav.navigateRoot('/justifs');
    // A 'fail' from the back end still counts as an answer and gives true; 'error' or no answer at
    // all gives false.
    return !!answer && answer.status !== 'error';
  }

  private async toExpense(receipt: Justificatif): Promise<void> {
    // False means the receipt found no note, for instance because the user wanted no new one; he
    // is then taken to the receipts.
    if (!(await this.notes.addToNote(receipt))) await this.nav.navigateRoot('/justifs');
  }

  private track(event: string): void {
    this.mixpanel.trackUser(event, { page_name: 'home' });
  }
}
