/*
 * Lets the user pick a place or a city, or looks a text up in the back-end, and turns the answer
 * into the parts of an address that are to change. A picked place and a located text both go
 * through addressOf, which may ask for the cities nearest to the place before atPlace builds the
 * address. A picked city changes the city alone. Undefined as a result means that nothing changes,
 * whereas a part that is null has been emptied by the user.
 */
import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { ActionService } from '@app/core/overlays/action.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { PickType } from '@app/domain/picking/picker-entry';
import { PickerService } from '@app/domain/picking/picker.service';
import { FilterDataService } from '@app/domain/reference/filter-data.service';
import type { Adresse, Lieu, Ville } from '@app/domain/reference/reference.records';
import { type PostalAddress, atPlace } from './postal-address';
import { VilleService } from './ville.service';

type Change = Partial<PostalAddress> | undefined;

/** Finds addresses for the user. Each method resolves with the parts that change, or with nothing. */
@Injectable({ providedIn: 'root' })
export class AddressEntryService {
  private readonly actions = inject(ActionService);
  private readonly filters = inject(FilterDataService);
  private readonly picker = inject(PickerService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);
  private readonly villes = inject(VilleService);

  async choosePlace(optional: boolean): Promise<Change> {
    const { data, role } = await this.picker.openPicker<Lieu>({
      type: PickType.Adresse1,
      ...this.choice(optional, 'noAdresse'),
      filterFn: (term) => this.filters.getPlaces(term),
      formatterFn: ({ libelle }) => libelle,
    });
    if (role !== 'select') return undefined;
    // Selected without data is the empty choice: it clears adresse1 alone, so the postcode and the
    // city stay as they were.
    if (!data) return { adresse1: null };
    return this.actions.run(async () =>
      this.addressOf(await firstValueFrom(this.filters.getPlaceDetailAsAdresse(data.id))),
    );
  }

  async chooseCity(optional: boolean): Promise<Change> {
    const { data, role } = await this.picker.openPicker<Ville>({
      type: PickType.Ville,
      ...this.choice(optional, 'noVille'),
      filterFn: (term, page) => this.filters.filterVille(term, page),
      formatterFn: ({ libelle }) => libelle ?? '',
    });
    // Here too null empties the city, while leaving the picker without a selection gives undefined
    // and changes nothing.
    return role === 'select' ? { ville: data ?? null } : undefined;
  }

  /** Asks the back-end where on the map this is. */
  locate(text: string): Promise<Change> {
    return this.actions.run(async () => {
      // Both a back-end answer of null and the message below hang on addressOf: it gives undefined
      // for null, and the user is then told that the address was not found.
      const found = await this.addressOf(await firstValueFrom(this.filters.getLocalisation(text)));
      if (!found) this.toast.info(this.translate.translate('adresseNonGeoLoc'));
      return found;
    });
  }

  private choice(optional: boolean, none: TextKey) {
    return { value: null, last: [], optional, optionalTitle: this.translate.translate(none) };
  }

  private async addressOf(place: Adresse | null): Promise<Change> {
    if (!place) return undefined;
    const { commune, geoPoint } = place;
    // The nearest cities can only be asked for with a commune and a point. Without either, no
    // request is made and atPlace gets an empty list.
    const cities =
      commune && geoPoint
        ? await firstValueFrom(this.villes.selectnearest(commune, geoPoint.latitude, geoPoint.longitude))
        : [];
    return atPlace(place, cities);
  }
}
