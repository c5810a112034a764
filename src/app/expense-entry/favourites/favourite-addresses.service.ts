import { Injectable, inject, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { ApiResult } from '@app/core/http/envelopes';
import { Once } from '@app/core/http/or-stored';
import { accepted } from '@app/core/http/refusal';
import { ActionService } from '@app/core/overlays/action.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import type { Adresse } from '@app/domain/reference/reference.records';
import { favouriteOf, isHome, isWork } from './address-kind';
import { FavService } from './fav.service';

/** The user's favourite addresses, for a screen that shows addresses. Provide it there. */
@Injectable()
export class FavouriteAddressesService {
  private readonly actions = inject(ActionService);
  private readonly service = inject(FavService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  private readonly changing = new Once<ApiResult>();
  private readonly favorites = signal<Adresse[] | undefined>(undefined);
  /** Absent until they are known. */
  readonly list = this.favorites.asReadonly();

  /** Where they cannot be had, the addresses stand without their stars. */
  async update(): Promise<void> {
    try {
      this.favorites.set(await this.stored());
    } catch (error) {
      console.warn('favourite addresses', error);
    }
  }

  /** Makes the address a favourite, or no longer one. The user's home and work stay what they are. */
  async changeFav(address: Adresse): Promise<void> {
    const list = this.favorites();
    if (!list || isHome(address, list) || isWork(address, list)) return;
    const favourite = favouriteOf(address, list);
    await this.actions.run(async () => {
      const change = favourite ? this.service.delete(favourite.idFavoris!) : this.service.save(address);
      const isFavourite = async () => !!favouriteOf(address, await this.stored());
      accepted(
        await this.changing.make(change, async () =>
          (await isFavourite()) === !favourite ? { success: true } : undefined,
        ),
      );
      this.toast.success(this.translate.translate(favourite ? 'unfavAdress' : 'favAdress'));
      await this.update();
    });
  }

  private async stored(): Promise<Adresse[]> {
    return (await firstValueFrom(this.service.getFavoris())).favorites ?? [];
  }
}
