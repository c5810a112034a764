import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { type Observable, firstValueFrom, map } from 'rxjs';
import { changesOf } from '@app/core/forms/with-values';
import { BackService } from '@app/core/navigation/back.service';
import type { ApiResult } from '@app/core/http/envelopes';
import { orStored } from '@app/core/http/or-stored';
import { isAccepted } from '@app/core/http/refusal';
import { ActionService } from '@app/core/overlays/action.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';

export const MENU = '/profil/menu-profil';

/** How every page of the profile saves. */
@Injectable({ providedIn: 'root' })
export class SaveProfilService {
  private readonly backs = inject(BackService);
  private readonly actions = inject(ActionService);
  private readonly nav = inject(NavController);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  /**
   * One call carries what several pages and devices change: the form is read again right before it, for "change" to put
   * in what the user changed, and nothing else. Resolves with the form once it is saved; the menu is then open, unless
   * the user stays. He is told in any case.
   */
  async save<Form extends object>(
    read: Observable<Form>,
    change: (held: Form) => Form,
    send: (form: Form, held: Form) => Observable<ApiResult>,
    stays = false,
  ): Promise<Form | undefined> {
    const saved = await this.actions.run(async () => {
      const held = await firstValueFrom(read);
      const form = change(held);
      const names = Object.keys(changesOf(form, held));
      await orStored(send(form, held).pipe(map(isAccepted)), async () => {
        const now = changesOf(await firstValueFrom(read), held);
        return !names.length || names.some((name) => name in now) || undefined;
      });
      // Still under the veil: a second tap would save again.
      if (!stays) {
        this.backs.leaveOut();
        await this.nav.navigateBack(MENU);
      }
      return form;
    });
    if (saved) this.toast.success(this.translate.translate('profilEnregistre'));
    return saved;
  }
}
