/*
 * Keeps a small counter in storage and uses it to decide when to ask the user whether he likes the
 * application. A caller counts with incrementeRemiseWkf, passes the stored counter to isDue and
 * then opens the question; nothing here chains these steps. A yes leads on to the store of the
 * phone's system, a no to an offer to leave a comment. Both leave the counter marked as asked,
 * while putting the question off starts the count again.
 */
import { Injectable, inject } from '@angular/core';
import { settings } from '@app/core/environment';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { parseStored } from '@app/core/storage/json';
import { StorageService } from '@app/core/storage/storage.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { BrowserService } from '@app/phone/browser.service';
import { DeviceService } from '@app/phone/device.service';
import { avisNegatif } from './help.modals';

export interface CompteurAvis {
  /** Notes submitted since the user was last asked and put it off. */
  count: number;
  /** He has been asked. */
  present: boolean;
}

const KEY = 'avis-remises-wkf';
const SUBMISSIONS_BEFORE_ASKING = 3;

const STORES: Readonly<Record<'android' | 'ios', { page: string; message: TextKey }>> = {
  android: { page: settings.stores.android, message: 'ditesLeNousSurLePlayStore' },
  ios: { page: settings.stores.ios, message: 'ditesLeNousSurLAppStore' },
};

/** Asks for an opinion of the application from those who have used it to some purpose. */
@Injectable({ providedIn: 'root' })
export class AvisService {
  private readonly browser = inject(BrowserService);
  private readonly device = inject(DeviceService);
  private readonly dialogs = inject(DialogService);
  private readonly modals = inject(ModalService);
  private readonly storage = inject(StorageService);
  private readonly translate = inject(TranslateService);

  async getAvisRemiseWkf(): Promise<CompteurAvis> {
    // A null result becomes a fresh counter, so callers get an object even before the first
    // submission.
    return parseStored<CompteurAvis | null>(await this.storage.get(KEY), null) ?? { count: 0, present: false };
  }

  setAvisRemiseWkf(counter: CompteurAvis): Promise<void> {
    return this.storage.set(KEY, JSON.stringify(counter));
  }

  async setPresentToTrue(): Promise<void> {
    // Reads first so that the count survives: a count of 3 that was not asked about becomes a
    // count of 3 that was.
    await this.setAvisRemiseWkf({ ...(await this.getAvisRemiseWkf()), present: true });
  }

  /** To be called for each note that the back-end took over for approval. */
  async incrementeRemiseWkf(): Promise<void> {
    // Await one call before the next: reading and writing are separate steps, and two overlapping
    // calls could both turn 2 into 3.
    const counter = await this.getAvisRemiseWkf();
    await this.setAvisRemiseWkf({ ...counter, count: counter.count + 1 });
  }

  isDue({ count, present }: CompteurAvis): boolean {
    // Due from the third note on, and still at 4 or 5 if nobody asked at 3. The strict comparison
    // leaves out a stored counter that lacks "present".
    return count >= SUBMISSIONS_BEFORE_ASKING && present === false;
  }

  async presenteAlertHomeAvis(): Promise<void> {
    // First of all, so that nothing the user does with the question brings it back.
    await this.setPresentToTrue();
    const text = (key: TextKey) => this.translate.translate(key);
    // Of the three buttons only "ignorer" writes to storage: it replaces the mark set above, so
    // three more notes must be counted before the question is due again.
    await this.dialogs.alert({
      header: text('votreAvisSurLAppPelorin'),
      message: text('appreciezVousLApplicationPelorin'),
      buttons: [
        { text: text('oui'), handler: () => void this.presentAlertAvisPositif() },
        { text: text('non'), handler: () => void this.presentAlertAvisNegatif() },
        { text: text('ignorer'), handler: () => void this.setAvisRemiseWkf({ count: 0, present: false }) },
      ],
    });
  }

  async presentAlertAvisPositif(): Promise<void> {
    const system = this.device.phoneSystem;
    // Without a phone system there is no store to name, and the user just gets the thanks below.
    const store = system && STORES[system];
    const text = (key: TextKey) => this.translate.translate(key);
    if (!store) {
      await this.dialogs.alert({ header: text('super') });
      return;
    }
    await this.dialogs.alert({
      header: text('super'),
      message: text(store.message),
      buttons: [
        { text: text('annuler'), role: 'cancel', cssClass: 'secondary' },
        // Once the question has closed, an iPhone opens no page any more.
        { text: text('ok'), handler: () => this.browser.openOutside(store.page) },
      ],
    });
  }

  async presentAlertAvisNegatif(): Promise<void> {
    const header = this.translate.translate('vousNAimezPasPelorin');
    const message = this.translate.translate('souhaitezVousNousLaisserUnCommentaire');
    // Only a confirmed question opens the form; otherwise nothing more happens, and the counter
    // stays marked.
    if (await this.dialogs.confirm({ header, message }, 'oui', 'non')) this.presentModalAvisNegatif();
  }

  presentModalAvisNegatif(): void {
    void this.modals.open(avisNegatif);
  }
}
