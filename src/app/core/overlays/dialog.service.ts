import { Injectable, inject } from '@angular/core';
import { AlertController } from '@ionic/angular/alert-controller';
import { LoadingController } from '@ionic/angular/loading-controller';
import type { AlertButton, AlertOptions } from '@ionic/angular';
import { overlayText } from '@app/core/texts/html';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';

/** Questions in front of the page, and the veil over it while something has to be waited for. */
@Injectable({ providedIn: 'root' })
export class DialogService {
  private readonly alerts = inject(AlertController);
  private readonly loadings = inject(LoadingController);
  private readonly translate = inject(TranslateService);

  /** Shows an alert whose texts come translated, and resolves with the role of the button that closed it. */
  async alert(options: AlertOptions): Promise<string | undefined> {
    const alert = await this.alerts.create({
      ...options,
      ...(typeof options.message === 'string' && { message: overlayText(options.message) }),
      buttons: options.buttons ?? [this.okButton()],
    });
    const closed = alert.onDidDismiss();
    await alert.present();
    return (await closed).role;
  }

  /** Asks before something is done; the keys are those of the two buttons. */
  async confirm(options: AlertOptions, yes: TextKey, no: TextKey = 'annuler'): Promise<boolean> {
    const role = await this.alert({
      ...options,
      buttons: [
        { text: this.translate.translate(no), role: 'cancel' },
        { text: this.translate.translate(yes), role: 'confirm' },
      ],
    });
    return role === 'confirm';
  }

  /** Covers the page until the work is done, however it ends. */
  async during<T>(work: () => Promise<T>, message = ''): Promise<T> {
    const loading = await this.loadings.create({
      message: overlayText(message),
      translucent: true,
      cssClass: 'my-custom-loader',
    });
    await loading.present();
    try {
      return await work();
    } finally {
      await loading.dismiss();
    }
  }

  private okButton(): AlertButton {
    return { text: this.translate.translate('ok'), role: 'cancel' };
  }
}
