import { Injectable, inject } from '@angular/core';
import { ToastController } from '@ionic/angular/toast-controller';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';

/** The short messages of the pages on which a user proves who he is: they go by themselves. */
@Injectable({ providedIn: 'root' })
export class ProofToastService {
  private readonly controller = inject(ToastController);
  private readonly translate = inject(TranslateService);

  async show(text: TextKey): Promise<void> {
    const message = this.translate.translate(text);
    const toast = await this.controller.create({ message, color: 'danger', duration: 2000 });
    await toast.present();
  }
}
