import { Injectable, inject } from '@angular/core';
import { DialogService } from '@app/core/overlays/dialog.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { DeviceService } from '@app/phone/device.service';
import { type PhoneFeature, PhonePermissionsService } from '@app/phone/permissions.service';
import { PhoneSettingsService } from '@app/phone/phone-settings.service';

/** What the phone is asked to permit. */
export enum TypePermission {
  camera = 0,
  photos = 1,
  file = 2,
}

const FEATURES: Readonly<Record<TypePermission, PhoneFeature>> = {
  [TypePermission.camera]: 'camera',
  [TypePermission.photos]: 'photos',
  [TypePermission.file]: 'files',
};

/** Android lets the user choose photos and files without a permission from here on. */
const ANDROID_WITHOUT_QUESTIONS = 13;

/** Asks the phone for what a feature needs, and leads the user to its settings when he once said no for good. */
@Injectable({ providedIn: 'root' })
export class PermissionsService {
  private readonly device = inject(DeviceService);
  private readonly dialogs = inject(DialogService);
  private readonly phone = inject(PhonePermissionsService);
  private readonly settings = inject(PhoneSettingsService);
  private readonly translate = inject(TranslateService);

  /** True when the feature may go on. */
  async check(type: TypePermission, refusal: TextKey): Promise<boolean> {
    try {
      if (type !== TypePermission.camera && (await this.asksNothing())) return true;
      if ((await this.phone.state(FEATURES[type])) === 'granted') return true;
      const answer = await this.phone.ask(FEATURES[type]);
      // Nobody waits for it: behind the lock, and under the phone's splash screen, it can't be closed.
      if (answer === 'denied') void this.alert(refusal).catch(console.warn);
      return answer !== 'denied' && answer !== 'prompt-with-rationale';
    } catch (error) {
      console.warn('erreur permissions import : ', error);
      return false;
    }
  }

  async alert(refusal: TextKey): Promise<void> {
    const buttons = [{ text: this.translate.translate('ok'), role: 'cancel' }];
    if (this.settings.available) {
      buttons.unshift({ text: this.translate.translate('parametres'), role: 'confirm' });
    }
    const role = await this.dialogs.alert({ message: this.translate.translate(refusal), buttons });
    if (role === 'confirm') await this.settings.openApplicationPage();
  }

  /** Android from version 13 on. */
  async asksNothing(): Promise<boolean> {
    return this.device.platform === 'android' && (await this.device.osVersion()) >= ANDROID_WITHOUT_QUESTIONS;
  }
}
