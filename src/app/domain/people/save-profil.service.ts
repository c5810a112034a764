import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { type Observable, firstValueFrom } from 'rxjs';
import { BackService } from '@app/core/navigation/back.service';
import type { ApiResult } from '@app/core/http/envelopes';
import { accepted } from '@app/core/http/refusal';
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

  /** True once it is saved; the menu is then open, unless the user stays. He is told in any case. */
  async save(request: Observable<ApiResult>, stays = false): Promise<boolean> {
    const isSaved = await this.actions.run(async () => {
      accepted(await firstValueFrom(request));
      // Still under the veil: a second tap would save again.
      if (!stays) {
        this.backs.leaveOut();
        await this.nav.navigateBack(MENU);
      }
      return true;
    });
    if (isSaved) this.toast.success(this.translate.translate('profilEnregistre'));
    return !!isSaved;
  }
}
