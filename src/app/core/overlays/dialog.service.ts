import { Injectable, Injector, inject } from '@angular/core';
import { LoadingController } from '@ionic/angular/loading-controller';
import type { ActionSheetOptions, AlertButton, AlertOptions } from '@ionic/angular';
import { overlayText, plainText } from '@app/core/texts/html';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';

interface Question extends Omit<AlertOptions, 'buttons' | 'inputs'> {
  /** Shows the button that agrees in red. */
  destructive?: boolean;
  /** Shows it in green: an approver agrees. */
  approving?: boolean;
}

interface NumberRange {
  min: number;
  max: number;
  /** The present number, which an entry replaces. */
  shown: number;
}

interface Closing {
  data?: { values?: { text?: string } };
  role?: string;
}

interface Window {
  present(): Promise<void>;
  onDidDismiss(): Promise<Closing>;
}

/**
 * Questions in front of the page, and the veil over it while something has to be waited for. The first page needs no
 * questions: what draws them comes with the first one.
 */
@Injectable({ providedIn: 'root' })
export class DialogService {
  private readonly injector = inject(Injector);
  private readonly loadings = inject(LoadingController);
  private readonly translate = inject(TranslateService);
  private readonly opening = new Set<string>();

  /** Shows an alert whose texts come translated, and resolves with the role of the button that closed it. */
  async alert(options: AlertOptions): Promise<string | undefined> {
    return (await this.present(options)).role;
  }

  /** Asks before something is done; the keys are those of the two buttons. */
  async confirm(question: Question, yes: TextKey, no: TextKey = 'annuler'): Promise<boolean> {
    return (await this.alert({ ...question, buttons: this.buttons(question, yes, no) })) === 'confirm';
  }

  /** Asks for a text, as it was typed and maybe empty; nothing when the user turned back. */
  async askText(question: Question, placeholder: TextKey, yes: TextKey): Promise<string | undefined> {
    const { data, role } = await this.present({
      ...question,
      inputs: [{ name: 'text', type: 'text', placeholder: this.translate.translate(placeholder) }],
      buttons: this.buttons(question, yes, 'annuler'),
    });
    return role === 'confirm' ? (data?.values?.text ?? '') : undefined;
  }

  /** Asks for a number; nothing when the user turned back or entered none. */
  async askNumber(question: Question, { min, max, shown }: NumberRange, yes: TextKey): Promise<number | undefined> {
    const { data, role } = await this.present({
      ...question,
      inputs: [{ name: 'text', type: 'number', min, max, placeholder: `${shown}` }],
      buttons: this.buttons(question, yes, 'annuler'),
    });
    const typed = data?.values?.text;
    return role === 'confirm' && typed ? Number(typed) : undefined;
  }

  /** Offers a few ways from the foot of the screen, and resolves with the role of the one chosen. */
  async choose(options: ActionSheetOptions): Promise<string | undefined> {
    return (
      await this.once(options.header, async () => {
        const { ActionSheetController } = await import('@ionic/angular/action-sheet-controller');
        return this.injector.get(ActionSheetController).create(options);
      })
    ).role;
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

  private present(options: AlertOptions): Promise<Closing> {
    const { header, message } = options;
    return this.once(JSON.stringify([header, message]), async () => {
      const { AlertController } = await import('@ionic/angular/alert-controller');
      return this.injector.get(AlertController).create({
        ...options,
        ...(typeof message === 'string' && { message: overlayText(message) }),
        // What has no header is announced by its message.
        ...(typeof message === 'string' && !header && { htmlAttributes: { 'aria-label': plainText(message) } }),
        buttons: options.buttons ?? [{ text: this.translate.translate('ok'), role: 'cancel' }],
      });
    });
  }

  /** A second tap while the same question is on its way asks nothing more. */
  private async once(question = '', create: () => Promise<Window>): Promise<Closing> {
    if (this.opening.has(question)) return { role: 'cancel' };
    this.opening.add(question);
    let closed: Promise<Closing>;
    try {
      const window = await create();
      closed = window.onDidDismiss();
      await window.present();
    } finally {
      this.opening.delete(question);
    }
    return closed;
  }

  private buttons({ approving, destructive }: Question, yes: TextKey, no: TextKey): AlertButton[] {
    return [
      { text: this.translate.translate(no), role: 'cancel', cssClass: 'secondary' },
      {
        text: this.translate.translate(yes),
        role: 'confirm',
        ...(destructive && { cssClass: 'custom-alert-supprimer-droite' }),
        ...(approving && { cssClass: 'custom-alert-valider-droite' }),
      },
    ];
  }
}
