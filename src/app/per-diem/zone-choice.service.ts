import { Injectable, inject } from '@angular/core';
import { TypePerDiem, type ZonePerdiem } from '@app/domain/per-diem/per-diem.records';
import { PickType } from '@app/domain/picking/picker-entry';
import { PickerService } from '@app/domain/picking/picker.service';
import { FilterDataService } from '@app/domain/reference/filter-data.service';

/** Lets the user choose among the destinations that the rules of a country know. */
@Injectable({ providedIn: 'root' })
export class ZoneChoiceService {
  private readonly filters = inject(FilterDataService);
  private readonly picker = inject(PickerService);

  /** Nothing when the user turned back. A stage is told the zone that the traveller comes from. */
  async choose(type: TypePerDiem | undefined, lastZone = ''): Promise<ZonePerdiem | null | undefined> {
    const { data, role } = await this.picker.openPicker<ZonePerdiem>({
      type: PickType.DestinationPerdiem,
      last: [],
      optional: false,
      filterFn: (term, page) => {
        if (type === TypePerDiem.Polonais) return this.filters.filterDestinationPerdiemPol(term, page, lastZone);
        if (type === TypePerDiem.Autrichien) return this.filters.filterDestinationPerdiemAT(term, page, lastZone);
        return this.filters.filterDestinationPerdiem(term, page);
      },
      formatterFn: ({ nomZone }) => nomZone,
    });
    return role === 'select' ? data : undefined;
  }
}
